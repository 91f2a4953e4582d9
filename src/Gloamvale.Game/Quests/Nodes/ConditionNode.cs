/*
 * Base classes of the graph nodes that supply hubs with their conditions. Reading Condition runs
 * Get, which calls the subclass's Create once, injects the result and returns the same object on
 * later reads. Progress nodes also offer their subclasses a ConditionData that names the quest and
 * the uid.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Makes its condition from its inputs when a hub first asks for it, and keeps it.</summary>
public abstract class ConditionNode : Node
{
    public Value<QuestCondition> Condition => ValueOut(Get);

    protected abstract QuestCondition Get();
}

/// <inheritdoc/>
public abstract class ConditionNode<TCondition> : ConditionNode, ICheckedNode
    where TCondition : QuestCondition
{
    [Inject] private readonly Container _container = null!;
    private TCondition? _condition;

    public virtual IEnumerable<string> MistakesIn(Scene scene) => GraphMistakes.Unbound(typeof(TCondition), scene.Container);

    protected sealed override TCondition Get() => _condition ??= _container.Inject(Create());

    protected abstract TCondition Create();
}

public abstract class ConditionProgressNode<TProgress, TCondition> : ConditionNode<TCondition>
    where TCondition : QuestCondition
{
    public required TProgress DefaultProgress { get; init; }

    public ConditionAttribute Attribute { get; init; }

    /// <summary>What a saved progress is stored under.</summary>
    public string Uid { get; init; } = "";

    /// <summary>
    /// The quest id comes from the variable that QuestMacroNodeWrapper sets in its body graph, so
    /// these nodes belong inside a quest's macro.
    /// </summary>
    protected ConditionData ConditionData => new(Graph.Blackboard.Read<int>(QuestHelper.QuestId), Uid, Attribute);
}
