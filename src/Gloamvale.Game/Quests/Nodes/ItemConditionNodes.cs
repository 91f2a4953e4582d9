/*
 * Offers quest conditions about items, people, objects and minigames as graph nodes. A node here
 * holds only the inputs: Create reads them and builds the condition, and the condition class does
 * the actual testing. The values are therefore those of the moment of creation, and an input that
 * changes later doesn't reach a condition already built.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.People;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class HasBackpackItemConditionNode : ConditionNode<HasBackpackItemCondition>
{
    public required Value<ItemType> ItemType { get; init; }

    public Value<int> Amount { get; init; } = 1;

    /// <summary>
    /// Amount is passed on as it is, with no lower limit applied here.
    /// </summary>
    protected override HasBackpackItemCondition Create() => new(ItemType.Read(), Amount.Read());
}

public sealed class IsInChestConditionNode(ItemType itemType, int amount) : ConditionNode<IsInChestCondition>
{
    /// <summary>
    /// Type and amount are fixed when the graph is built, unlike the inputs of the other nodes.
    /// </summary>
    protected override IsInChestCondition Create() => new(itemType, amount);
}

public sealed class HasItemMultipleConditionNode : ConditionProgressNode<CountProgress, HasItemMultipleCondition>
{
    public required Value<ItemType[]> ItemsType { get; init; }

    /// <summary>
    /// The only condition here that keeps progress: besides the types it gets the node's stored
    /// data and the progress to start from.
    /// </summary>
    protected override HasItemMultipleCondition Create() => new(ItemsType.Read(), ConditionData, DefaultProgress);
}

public sealed class HasQuestWorldItemInHandsConditionNode : ConditionNode<HasQuestWorldItemInHandsCondition>
{
    public required Value<QuestObjectType> Type { get; init; }

    protected override HasQuestWorldItemInHandsCondition Create() => new(Type.Read());
}

public sealed class IsInteractedConditionNode : ConditionNode<IsInteractedCondition>
{
    public required Value<SceneObject> InteractObject { get; init; }

    public Value<bool> IsTrigger { get; init; } = false;

    /// <summary>
    /// IsTrigger is false unless the quest sets it.
    /// </summary>
    protected override IsInteractedCondition Create() => new(InteractObject.Read(), IsTrigger.Read());
}

public sealed class IsSpokenToConditionNode : ConditionNode<IsSpokenToCondition>
{
    public required Value<Npc> Person { get; init; }

    protected override IsSpokenToCondition Create() => new(Person.Read());
}

public sealed class IsObjectActivatedConditionNode : ConditionNode<IsObjectActivatedCondition>
{
    public required Value<SceneObject> Target { get; init; }

    protected override IsObjectActivatedCondition Create() => new(Target.Read());
}

public sealed class HasMinigameCompleteConditionNode : ConditionNode<HasMinigameCompleteCondition>
{
    public required Value<WindowType> WindowType { get; init; }

    /// <summary>
    /// The minigame is identified by the type of its window.
    /// </summary>
    protected override HasMinigameCompleteCondition Create() => new(WindowType.Read());
}
