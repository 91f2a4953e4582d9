/*
 * Writes a side quest of eleven tasks, from knocking at Mary's door to playing her disc on the
 * computer in her room. Each task names the condition that ends it and, where needed, its target,
 * its hints, and what it leaves in the level. The conditions read the state of the level's
 * handlers for ducks, levers and sink. Flags shared with TheIronDoor link the last task to that
 * quest, and Whenever rules work beside the tasks.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>Two ducks lead through the sewers to Mary's secret room.</summary>
public sealed class MarysTrail() : QuestScript(Number, NpcType.MrCao, level: 1, order: 2)
{
    public const int Number = 16;

    private const string Computer = "Vis_MaryBasementComputer";
    private const string FrontDoor = "MaryFrontDoor";
    /// <summary>
    /// The name is used to switch the sink, to read whether it is filled and to place the sound, so
    /// it must match the object in the level.
    /// </summary>
    private const string Sink = "Vis_Sink";

    protected override void Write(QuestBuilder quest)
    {
        // Either is enough: the first task of the iron door's quest done, or that whole quest
        // completed.
        quest.UnlockedBy(Done(Neighbor_Quest1_Task1) | Completed(TheIronDoor.Number));

        quest.Task(Neighbor_Quest1_Mary_Task1).EndsWhen(Use(FrontDoor)).Target("Pt_MarysDoor").Marked()
            .Then(Aside(Sound("event:/MainRoad/Knock"), Say("MARY_KNOCK")));
        quest.Task(Neighbor_Quest1_Mary_Task2).EndsWhen(Use("Pt_MaryQuest_01"));
        quest.Task(Neighbor_Quest1_Mary_Task3).EndsWhen(Collects(2, ItemType.KingToyDuck)).Or(Neighbor_Quest1_Mary_Task5);

        quest.Task(Neighbor_Quest1_Mary_Task4).EndsWhen(At("Zone_DuckHall")).Target("Zone_ShaftLift_Side").Or(Neighbor_Quest1_Mary_Task5);
        // The target is a seat that holds no KingDuck. With one on the first seat and none on the
        // second, the second is wanted.
        quest.Task(Neighbor_Quest1_Mary_Task5).EndsWhen(new IsCorrectDuckPlacedConditionNode { Target = Service<WashstandHandler>() })
            .Target(Service<WashstandHandler>()
                .Ask(static hall => hall.Placements.FirstWanted(static seat => seat.PlacedDuck is not KingDuck).Object.Name))
            .Meanwhile(Until(new IsInChestConditionNode(ItemType.KingToyDuck, 1)), Say("QUEST_IN_CHEST"))
            .Leaves(SetState("GuardDucks", SecurityDucksHandler.OpenState), SetState("Vis_CrownSign", CrownSign.GreenState))
            .Then(Toast("MARY_GUARDS"));
        // The direction of the water ends the task, not the count of levers. The target is a lever
        // that hasn't been used yet.
        quest.Task(Neighbor_Quest1_Mary_Task6)
            .EndsWhen(When(Service<TunnelLeversHandler>().Ask(static water => water.Direction == TunnelDirection.Forward)))
            .Target(Service<TunnelLeversHandler>().Ask(static water =>
                water.Levers.FirstWanted(static lever => !lever.IsInteracted).Object.Name))
            // One alone changes nothing that could be seen.
            .Meanwhile(
                Until(When(Service<TunnelLeversHandler>().Ask(static water => water.Levers.Any(static lever => lever.IsInteracted)))),
                Wait(1), Say($"{Neighbor_Quest1_Mary_Task6}_HINT1"))
            .Leaves(Do<TunnelLeversHandler>(PullAll));

        quest.Whenever(PlayerIs(PlayerState.IsFrozen) & At("Zone_Scrapyard"), Wait(1.5f), Toast("SCRAPYARD_ICE"));

        // What the eighth task needs is prepared here, one task ahead, and no longer once that
        // task is complete, so that it isn't spawned again.
        quest.Task(Neighbor_Quest1_Mary_Task7).EndsWhen(At("Zone_SluiceHall")).Target("Zone_TunnelEntry_South")
            .Or(Neighbor_Quest1_Mary_Task8)
            .Prepares(If(!IsDone(Neighbor_Quest1_Mary_Task8), Spawn(SpawnType.MaryQuest)));

        // The sink keeps what is put into it, so that it takes only the crystal.
        quest.Whenever(Holds(QuestObjectType.GreenCrystal), Enable(Sink));
        // The counterpart of the rule above. Without it the sink would stay usable after the
        // crystal has left the player's hands.
        quest.Whenever(!Holds(QuestObjectType.GreenCrystal), Enable(Sink, false));
        quest.Task(Neighbor_Quest1_Mary_Task8).EndsWhen(When(Named<TunnelSinkInteractable>(Sink).Ask(static sink => sink.IsFilled)))
            .Target(MainRoadProps.GreenCrystal).Leaves(Show("SinkLight"), Unlock("MaryRampHatch"), Unlock("MaryExitHatch"))
            .Then(Sound("event:/GeneralCity/SecretRoom/SecretRoom", Sink), Toast("MARY_HATCHES"));
        quest.Task(Neighbor_Quest1_Mary_Task9).EndsWhen(At("Zone_MaryBasement"));
        // While this task lasts, the player's spawn point is Mary's room; undoing it sets the
        // default again. Level1MinecraftScene leaves this point out, as it has no such room.
        quest.Task(Neighbor_Quest1_Mary_Task10).EndsWhen(Win(StartFacadeMinigameNode.Type.Bugs, Computer))
            .Meanwhile(SpawnPoint(PlayerSpawnPointType.MarySecretBasement).UndoneBy(SpawnPoint(PlayerSpawnPointType.Default)));
        // Using the computer counts only while the disc's flag is set; before that, each use
        // brings a toast. The disc is taken last, after the film has played and MaryHeard is set.
        quest.Task(Neighbor_Quest1_Mary_Task11).EndsWhen(UseWhile(Computer, Flag(TheIronDoor.HasDisc)))
            .Meanwhile(EachUse(Computer), If(!IsSet(TheIronDoor.HasDisc), Toast("MARY_NO_DISC")))
            .Then(Play<MarysDisc>(), Set(TheIronDoor.MaryHeard), Take(ItemType.CompactDisc));
    }

    /// <summary>
    /// Quests.TaskStatus is written out because .NET has a TaskStatus of its own. Only Complete
    /// counts, so an active task is not done.
    /// </summary>
    private static Value<bool> IsDone(TaskId task) =>
        Service<QuestTaskStatusHolder>().Ask(tasks => tasks.GetData(Number, task) == Quests.TaskStatus.Complete);

    private static void PullAll(TunnelLeversHandler water)
    {
        // Levers already used are passed over, so this does nothing if the player has pulled them
        // all. The filter is asked lever by lever as the loop runs, so it sees what earlier pulls
        // have changed.
        foreach (var lever in water.Levers.Where(static lever => !lever.IsInteracted))
            lever.Interact();
    }
}
