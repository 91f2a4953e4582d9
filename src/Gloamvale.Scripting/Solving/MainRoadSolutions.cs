/*
 * Maps each task of the tutorial and of the two main quests to its moves, and holds in TownWays
 * the longer routes that these share. A route is built from Unless and Move, so it checks the
 * world when its turn comes and leaves out what is done, which lets tasks name their whole way
 * without regard to where the player stands. Routes build on each other: RideNorth needs
 * TurnWaterNorth, which needs Descend, and the gold key may need the study, the orrery or the
 * server room. Tasks above ground mostly begin with Surface, in case the player is still in the
 * sewers.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Scripting.Piloting;
using static Gloamvale.Game.Quests.TaskId;

namespace Gloamvale.Scripting.Solving;

/// <summary>The tutorial and the two quests that lead to the iron door, by the quiet route that needs no key.</summary>
public sealed class MainRoadSolutions : ISolutions
{
    /// <summary>
    /// From here he only turns to MrCao and presses E.
    /// </summary>
    private static readonly Vector3 AtTheCounter = new(36.5f, 0, -14.8f);

    /// <summary>
    /// Some tasks lean on others through Solve: Neighbor_Quest1_Task6 plays Mary's Task11, which
    /// plays Neighbor_Quest1_Task4. That chain must stay free of circles.
    /// </summary>
    public Dictionary<TaskId, IEnumerable[]> For(Solver player)
    {
        var ways = new TownWays(player);
        return new()
        {
            [Tutorial_Quest1_Task1] = [player.Wait(1.2f), player.Face("Vis_HomeDoor"), player.Face("Pt_TowerLamp"), player.Wait(1)],
            [Tutorial_Quest1_Task2] = [player.GoTo("Zone_Delivery_Den")],
            [Tutorial_Quest1_Task3] = [player.Use("Pt_Note_01")],
            [Tutorial_Quest1_Task4] = [player.Use("Vis_Chest"), player.Settle(), player.Get(ItemType.Apple)],
            [Tutorial_Quest1_Task5] = [player.Get(ItemType.Apple, 3)],
            [Tutorial_Quest1_Task6] = [player.Use("Vis_Binocular")],
            [Tutorial_Quest1_Task7] = [player.Get(ItemType.TractorsKey)],
            [Tutorial_Quest1_Task8] = [player.Get(ItemType.TractorsKey), player.Use("Pt_TutorialProps_01")],
            [Tutorial_Quest1_Task9] = [player.GoTo("Pt_CatapultTarget_04")],
            [Tutorial_Quest1_Task10] = [player.GoTo("Pt_HidingPlace"), player.Press(Key.C), player.Wait(30)],
            [Tutorial_Quest1_Task11] =
            [
                player.Get(ItemType.Apple), player.GoTo("Pt_HidingPlace"), player.Move(pilot => pilot.Hold(ItemType.Apple)),
                player.Move(pilot => pilot.ThrowAt(player.Runtime.ObjectNamed("Zone_Pool").Position)),
            ],
            [Tutorial_Quest1_Task12] = [player.Get(ItemType.ZombieTransmitter)],
            [Tutorial_Quest1_Task13] =
            [
                player.Unless(() => player.Carries(ItemType.Gun) == 0, player.Move(pilot => pilot.Attack(ItemType.Gun, ways.Neighbour))),
                player.Wait(3),
            ],
            [Tutorial_Quest1_Task14] = [player.Use("Vis_HomeDoor")],

            [Neighbor_Quest1_Task1] =
                [ways.Surface(), player.GoTo(AtTheCounter), player.Face("MrCao"), player.Wait(0.3f), player.Press(Key.E),
                    player.Wait(0.5f), player.Settle(), player.Wait(30)],
            [Neighbor_Quest1_Task2] = [ways.Surface(), player.GoTo("Pt_CatapultTarget_04")],
            [Neighbor_Quest1_Task3] = [ways.Surface(), player.GoTo("Pt_View_WinterGarden")],
            [Neighbor_Quest1_Task4] = [ways.Surface(), ways.GetWhatHeTook(ItemType.CompactDisc)],
            [Neighbor_Quest1_Task4_Minecraft] = [ways.GetWhatHeTook(ItemType.MinecraftPick)],
            [Neighbor_Quest1_Task5] = [ways.Surface(), player.Use("Pt_LightSwitch")],
            [Neighbor_Quest1_Task6] = [player.Solve(Neighbor_Quest1_Mary_Task11), player.Settle(), player.Wait(2)],
            [Neighbor_Quest1_Task7] = [ways.Surface(), ways.Start("Vis_MiniGameFakeCatapult")],
            [Neighbor_Quest1_Task8] = [ways.Surface(), ways.GetGoldKey()],
            [Neighbor_Quest1_Task9] =
                [ways.Surface(), ways.EnterServerRoom(), player.GoTo("Vis_NeighborServerLever"), player.Face("Vis_NeighborServerLever")],
            [Neighbor_Quest1_Task10] = [ways.EnterServerRoom(), ways.Start("Vis_NeighborServerLever")],
            [Neighbor_Quest1_Task11] = [ways.GetGoldKey(), player.Use("Pt_Lock_Iron")],

            [Neighbor_Quest1_Mary_Task1] = [ways.Surface(), player.Use("MaryFrontDoor")],
            [Neighbor_Quest1_Mary_Task2] = [ways.Surface(), player.Use("Pt_MaryQuest_01")],
            [Neighbor_Quest1_Mary_Task3] = [ways.Surface(), player.Get(ItemType.KingToyDuck, 2)],
            [Neighbor_Quest1_Mary_Task4] = [ways.Descend()],
            [Neighbor_Quest1_Mary_Task5] = [ways.SeatKings()],
            [Neighbor_Quest1_Mary_Task6] = [ways.TurnWaterNorth()],
            [Neighbor_Quest1_Mary_Task7] = [ways.RideNorth()],
            [Neighbor_Quest1_Mary_Task8] = [ways.RideNorth(), player.Take(MainRoadProps.GreenCrystal), player.Use("Vis_Sink")],
            [Neighbor_Quest1_Mary_Task9] = [player.GoTo("Zone_MaryBasement")],
            [Neighbor_Quest1_Mary_Task10] = [ways.Start("Vis_MaryBasementComputer")],
            [Neighbor_Quest1_Mary_Task11] = [player.Solve(Neighbor_Quest1_Task4), player.Use("Vis_MaryBasementComputer")],
        };
    }
}

/// <summary>The ways of the first level that take more than walking. Each leaves out what is done already.</summary>
public sealed class TownWays(Solver player)
{
    /// <summary>
    /// EnterServerRoom has him press the lift's button from this spot, so that the lift takes him
    /// along.
    /// </summary>
    private static readonly Vector3 OnTheLift = new(8.8f, 0, 13.7f);

    /// <summary>
    /// Needs a neighbour who has been spawned, so it is read inside a move and not while the table
    /// is built.
    /// </summary>
    public SceneObject Neighbour => Runtime.Need<NpcLevelSpawner>().Neighbor!.Object;

    private Runtime Runtime => player.Runtime;

    private Vector3 Feet => Pilot.Of(Runtime).Controls.Feet;

    /// <summary>
    /// The limit is -1 in the corner where X and Z are both below -10, and -5.5 elsewhere. At a
    /// height of -3 he is thus in the sewers at (-14, -20) but not at (0, 0). Surface climbs out in
    /// that corner, and Z from 30 on never counts.
    /// </summary>
    private bool IsInSewers => Feet.Z < 30 && Feet.Y < (Feet.Z < -10 && Feet.X < -10 ? -1 : -5.5f);

    /// <summary>
    /// The mode is compared when the move's turn comes. Several of these in a row therefore act as
    /// a switch, of which at most one mode's branch is played.
    /// </summary>
    public IEnumerable InMode(DifficultyMode mode, IEnumerable move) =>
        player.Unless(() => Runtime.Need<DifficultyDataHolder>().GetCurrentDifficultyMode != mode, move);

    /// <summary>Uses the thing that starts a mini-game, and wins that.</summary>
    public IEnumerable Start(string name) => player.Use(name).Then(player.WinMinigame);

    /// <summary>
    /// The code is read from the lock itself and its elements are joined, as 4, 0 and 7 to "407".
    /// </summary>
    public IEnumerable OpenStudy() => player.Unless(() => !Part<LockCode>("Pt_Lock_Study").IsLocked, player.Move(pilot =>
        pilot.Unlock(Part<LockCode>("Pt_Lock_Study"), string.Concat(Part<LockCode>("Pt_Lock_Study").Code))));

    /// <summary>
    /// The rocket comes first, then the study, then the figure that takes it. The trophy chest's
    /// lid is opened only if the rocket is neither carried nor in the player's chest, and only if
    /// it isn't open yet.
    /// </summary>
    public IEnumerable OpenOrrery() => player.Unless(
        () => Part<SecretQuest>("Vis_DragonFigure").IsPartsConnected,
        player.Get(ItemType.SecretRocket, 1, player.Unless(
            () => Part<Game.World.Flows.InteractableFlow>("Vis_Lid_TrophyChest").State == "Opened", player.Use("Vis_Lid_TrophyChest"))),
        OpenStudy(), player.Use("Vis_DragonFigure"), player.Wait(3.5f));

    /// <summary>
    /// In Hard mode the study has to be open, in Insane mode the orrery, which opens the study on
    /// its way. In other modes the thing is simply taken.
    /// </summary>
    public IEnumerable GetWhatHeTook(ItemType thing) =>
        player.Get(thing, 1, InMode(DifficultyMode.Hard, OpenStudy()), InMode(DifficultyMode.Insane, OpenOrrery()));

    /// <summary>
    /// The mode decides what must be opened first; Normal and Insane share the server room.
    /// </summary>
    public IEnumerable GetGoldKey() => player.Get(
        ItemType.GoldKey, 1, InMode(DifficultyMode.Ghost, OpenStudy()), InMode(DifficultyMode.Hard, OpenOrrery()),
        InMode(DifficultyMode.Normal, EnterServerRoom()), InMode(DifficultyMode.Insane, EnterServerRoom()));

    public IEnumerable GetGoldCard() => player.Get(ItemType.CardGold, 1, InMode(DifficultyMode.Hard, EnterServerRoom()));

    /// <summary>By the service lift, as long as its door is locked.</summary>
    public IEnumerable EnterServerRoom() => AwaitLift().Then(() => player.Unless(
        () => IsIn("Cell_ServerRoom"),
        player.Unless(
            () => !Part<LockBase>("Pt_Lock_ServerRoom").IsLocked,
            player.Unless(() => Part<Lift>("Vis_ServiceLift").IsUp, player.Use("Pt_ServiceLiftButton_01"), AwaitLift()),
            player.GoTo(OnTheLift), player.Face("Pt_ServiceLiftButton_01"), player.Wait(0.3f), player.Press(Key.E), AwaitLift()),
        player.GoTo("Pt_MinigameLever_01")));

    /// <summary>
    /// Walking to this viewpoint is enough to get down, and he stays put if he is below already.
    /// </summary>
    public IEnumerable Descend() => player.Unless(() => IsInSewers, player.GoTo("Pt_View_DuckHall"));

    /// <summary>Out of the sewers, on the shaft's draught.</summary>
    public IEnumerable Surface() => player.Unless(
        () => !IsInSewers,
        player.GoTo(new Vector3(-14, -7, -20)),
        player.Move(pilot => pilot.Face(new Vector3(-11, -6, -20))),
        player.Press(Key.W, 0.5f), player.Settle(() => Feet.Y > 0.5f),
        player.Move(pilot => pilot.Face(new Vector3(-12, 1, -10))), player.Press(Key.W, 0.8f), player.Wait(1));

    public IEnumerable SeatKings() => player.Move(_ =>
    {
        // Read when the move's turn comes, so seats that were filled earlier are left out and the
        // number of ducks fits what is missing.
        var free = Runtime.Scenes.Active.GetAll<WashstandPlacement>().FindAll(seat => seat.IsFree);
        // With two seats free and one duck carried, he surfaces, gets one more, descends and fills
        // both. With none free, 0 >= 0 skips the fetching, but he still goes down.
        return free.Aggregate(
            player.Unless(() => player.Carries(ItemType.KingToyDuck) >= free.Count, Surface(), player.Get(ItemType.KingToyDuck, free.Count))
                .Then(Descend),
            (moves, seat) => moves.Then(() => player.Use(seat.Object)).Then(() => player.Wait(1)));
    });

    /// <summary>
    /// Starts from Descend and adds one Use for each lever not yet pulled, so with all of them
    /// pulled only the descent is left.
    /// </summary>
    public IEnumerable TurnWaterNorth() => player.Move(_ => Runtime.Need<TunnelLeversHandler>().Levers.Where(lever => !lever.IsInteracted)
        .Aggregate(Descend(), (moves, lever) => moves.Then(() => player.Use(lever.Object))));

    /// <summary>
    /// The water has to be turned before he steps into the southern entry, since it is what carries
    /// him to the hall.
    /// </summary>
    public IEnumerable RideNorth() =>
        player.Unless(() =>
            IsIn("Cell_SluiceHall"), TurnWaterNorth(), player.GoTo("Zone_TunnelEntry_South"), player.Wait(0.5f), player.Settle());

    /// <summary>
    /// The short wait comes first, because a lift that has just been called may not be moving yet
    /// and would pass for one that has arrived.
    /// </summary>
    private IEnumerable AwaitLift() => player.Wait(0.2f).Then(() => player.Settle(() => !Part<Lift>("Vis_ServiceLift").IsMoving));

    /// <summary>
    /// "is var box" always matches and only names the object. The point tested lies half a unit
    /// above his feet, so that standing level with the box's floor doesn't count as outside.
    /// </summary>
    private bool IsIn(string cell) =>
        Runtime.ObjectNamed(cell) is var box && Bounds.Around(box.Position, 2 * box.LocalScale).Contains(Feet + Vector3.UnitY * 0.5f);

    /// <summary>
    /// Looks the object up anew at each call, so a condition built on it sees the present state.
    /// </summary>
    private T Part<T>(string name)
        where T : class => Runtime.ObjectNamed(name).Require<T>();
}
