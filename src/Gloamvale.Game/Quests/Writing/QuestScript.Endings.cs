using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Writing;

// What a task can wait for. Names are those of anchors, of registered objects and of spawned things.
public abstract partial class QuestScript
{
    /// <summary>The player has used it since the task began.</summary>
    public static Ending Use(Value<string> name) =>
        About(name, new IsInteractedConditionNode { InteractObject = BearerOf<IInteractable>(name) });

    /// <summary>The player has spoken to the person. Of several talks that wait for the same person, each takes a use of its own.</summary>
    public static Ending SpeakTo(Value<string> person) => About(person, new IsSpokenToConditionNode { Person = Named<Npc>(person) });

    /// <summary>Using it counts only at a moment at which the condition holds.</summary>
    public static Ending UseWhile(Value<string> name, Ending condition) =>
        About(name, new IsInteractedConditionNode { InteractObject = BearerOf<IInteractable>(name), IsTrigger = true }) & condition;

    /// <summary>On belt or backpack. While it lies in the chest, the player is told so.</summary>
    public static Ending Has(ItemType item, int amount = 1) =>
        About($"{item}", new HasBackpackItemConditionNode { ItemType = item, Amount = amount }) with
        {
            Helpers = [[Until(new IsInChestConditionNode(item, amount)), Say("QUEST_IN_CHEST")]],
        };

    /// <summary>So many of these kinds together, carried or in the chest. The HUD and the journal count along.</summary>
    public static Ending Collects(int amount, params ItemType[] items) =>
        About($"{items[0]}", new HasItemMultipleConditionNode { ItemsType = items, DefaultProgress = new CountProgress(0, amount) });

    public static Ending Holds(QuestObjectType thing) => new HasQuestWorldItemInHandsConditionNode { Type = thing };

    /// <summary>The thing has been put down or thrown in the zone.</summary>
    public static Ending Bring(QuestObjectType thing, Value<string> zone)
    {
        var trigger = new ZoneTriggerNode(ZoneTriggerNode.Type.QuestObject) { Target = Sensor<ZoneTrigger>(zone) };
        var isIt = new IsQuestItemNode { Item = trigger.CapturedObject.As<SceneObject>(), Type = thing };
        return After(((Step)trigger).UndoneBy(Step.Through(trigger.Stop)), isIt).PointingAt(zone);
    }

    /// <summary>Using the object starts the mini-game, until that is won.</summary>
    public static Ending Win(StartFacadeMinigameNode.Type game, Value<string> name) => About(
        name,
        After(EachUse(name), OnlyIf(!IsChased, Toast("QUEST_NOT_NOW")), new StartFacadeMinigameNode { Game = game })
            | new HadPropertyConditionNode { PropertyName = MinigameOutcomePublisher.MarkOf($"{game}") });

    /// <summary>Using the object opens the puzzle, until that is solved.</summary>
    public static Ending Solve(WindowType puzzle, Value<string> name) =>
        About(name, new HasMinigameCompleteConditionNode { WindowType = puzzle })
            with
        { Helpers = [[EachUse(name), new StartMinigameNode(puzzle)]] };

    public static Ending Flag(string name) => new HasPropertyConditionNode { PropertyName = name };

    public static Ending PlayerIs(PlayerState state) => new IsPlayerHasStateConditionNode { State = state };

    public static Ending Moves(InputManagerAxis axis) => new InputAxisChangedConditionNode { Axis = axis };

    public static Ending Opens(WindowType window) => new IsWindowOpenConditionNode { WindowType = window };

    public static Ending Seconds(float seconds) => new TimeConditionNode { Time = seconds };

    public static Ending Completed(int questId) => new IsQuestCompletedConditionNode { QuestId = questId };

    public static Ending Done(TaskId task) => new HasTaskStatusConditionNode { Task = task, Status = TaskStatus.Complete };

    public static Ending Active(TaskId task) => new HasTaskStatusConditionNode { Task = task, Status = TaskStatus.Active };

    /// <summary>Asked once a frame, for what raises no event.</summary>
    public static Ending When(Value<bool> isMet) => new PolledConditionNode { IsMet = isMet };

    /// <summary>A flow has come through all these steps, which run while it is waited for.</summary>
    public static Ending After(params Step[] steps)
    {
        var trigger = new CustomTriggerConditionNode();
        return Ending.Of(trigger.Condition) with { Helpers = [[.. steps, trigger]] };
    }

    private static Ending About(Value<string> name, Ending ending) => ending.PointingAt(name);
}
