/*
 * Writes a value into the variable given at construction. It registers its ports itself, so that
 * the input isn't required and may be null.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class SetVariableNode<T>(Variable<T> variable) : ActionNode
{
    public required Value<T> Value { get; init; }

    public override string Title => $"Set {variable} to {Value}";

    // Null is a value like any other here.
    protected override void RegisterPorts()
    {
        _ = (In, Out);
        ValueIn(Value, nameof(Value), isRequired: false);
    }

    protected override void Run(ref Flow flow) => variable.Write(Value.Read());
}
