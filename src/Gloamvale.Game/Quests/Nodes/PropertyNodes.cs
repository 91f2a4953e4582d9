/*
 * Gives quest graphs access to named quest properties: reading, testing, writing and removing. The
 * nodes share no state of their own; each one goes to the QuestPropertyDataHolder, and the
 * property's name is all that links a getter to a setter. Names and values are read from the
 * inputs at the time of the call.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>
/// For a value type, T? is plain T, so a result of 0 does not by itself tell whether the property
/// exists; HasPropertyNode answers that.
/// </summary>
public sealed class GetPropertyNode<T> : CallableFunctionNode<T?>
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    public required Value<string> PropertyName { get; init; }

    protected override T? Invoke() => _properties.GetProperty<T>(PropertyName.Read());
}

public sealed class HasPropertyNode : CallableFunctionNode<bool>
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    public required Value<string> PropertyName { get; init; }

    protected override bool Invoke() => _properties.HasProperty(PropertyName.Read());
}

public sealed class SetPropertyNode<T> : ActionNode
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    public required Value<string> PropertyName { get; init; }

    public required Value<T> PropertyValue { get; init; }

    public override string Title => $"Set {PropertyName}";

    protected override void Run(ref Flow flow) => _properties.SetProperty(PropertyName.Read(), PropertyValue.Read());
}

public sealed class RemovePropertyNode : ActionNode
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    public required Value<string> PropertyName { get; init; }

    protected override void Run(ref Flow flow) => _properties.RemoveProperty(PropertyName.Read());
}
