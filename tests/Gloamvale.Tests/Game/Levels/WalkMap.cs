/*
 * Floods a level's collision from a start and leaves a graph of places joined by moves. The
 * constructor queues the start and explores each queued place in four directions. Every place that
 * a try lands on is queued only when first seen, so the loop ends once nothing new turns up. A try
 * that succeeds also enters its move at both ends, among the departures of one place and the
 * arrivals of the other. Ways then searches these links for the cheapest paths.
 */
using Gloamvale.Engine.Drawing.Rooms;
using Gloamvale.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

internal enum Gait
{
    Walk,
    Crouch,
    Jump,
}

/// <summary>
/// Every place on a half-metre grid that a body of the player's size can get to from a start, found by sweeping through the level's
/// collision. It only proposes ways: the tests let the real player go them.
/// </summary>
internal sealed class WalkMap
{
    private const float Cell = 0.5f;
    private const float Radius = PlayerTemplate.Radius - 0.04f;
    private const float StepRise = 0.32f;
    private const float SillRise = 0.6f;
    private const float JumpRise = 0.95f;
    private const int LongestLeap = 5;
    private static readonly Vector3[] Directions = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    private readonly Dictionary<(int, int, int), Place> _places = [];
    private readonly Queue<Place> _unexplored = [];
    private readonly PhysicsWorld _physics;
    private readonly LayerMask _solid;

    public WalkMap(PhysicsWorld physics, LayerMask solid, Vector3 start)
    {
        (_physics, _solid) = (physics, solid);
        // Steps are whole cells and falling changes only the height, so with the start on the grid
        // every place keeps its X and Z on it.
        Start = PlaceAt(Vector3.Round(start / Cell) * Cell);
        while (_unexplored.TryDequeue(out var place))
        {
            foreach (var direction in Directions)
                Explore(place, direction);
        }
    }

    public Place Start { get; }

    public IEnumerable<Place> Places => _places.Values;

    /// <summary>Where one can step into nothing.</summary>
    public List<Vector3> Holes { get; } = [];

    /// <summary>
    /// Height is doubled before squaring, so a place 1 m above counts as far away as one 2 m to the
    /// side.
    /// </summary>
    public Place Nearest(Vector3 feet) => Places.MinBy(place => ((place.Feet - feet) * new Vector3(1, 2, 1)).LengthSquared())!;

    /// <summary>
    /// For each place, the last move of the cheapest way to it from the origin; or backwards, the first move of its way there.
    /// </summary>
    public static Dictionary<Place, Move?> Ways(Place origin, bool backwards = false, float comfort = 1)
    {
        Dictionary<Place, Move?> ways = [];
        PriorityQueue<(Place, Move?), float> open = new([((origin, null), 0)]);
        while (open.TryDequeue(out var next, out var cost))
        {
            // The queue yields the cheapest entry first, so the first move noted for a place is
            // final and later entries are dropped. A place missing from the result can't be
            // reached.
            if (!ways.TryAdd(next.Item1, next.Item2))
                continue;

            foreach (var move in backwards ? next.Item1.Arrivals : next.Item1.Departures)
                open.Enqueue((backwards ? move.From : move.To, move), cost + move.Length + comfort * move.Trouble);
        }

        return ways;
    }

    private void Explore(Place from, Vector3 direction)
    {
        // The first try that lands wins. The lower jump comes last because it can pass under a
        // lintel that a body raised by 0.95 m would hit.
        var reached = Try(from, direction, Gait.Walk, StepRise, 1..2) ?? Try(from, direction, Gait.Crouch, StepRise, 1..2)
            ?? Try(from, direction, Gait.Jump, JumpRise, 1..3) ?? Try(from, direction, Gait.Jump, SillRise, 1..3);
        // After a drop of more than half a metre, a leap of 1.5 to 2.5 m over the gap is tried as
        // well. Its result isn't needed here, as Try enters the move itself.
        if (reached?.Feet.Y < from.Feet.Y - 0.5f)
            Try(from, direction, Gait.Jump, JumpRise, 3..LongestLeap, lowest: from.Feet.Y - 0.5f);
    }

