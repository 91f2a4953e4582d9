using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Nodes;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>What a quest waits for. Join them with <c>&amp;</c>, <c>|</c> and <c>!</c>. Any condition node is one.</summary>
public sealed record Ending
{
    private Ending(IReadOnlyList<ConditionEntity> entities) => Entities = entities;

    /// <summary>The name of what the arrow or the marker shows, unless the task names another.</summary>
    public Value<string>? Target { get; init; }

    /// <summary>Branches that run while it is waited for.</summary>
    public IReadOnlyList<Step[]> Helpers { get; init; } = [];

    internal IReadOnlyList<ConditionEntity> Entities { get; private init; }

    public static implicit operator Ending(ConditionNode node) => Of(node.Condition);

    public static Ending operator &(Ending first, Ending second) => first.Join(ConditionSign.And, second);

    public static Ending operator |(Ending first, Ending second) => first.Join(ConditionSign.Or, second);

    public static Ending operator !(Ending ending) => ending with { Entities = [new(ConditionSign.Not, ending.AsOne())] };

    public static Ending Of(Value<QuestCondition> condition) => new([new ConditionEntity(ConditionSign.None, condition)]);

    public Ending PointingAt(Value<string> name) => this with { Target = name };

    internal Value<QuestCondition> AsOne() =>
        Entities is [var only] && only.Sign.Read() == ConditionSign.None ? only.Condition : new GroupConditionNode(Entities).Condition;

    private Ending Join(ConditionSign sign, Ending other) =>
        new([.. Entities, new(sign, other.AsOne())]) { Target = Target ?? other.Target, Helpers = [.. Helpers, .. other.Helpers] };
}
