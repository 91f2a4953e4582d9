using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Doors;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>Lines for a player who uses a thing in the house too early, or doesn't know what it is for.</summary>
internal static class HouseAdvice
{
    public static void AddTo(QuestBuilder quest)
    {
        quest.OnLoad(EachUse("Vis_Binocular"), Toast("TELESCOPE_QUIET"));
        quest.OnLoad(If(!Owns(ItemType.GateKey), Until(Has(ItemType.GateKey)), Say("IRON_DOOR_GATE_KEY")));
    }

    /// <summary>What only the real town has.</summary>
    public static void AddMachinesTo(QuestBuilder quest)
    {
        quest.Whenever(
            At("Zone_IronDoor"), If(Named<DoorBase>(TheIronDoor.Door).Ask(static door => door.CustomLocked), Toast("IRON_DOOR_MAGNET")),
            // The hum that the player follows in this task seems to end at this door, and doesn't.
            If(Service<QuestTaskStatusHolder>()
                .Ask(static tasks => tasks.GetOrDefault(TheIronDoor.Number).ActiveTask == Neighbor_Quest1_Task5),
                Wait(3), Toast($"{Neighbor_Quest1_Task5}_HINT2")));
        AddWayOutTo(quest);
        NotBefore(Neighbor_Quest1_Task7, "Vis_MiniGameFakeCatapult", "SLINGSHOT_NOT_YET");
        NotBefore(Neighbor_Quest1_Task10, "Vis_NeighborServerLever", "LEVER_NOT_YET");

        void NotBefore(TaskId task, string machine, string line) => quest.OnLoad(EachUse(machine), If(!HasCome(task), Toast(line)));
    }

    /// <summary>For whoever has jumped into the hole in the street. The cardboard town has no draught, and nobody comes there.</summary>
    public static void AddWayOutTo(QuestBuilder quest) => quest.OnLoad(
        Until(At("Zone_DuckHall")),
        Until(At("Zone_DuckHall") & When(Named<ManholeElevatorHandler>("Zone_ShaftLift_Rise").Ask(static shaft => shaft.IsBlowing))),
        Wait(2), Toast("SHAFT_WAY_OUT"));

    private static Value<bool> HasCome(TaskId task) => Service<QuestTaskStatusHolder>()
        .Ask(tasks => tasks.GetData(TheIronDoor.Number, task) is Quests.TaskStatus.Active or Quests.TaskStatus.Complete);
}
