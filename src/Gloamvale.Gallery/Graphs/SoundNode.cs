/*
 * Plays one sound at the graph's agent when the flow arrives, using the injected mixer.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Sound;

namespace Gloamvale.Gallery.Graphs;

public sealed class SoundNode(string path) : ActionNode
{
    [Inject]
    private readonly SoundMixer _sounds = null!;

    public override string Title => $"Sound {path.Split('/')[^1]}";

    protected override void Run(ref Flow flow) => _sounds.Play(path, Agent);
}
