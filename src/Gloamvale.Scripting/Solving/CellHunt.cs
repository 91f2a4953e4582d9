/*
 * Plays the hunt for the energy cells on Mars as sequences of frames that a caller steps through.
 * FillStation leaves the hub and repeats Trip until the station is full; Trip gathers cells
 * through Secure, then delivers them. Secure and the delivery both run inside Persist, which plays
 * a move again until the game's state shows that it has worked. Fetch frees a cell in the way
 * Reach picks for its number, and then takes it. No progress is stored here: what is carried,
 * charged or still lying about is read from the game each time, so a hunt can go on from any
 * point.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Locks;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Solving;

/// <summary>How a player gets about the garden on Mars, and gets at each of its 14 cells.</summary>
public sealed class CellHunt(Solver player)
{
    public const int CellsInATrip = 4;

    /// <summary>
    /// Persist gives up after this many tries, and Bonk allows three times as many chases, 18,
    /// within one of them.
    /// </summary>
    private const int MostTries = 6;

    /// <summary>The near ones first. The island's comes last, since it takes ammunition.</summary>
    public static readonly IReadOnlyList<int> Order = [6, 2, 4, 5, 1, 9, 10, 11, 7, 3, 12, 13, 14, 8];

    private Runtime Runtime => player.Runtime;

    private Pilot Pilot => Pilot.Of(Runtime);

    private ItemsHolder Items => Runtime.Need<ItemsHolder>();

    private ShipChargingStationDataHolder Station => Runtime.Need<ShipChargingStationDataHolder>();

    /// <summary>
    /// Counts ids and not stacks, so one stack with three ids counts as 3.
    /// </summary>
    public int Carried => Items.GetItemsInInventory(ItemType.EnergyCell).Where(stack => stack.CanBeTaken()).Sum(stack => stack.UId.Length);

    /// <summary>
    /// Drags whatever lies in the chest's first cell to the belt's fourth, without looking at
    /// either beforehand.
    /// </summary>
    public IEnumerable TakeCard() => InTurn(
        player.Use("Col_Chest"), player.Wait(1.5f), player.Move(pilot => pilot.Drag("Chest1", "Belt4")), player.Wait(0.3f),
        player.Press(Key.Tab));

    /// <summary>
    /// The door is looked at when this is called, not when its frames are played. Without an
    /// active, locked door the sequence is empty.
    /// </summary>
    public IEnumerable LeaveHub() => Runtime.Scenes.Active.FindActive("LockDoor_HubWest")?.Get<LockKey>() is { IsLocked: true } card
        ? InTurn(player.Use(card.Object), player.Wait(2))
        : InTurn();

    public IEnumerable FillStation()
    {
        foreach (var frame in LeaveHub())
            yield return frame;
        // Ends when the station is full, or by the exception from a Trip that has nothing to
        // deliver.
        while (!Station.IsStationChargeFilled)
        {
            foreach (var frame in Trip())
                yield return frame;
        }
    }

    /// <summary>Fetches some cells, and delivers them.</summary>
    public IEnumerable Trip()
    {
        // The filter is lazy: each cell is looked for only when its turn comes, so one that has
        // gone meanwhile is passed over.
        foreach (var number in Order.Where(number => Cell(number) is not null))
        {
            // Takes no more than the station still lacks: if that is 2, Min(4, 2) stops the trip
            // at two cells. Cells left in his pockets by an earlier trip count too.
            if (Carried >= Math.Min(CellsInATrip, Station.MaxChargeValue - Station.CurrentChargeValue))
                break;
            foreach (var frame in Secure(number))
                yield return frame;
        }
        if (Carried == 0)
            throw new ScriptException($"no cell is left, and the station has {Station.Reading}");
        foreach (var frame in Persist(() => player.Use("Col_Station"), () => Carried == 0, "the delivery"))
            yield return frame;
    }

    /// <summary>Gets that cell into his pockets, from wherever he stands.</summary>
    public IEnumerable Secure(int number) => Persist(() => Fetch(number), () => Cell(number) is null, $"cell {number}");

    /// <summary>The cell where it lies; null once the player or the station has it.</summary>
    public EnergyCellView? Cell(int number) => Items.IsInInventory(ItemType.EnergyCell, EnergyCellSpawner.UidOf(number))
        ? null
        : Runtime.Scenes.Active.GetAll<EnergyCellView>()
            .Find(cell => cell.Uid == EnergyCellSpawner.UidOf(number) && cell.Object.IsActiveInHierarchy);

    /// <summary>
    /// Each step looks the cell up again when its turn comes, since the step before may have moved,
    /// covered or collected it. A cell that is already loose skips Reach, so a new try doesn't
    /// repeat the work of freeing it.
    /// </summary>
    private IEnumerable Fetch(int number) => InTurn(
        player.Move(_ => Cell(number) is { IsAvailable: true, Rigidbody.IsKinematic: false } ? InTurn() : Reach(number)),
        player.Move(_ => Cell(number) is { } cell && PodOn(cell) is { } pod ? player.Use(pod) : InTurn()),
        player.Move(_ => Cell(number) is { } cell ? player.Use(cell.Object) : InTurn()),
        player.Wait(1));

    /// <summary>Things lie in each other, so the pod that has freed a cell may hide it.</summary>
    private SceneObject? PodOn(EnergyCellView cell) => Runtime.Scenes.Active.GetAll<WorldItem>()
        .Select(item => item.Object)
        .FirstOrDefault(thing => thing.Name == "SeedPod" && Vector3.Distance(thing.Position, cell.Object.Position) < 0.5f);

    /// <summary>Stands in a column of pollen until the player is at its top, and steps north onto the Skywalk.</summary>
    private IEnumerable RideUp(string lift) => player.Move(pilot =>
    {
        var column = Runtime.ObjectNamed($"Zone_Lift_{lift}");
        // With a vertical scale of 4 the top is 2 * 4 - 1 = 7, and RideUp waits until his feet are
        // above 7.6 before he steps off.
        var (foot, top) = (column.Position with { Y = 0 }, 2 * column.LocalScale.Y - 1);
        return InTurn(
            player.GoTo(foot - Vector3.UnitZ * 2), WalkTo(foot), Until(() => pilot.Controls.Feet.Y > top + 0.6f, 8, "the lift"),
            WalkTo(foot + Vector3.UnitZ * 2), player.Wait(0.8f));
    });

    private static IEnumerable InTurn(params IEnumerable[] moves) => moves.SelectMany(move => move.Cast<object?>());

    /// <summary>
    /// The order of the arms matters: 1 to 8 are matched first, so "&lt;= 11" is left with the
    /// molehills 9 to 11 (9 gives "Col_Molehill_09"), and the last arm with the cells 12 to 14,
    /// which bees carry.
    /// </summary>
    private IEnumerable Reach(int number) => number switch
    {
        1 => RideUp("Court"),
        2 => Runtime.ObjectNamed("Vis_SurpriseWestLid").Require<BoxKinderSurprise>().IsOpened
            ? InTurn()
            : InTurn(player.Use("Col_SurpriseWestLid"), player.Wait(1)),
        3 => InTurn(TakePod(), player.GoTo(new Vector3(-8.5f, 0, 13.5f)), Throw(() => Cell(3)!.Object.Position, 0.4f), player.Wait(2)),
        4 or 5 => InTurn(player.Use("Col_LeverOff"), player.Wait(3)),
        6 => InTurn(Get(ItemType.Nippers), player.GoTo(new Vector3(-27, 0, 13.5f)), Cut(1), player.Wait(2)),
        7 => RideFerry(),
        8 => InTurn(
            Get(ItemType.Blaster), player.GoTo(new Vector3(-34.2f, 0, 30)),
            player.Move(pilot => pilot.Attack(ItemType.Blaster, Runtime.ObjectNamed("Pt_PoolMiddle"))), player.Wait(0.5f)),
        <= 11 => InTurn(Get(ItemType.Shovel), player.Move(pilot => pilot.Hold(ItemType.Shovel)), player.Use($"Col_Molehill_{number:00}")),
        _ => Bonk(Cell(number)!.Object.GetInParents<DroneCargoAI>()!),
    };

    private IEnumerable Get(ItemType tool) => player.Move(_ => Items.CanTakeFromInventory(tool) ? InTurn() : player.Take($"{tool}"));

    private IEnumerable TakePod() =>
        player.Move(_ => Runtime.Need<PlayerInteractSystem>().ItemInHands?.Name == "SeedPod" ? InTurn() : player.Take("SeedPod"));

    /// <summary>
    /// The target is a function, so that its position is read at the moment of the throw and not
    /// when the sequence is built.
    /// </summary>
    private IEnumerable Throw(Func<Vector3> target, float above) => player.Move(pilot => pilot.ThrowAt(target(), above));

    // The bee stops when it notices the player, except in Ghost mode. So he draws his arm back while he
    // follows it, and throws from near by.
    private IEnumerable Bonk(DroneCargoAI bee)
    {
        foreach (var frame in TakePod())
            yield return frame;
        // Each chase heads for where the bee was when it began, so it is cut off after 120 frames
        // and aimed anew. It also ends within 2.5 of the bee, well inside the 3.5 that ends the
        // chasing.
        for (var chase = 0; chase < 3 * MostTries && Vector3.Distance(Pilot.Controls.Feet, bee.Object.Position) > 3.5f; chase++)
        {
            foreach (var frame in player.GoTo(bee.Object.Position + Vector3.UnitY * 0.2f).Cast<object?>().Take(120)
                .TakeWhile(_ => Vector3.Distance(Pilot.Controls.Feet, bee.Object.Position) > 2.5f))
                yield return frame;
        }

        Runtime.Input.FeedKey(Key.MouseRight, isDown: true);
        // For at most 1.5 seconds he keeps his eye on the bee and walks on while it is more than
        // 1.8 away. The loop ends early once the bee is stunned.
        for (var (start, isThrown) = (Runtime.Clock.RealTime, false); Runtime.Clock.RealTime < start + 1.5 && !bee.IsStunned;)
        {
            var way = bee.Object.Require<SphereCollider>().Volume.Center - Pilot.Controls.Eye;
            Pilot.Controls.Look(way);
            Runtime.Input.FeedKey(Key.W, isDown: way.Length() > 1.8f);
            // The assignment inside the condition lets the button go just once, in the first step
            // after 0.7 seconds of drawing back.
            if (!isThrown && (isThrown = Runtime.Clock.RealTime > start + 0.7))
                Runtime.Input.FeedKey(Key.MouseRight, isDown: false);
            yield return Clock.FixedStep;
        }
        Pilot.Controls.Halt();
        // The exception is what tells Persist why the try failed; it then starts again with a new
        // pod if his hands are empty.
        if (!bee.IsStunned)
            throw new ScriptException("the pod has missed the bumblebee");
        foreach (var frame in player.Wait(0.8f))
            yield return frame;
    }

    private IEnumerable RideFerry()
    {
        var ferry = Runtime.ObjectNamed("Vis_Ferry").Require<Ferry>();
        var (home, far) = (Runtime.ObjectNamed("Pt_FerryStop_01").Position, Runtime.ObjectNamed("Pt_FerryStop_02").Position);
        // Unless the ferry is moored, he first sees it leave and then waits for its return, so
        // that he boards at the start of a stop and not at its end. The vines are cut on board,
        // before the wait for the far stop.
        return InTurn(
            Get(ItemType.Nippers), RideUp("Greenhouse"), WalkTo(home + Vector3.UnitX * 2.4f),
            Until(() => !ferry.IsWaitingAt(0) || ferry.IsMoored, 5, "the ferry's leaving"),
            Until(() => ferry.IsWaitingAt(0), 40, "the ferry"),
            WalkTo(home), Cut(2), Cut(3), Until(() => ferry.IsWaitingAt(1), 40, "the nest"), WalkTo(far + new Vector3(-0.5f, 0, -0.4f)),
            player.Move(_ => Touch(Cell(7)!.Object)), WalkTo(far + new Vector3(3, 0, 1)), player.Wait(2));
    }

    /// <summary>
    /// A vine whose zone is no longer active is skipped, so a second ride doesn't wait for it.
    /// </summary>
    private IEnumerable Cut(int vine) => player.Move(_ =>
        Runtime.Scenes.Active.FindActive($"Zone_Vine{vine}") is { } cut ? InTurn(Touch(cut), player.Wait(1.2f)) : InTurn());

    private IEnumerable Touch(SceneObject thing) => InTurn(player.Move(pilot => pilot.Face(thing)), player.Wait(0.3f), player.Press(Key.E));

    /// <summary>In a straight line, for where the pilot's map has no floor.</summary>
    private IEnumerable WalkTo(Vector3 place)
    {
        // Running out of the 6 seconds is no error here; he just halts where he is, and a later
        // step has to notice.
        for (var end = Runtime.Clock.RealTime + 6; (place - Pilot.Controls.Feet).Flat().Length() > 0.2f && Runtime.Clock.RealTime < end;)
        {
            Pilot.Controls.Head(place - Pilot.Controls.Feet);
            yield return Clock.FixedStep;
        }
        Pilot.Controls.Halt();
    }

    private IEnumerable Until(Func<bool> isMet, float seconds, string what)
    {
        // The condition is tested before the time, so one that is met already costs no frame.
        for (var end = Runtime.Clock.RealTime + seconds; !isMet();)
            yield return Runtime.Clock.RealTime < end ? Clock.FixedStep : throw new ScriptException($"he has waited in vain for {what}");
    }

    /// <summary>
    /// After a catch the neighbour searches by the Hub's door for a while, and then begins his round. The player sets out later each time,
    /// so that he isn't caught in the same place again.
    /// </summary>
    private IEnumerable LieLow()
    {
        // Grows by 4 seconds a catch and starts over at the eighth: 3 catches give 12, 7 give 28,
        // 8 give 0.
        var pause = player.Catches % 8 * 4;
        var (state, neighbor) = (Runtime.Need<PlayerStateHolder>(), Runtime.Need<NpcLevelSpawner>().Neighbor?.Object);
        // Waits only inside the safe zone, for the pause and then for as long as the neighbour is
        // within 24, but for 60 rounds at most. Without an active neighbour the pause alone
        // counts.
        for (var seconds = 0; seconds < 60 && state.HasState(PlayerState.IsPlayerInSafeZone) && (seconds < pause || IsNear()); seconds++)
        {
            foreach (var frame in InTurn(player.Wait(1), player.Settle()))
                yield return frame;
        }

        bool IsNear() => neighbor is { IsActive: true } && Vector3.Distance(neighbor.Position, Pilot.Controls.Feet) < 24;
    }

    // A hunt is long, and being caught or missing a throw must cost only the cell in hand.
    private IEnumerable Persist(Func<IEnumerable> move, Func<bool> isDone, string what)
    {
        var failure = "";
        // The goal is tested before each try, so a finished one costs nothing, and the sixth try
        // is still judged before the exception.
        for (var tries = 0; !isDone(); tries++)
        {
            if (tries == MostTries)
                throw new ScriptException($"{what} is not done after {MostTries} tries{failure}");
            // The move is built anew for each try, from the world as it is then. A failure is only
            // noted, and the last one ends up in the exception's message.
            foreach (var frame in InTurn(player.Settle(), LieLow(), player.Attempt(move(), reason => failure = $": {reason}")))
                yield return frame;
        }
    }
}