    /// <summary>Up, across by as few cells as it takes to find footing, and down.</summary>
    private Place? Try(Place from, Vector3 direction, Gait gait, float lift, Range span, float lowest = float.MinValue)
    {
        var head = from.Feet.Y + (gait == Gait.Crouch ? 1 : PlayerTemplate.Height);
        if (gait == Gait.Jump)
        {
            if (_physics.Sweep(Body(from.Feet + Vector3.UnitY * StepRise, head), Vector3.UnitY, lift, _solid, out var ceiling))
                lift = ceiling.Distance - 0.02f;
            // A jump raises the whole body, whereas a step lifts only the feet and needs no more
            // headroom.
            head += lift;
        }

        var lifted = from.Feet + Vector3.UnitY * lift;
        var isBlocked = _physics.Sweep(Body(lifted, head), direction, span.End.Value * Cell, _solid, out var wall);
        var free = isBlocked ? wall.Distance : float.MaxValue;
        // Both ends of the span count. With a wall at 0.8 m, one cell (0.5 m) is tried but not two
        // (1 m).
        for (var cells = span.Start.Value; cells <= span.End.Value && cells * Cell < free; cells++)
        {
            var above = lifted + direction * (cells * Cell);
            if (!_physics.Sweep(Volume.Sphere(above + Vector3.UnitY * Radius, Radius), -Vector3.UnitY, 40, _solid, out var ground))
            {
                Holes.Add(above);
                return null;
            }

            var feet = above - Vector3.UnitY * ground.Distance;
            // Ground steeper than about 37 degrees gives no footing, and a jump of more than three
            // cells can't also gain over half a metre. The next cell is tried instead.
            if (ground.Normal.Y < 0.8f || feet.Y < lowest || (gait == Gait.Jump && cells > 3 && feet.Y > from.Feet.Y + 0.5f))
                continue;

            var move = new Move(from, PlaceAt(feet), gait);
            from.Departures.Add(move);
            move.To.Arrivals.Add(move);
            return move.To;
        }

        return null;
    }

    private static Volume Body(Vector3 feet, float head) =>
        Volume.Capsule(feet + Vector3.UnitY * Radius, feet with { Y = head - Radius }, Radius);

    private Place PlaceAt(Vector3 feet)
    {
        // The 0.1 moves the border between layers down by 5 cm: feet at 0.22 m give 0.54 and so
        // layer 1, those at 0.18 m give 0.46 and layer 0.
        var key = ((int)MathF.Round(feet.X / Cell), (int)MathF.Round(feet.Z / Cell), (int)MathF.Round(feet.Y / Cell + 0.1f));
        if (!_places.TryGetValue(key, out var place))
            _unexplored.Enqueue(_places[key] = place = new Place(feet));
        return place;
    }

    public sealed class Place(Vector3 feet)
    {
        public Vector3 Feet => feet;

        /// <summary>
        /// Trouble counts these, so a move's cost is settled only when the whole map has been
        /// explored.
        /// </summary>
        public List<Move> Departures { get; } = [];

        public List<Move> Arrivals { get; } = [];
    }

    public sealed record Move(Place From, Place To, Gait Gait)
    {
        public float Length => Vector3.Distance(From.Feet, To.Feet);

        /// <summary>The detour, in metres, that a player would rather make than jump, drop or scrape along something.</summary>
        public float Trouble => Gait switch { Gait.Jump => 8, Gait.Crouch => 2, _ => 0 }
            + (MathF.Abs(From.Feet.Y - To.Feet.Y) > StepRise ? 4 : 0) + (To.Departures.Count < Directions.Length ? 0.3f : 0);
    }
}
