/*
 * Adds the house's side events to a quest, outside its tasks: the garage lever, the spawns and the
 * washing machine. Flags carry what has happened, so a lever pulled earlier is put back in its
 * state on load, and the washing machine runs its show only once.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Flows;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Game.Levels.Level1.MainRoad;

/// <summary>Machines and finds that no task asks for.</summary>
internal static class HouseSecrets
{
    private const string Washed = "IsGarageWashingMachineWasDone";

    public static void AddTo(QuestBuilder quest)
    {
        quest.Remember("Vis_GarageLeverHandle", NeighborGarageDoorController.OpenState, "IsGarageLeverPulled");
        // Spawned only for a player who doesn't own the egg gun yet.
        quest.OnLoad(If(!Owns(ItemType.EggGun), Spawn(SpawnType.VenusTrapQuest)));
        // The flag is set before the noise starts, so a further use during the wash only brings
        // the toast. The same flag releases the spawn below.
        quest.OnLoad(
            EachUse("Vis_WashingMachine"), OnlyIf(!IsSet(Washed), Toast("WASHING_MACHINE_DONE")), Set(Washed),
            Sound("event:/MainRoad/Washing", "Vis_WashingMachine"), CallNeighbour("Vis_WashingMachine"), Toast("WASHING_MACHINE_LOUD"),
            Do<InteractableFlow>("Vis_WashingMachine", static machine => machine.Object.Shake(0.04f, 5, swings: 70)),
            Wait(5), Say("WASHING_MACHINE_RUNS"));
        quest.OnLoad(Until(Flag(Washed)), Spawn(SpawnType.AppleGunWashingCar));
    }

    /// <summary>A lever that has been pulled stays so.</summary>
    public static void Remember(this QuestBuilder quest, string lever, string state, string flag) =>
        quest.OnLoad(If(IsSet(flag), [SetState(lever, state)], [Until(InState(lever, state)), Set(flag)]));
}
