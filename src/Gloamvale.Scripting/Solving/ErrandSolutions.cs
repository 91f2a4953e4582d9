/*
 * Maps each side quest task of the town to the moves that solve it, played in the order of their
 * array. Most tasks are a single Use or Get; the helpers below the table cover what needs more,
 * such as carrying a thing to a zone, catching the legs, cooking and unlocking. The whole table is
 * built at once when For is called, but the helpers put their checks inside Unless or Move, so
 * these look at the world only when their turn comes. That lets a task be played again after a
 * part of it is done.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Story.Town.Errands;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

/// <summary>The side quests of the town.</summary>
public sealed class ErrandSolutions : ISolutions
{
    private const string Peter = "Pt_Peter";
    private const string Agatha = "Pt_Agatha";
    private const string Brancy = "Pt_Brancy";
    /// <summary>
    /// Brancy's console, headset and television are all put down in this one zone.
    /// </summary>
    private const string Cafe = "Zone_Delivery_Cafe";

    /// <summary>
    /// Where Cook sends the player while the stove is at work.
    /// </summary>
    private static readonly Vector3 Scullery = new(4.6f, 0, 13);

    /// <summary>
    /// Moves handed to Get are played only if the thing is neither carried nor in the chest, and
    /// Get then adds the taking itself. So the CryoPlant is cooked, the pot is lifted off, and only
    /// then is the plant taken.
    /// </summary>
    public Dictionary<TaskId, IEnumerable[]> For(Solver player) => new()
    {
        [PeterChain1_Quest1_Task1] = [player.Use(Peter)],
        [PeterChain1_Quest1_Task2] = [player.Get(ItemType.LegsScarecrow, 1, CatchTheLegs(player))],
        [PeterChain1_Quest1_Task3] = [player.Get(ItemType.BodyScarecrow)],
        [PeterChain1_Quest1_Task4] = [player.Get(ItemType.HeadScarecrow)],
        [PeterChain1_Quest1_Task5] = Carry(player, QuestObjectType.HayBale, "Zone_Delivery_Peter"),
        [PeterChain1_Quest1_Task11] = [player.Use(Peter)],

        [PeterChain1_Quest2_Task1] = [player.Use(Peter)],
        [PeterChain1_Quest2_Task2] = [player.Get(ItemType.CryoCapsule)],
        [PeterChain1_Quest2_Task3] = [player.Get(ItemType.Pot)],
        [PeterChain1_Quest2_Task4] = [player.Get(ItemType.CryoPlant, 1, Cook(player), player.Take("Pot"))],
        [PeterChain1_Quest2_Task5] = [player.Use(Peter)],

        [PeterChain1_Quest3_Task1] = [player.Use(Peter)],
        [PeterChain1_Quest3_Task2] = [player.Get(ItemType.CrabKey)],
        [PeterChain1_Quest3_Task3] = [player.Get(ItemType.CrabGunQuest, 1, Unlock(player, "ErrandsCrate", ItemType.CrabKey))],
        [PeterChain1_Quest3_Task4] = [player.Get(ItemType.FlaskOfOil)],
        [PeterChain1_Quest3_Task5] = [player.Use("ErrandsFuseBox"), player.WinMinigame()],
        [PeterChain1_Quest3_Task6] = [player.Use(Peter), player.WinMinigame(), player.Settle()],

        [Agatha_Quest1_Task1] = [player.Use(Agatha)],
        [Agatha_Quest1_Task2] = [player.Get(ItemType.AgathaBlueprint)],
        [Agatha_Quest1_Task3] = [player.Use("Vis_AgathaCameraControl"), player.WinMinigame()],
        [Agatha_Quest1_Task4] = [player.Get(ItemType.CardPurple)],
        [Agatha_Quest1_Task5] = [player.Use("Vis_AgathaBridgeSwitch")],
        [Agatha_Quest1_Task6] = Carry(player, QuestObjectType.AgathaCat, "Zone_Delivery_Agatha"),

        [Agatha_Quest2_Task1] = [player.Use(Agatha)],
        [Agatha_Quest2_Task2] = [player.Get(ItemType.AgathaFuelCan)],
        [Agatha_Quest2_Task3] = [player.Use("Vis_AgathaGenerator")],
        [Agatha_Quest2_Task4] = [new TownWays(player).GetGoldCard()],
        [Agatha_Quest2_Task5] = [player.Get(ItemType.AgathaMemoryChip, 1, Unlock(player, "Pt_Lock_Vault", ItemType.CardGold))],
        [Agatha_Quest2_Task6] = [player.Use("Vis_AgathaComputer")],
        [Agatha_Quest2_Task7] = [player.Use("Vis_AgathaComputer"), player.WinMinigame(), player.Settle()],
        [Agatha_Quest2_Task8] = [player.Use(Agatha)],

        [Brancy_Quest1_Task1] = [player.Use(Brancy)],
        [Brancy_Quest1_Task2] = [player.Use(Band.BoomBox), player.Wait(5)],
        [Brancy_Quest1_Task3] = [.. Band.Lullaby.Select(note => player.Use(note.Place))],

        [Brancy_Quest2_Task1] = [player.Use(Brancy)],
        [Brancy_Quest2_Task2] = [player.Get(ItemType.BrancyPhoto1)],
        [Brancy_Quest2_Task3] = Carry(player, QuestObjectType.BrancyConsole, Cafe),
        [Brancy_Quest2_Task4] = [player.Get(ItemType.BrancyPhoto2)],
        [Brancy_Quest2_Task5] = Carry(player, QuestObjectType.BrancyVrHeadSet, Cafe),
        [Brancy_Quest2_Task6] = [player.Get(ItemType.BrancyPhoto3)],
        [Brancy_Quest2_Task7] = Carry(player, QuestObjectType.BrancyTv, Cafe),
        [Brancy_Quest2_Task8] = [player.Get(ItemType.BrancyPhoto4)],
        [Brancy_Quest2_Task9] = [player.Use(Brancy)],

        [Brancy_Quest3_Task14] = [player.Use(Brancy)],
        [Brancy_Quest3_Task15] = [player.Get(ItemType.GiftBox, 5)],
        [Brancy_Quest3_Task16] = [player.Use(Peter)],
        [Brancy_Quest3_Task17] = [player.Use(Agatha)],
        [Brancy_Quest3_Task18] = [player.Use("Pt_AlienCat")],
        [Brancy_Quest3_Task19] = [player.GoTo("Zone_TaskDoor_Front")],
        [Brancy_Quest3_Task20] = [player.Use(Band.BoomBox)],
    };

    /// <summary>
    /// The enum's name is also the object's name in the world. If the thing isn't in his hands
    /// after the taking, the walk and the putting down are left out, so he never puts down
    /// something else in the zone.
    /// </summary>
    private static IEnumerable[] Carry(Solver player, QuestObjectType thing, string zone) =>
    [
        player.Take($"{thing}"),
        player.Unless(
            () => player.Runtime.Need<PlayerInteractSystem>().ItemInHands?.Name != $"{thing}", player.GoTo(zone), player.PutDown()),
    ];

    /// <summary>From the middle of their ring they are always within reach.</summary>
    private static IEnumerable[] CatchTheLegs(Solver player) =>
    [
        player.Move(pilot => pilot.GoTo(player.Runtime.ObjectNamed("RunningRing").Position)),
        .. Enumerable.Range(0, 8).Select(_ => player.Face("LegsScarecrow").Then(() => player.Press(Key.E))),
    ];

    /// <summary>Any part of the stove starts it. The player waits next door, since the neighbour comes to stir the soup.</summary>
    private static IEnumerable Cook(Solver player) => player.Move(_ =>
    {
        var stove = player.Runtime.ObjectNamed("Pt_Stove");
        // Both conditions below read the state from this one flow, each at its own time, so the
        // second sees what the oven door has started.
        var flow = stove.Require<InteractableFlow>();
        // There are three cases: an idle stove is started and waited for, one that is cooking is
        // only waited for, and one that is done needs neither. The wait is a fixed 7 seconds and
        // doesn't check that the dish is ready.
        return player.Unless(() => flow.State is Stove.Cooking or Stove.Done, player.Use(stove.Find("OvenDoor")!))
            .Then(() => player.Unless(() => flow.State != Stove.Cooking, player.GoTo(Scullery), player.Wait(7)));
    });

    /// <summary>
    /// Comparing with true also covers a thing that has no lock: null != true holds, so the key
    /// isn't fetched for nothing. The key itself comes through Get, from his pockets, the chest or
    /// the world, and the last wait gives the lock time to open.
    /// </summary>
    private static IEnumerable Unlock(Solver player, string name, ItemType key) => player.Unless(
        () => player.Runtime.ObjectNamed(name).GetInChildren<LockBase>()?.IsLocked != true,
        player.Get(key), player.Use(name), player.Wait(2.2f));
}
