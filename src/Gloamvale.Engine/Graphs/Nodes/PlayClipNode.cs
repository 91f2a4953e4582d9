using Gloamvale.Engine.Animation;

namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Goes on at once; what follows the clip waits for its length or for one of its events.</summary>
public sealed class PlayClipNode : ActionNode
{
    public required Value<Animator> Animator { get; init; }

    public required Value<Clip> Clip { get; init; }

    public Value<float> Blend { get; init; } = 0;

    public override string Title => "Play clip";

    protected override void Run(ref Flow flow) => Animator.Read().Play(Clip.Read(), Blend.Read());
}
