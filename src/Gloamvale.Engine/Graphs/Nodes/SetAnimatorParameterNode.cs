using Gloamvale.Engine.Animation;

namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>For a float, an int or a bool; true sets a trigger.</summary>
public sealed class SetAnimatorParameterNode<T>(string name) : ActionNode
    where T : struct, IConvertible
{
    public required Value<Animator> Animator { get; init; }

    public required Value<T> Value { get; init; }

    public override string Title => $"Animator: {name} = {Value}";

    protected override void Run(ref Flow flow) => Animator.Read().SetFloat(name, Value.Read().ToSingle(null));
}
