using Gloamvale.Game.Player;

namespace Gloamvale.Scripting.Piloting;

/// <summary>
/// The places on a half-metre grid that a body of the player's size can get to, found by sweeping through the level's collision
/// as far as they are asked for. It only proposes ways: the real player has to go them.
/// </summary>
public sealed class WalkMap(Terrain terrain)
{
    // A way through a shaft counts as a long detour: it would often lead down for a goal above, and a draught may hold the player back.
    private const float ShaftDepth = 5;
    private const float ShaftDetour = 500;

    private const float Cell = 0.5f;
    private const float SillRise = 0.6f;
    private const float JumpRise = 0.95f;
    private const float DeepestFall = 40;
    private const int LongestLeap = 5;

    /// <summary>For a place beside a wall or an edge, in metres of detour.</summary>
    private const float Scraping = 0.3f;

    private static readonly Vector3[] Directions = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    private readonly Dictionary<(int X, int Z, int Y), Place> _places = [];

    /// <summary>Where one can step into nothing.</summary>
    public List<Vector3> Holes { get; } = [];

    /// <summary>Forgets the moves near whatever has changed in the level.</summary>
    public void Refresh()
    {
        var changes = terrain.Refresh().Select(bounds => bounds.Grown((LongestLeap + 1) * Cell)).ToArray();
        if (changes.Length == 0)
            return;

        var all = changes.Aggregate((sum, bounds) => sum.Including(bounds));
        foreach (var place in _places.Values)
        {
            if (IsIn(all) && Array.Exists(changes, IsIn))
                place.Departures = null;

            // A place also depends on what lies far below it, since the player may drop from there.
            bool IsIn(Bounds bounds) => bounds.Contains(place.Feet with { Y = MathF.Min(place.Feet.Y, bounds.Max.Y) });
        }
    }

    public IReadOnlyList<Move> Departures(Place place) => place.Departures ??= Explore(place);

    /// <summary>The nearest place that the player can reach in a straight line from where he stands.</summary>
    public Place? PlaceNear(Vector3 feet)
    {
        var corner = Vector3.Round(feet / Cell, MidpointRounding.ToNegativeInfinity) * Cell;
        var lifted = feet + Vector3.UnitY * Terrain.StepRise;
        var body = Terrain.Body(lifted, feet.Y + Terrain.CrouchedHeight);
        List<Vector3> found = [];
        for (var i = 0; i < 16; i++)
        {
            var above = new Vector3(corner.X + (i % 4 - 1) * Cell, lifted.Y, corner.Z + (i / 4 - 1) * Cell);
            if (!terrain.Sweep(body, above - lifted, Vector3.Distance(above, lifted), out _)
                && terrain.Drop(above, DeepestFall, out var ground) && Terrain.IsFooting(ground))
            {
                found.Add(above - Vector3.UnitY * ground.Distance);
            }
        }

        return found.Count == 0 ? null : PlaceAt(found.MinBy(near => ((near - feet) * new Vector3(1, 2, 1)).LengthSquared()));
    }

    /// <summary>Every place that can be reached from the start, with the move that leads there, in the order of their cost.</summary>
    /// <param name="towards">Puts the places on the way to this point first.</param>
    /// <param name="comfort">How much <see cref="Move.Trouble"/> counts.</param>
    public IEnumerable<(Place Place, Move? Arrival)> Spread(
        Place start, Vector3? towards = null, float comfort = 1, IReadOnlySet<Move>? avoided = null)
    {
        HashSet<Place> reached = [];
        PriorityQueue<(Place Place, Move? Arrival, float Cost), float> open = new([((start, null, 0), 0)]);
        while (open.TryDequeue(out var next, out _))
        {
            if (!reached.Add(next.Place))
                continue;

            yield return (next.Place, next.Arrival);
            var departures = Departures(next.Place);
            foreach (var move in departures)
            {
                if (reached.Contains(move.To) || avoided?.Contains(move) == true)
                    continue;

                var cost = next.Cost + move.Length + comfort * (move.Trouble + (departures.Count < Directions.Length ? Scraping : 0));
                if (move.To.Feet.Y < MathF.Min(move.From.Feet.Y, towards?.Y ?? float.MinValue) - ShaftDepth)
                    cost += ShaftDetour;
                var rest = Vector3.Abs((towards ?? move.To.Feet) - move.To.Feet);
                open.Enqueue((move.To, move, cost), cost + rest.X + rest.Z);
            }
        }
    }

    /// <summary>The cheapest way to a place that meets the goal; null when there is none.</summary>
    public List<Move>? WayTo(Goal goal, Place start, float comfort = 1, IReadOnlySet<Move>? avoided = null)
    {
        Dictionary<Place, Move?> arrivals = [];
        foreach (var (place, arrival) in Spread(start, goal.Point, comfort, avoided))
        {
            arrivals[place] = arrival;
            if (!goal.IsMetAt(place.Feet))
                continue;

            List<Move> way = [];
            for (var move = arrival; move is not null; move = arrivals[move.From])
                way.Add(move);
            way.Reverse();
            return way;
        }

        return null;
    }

    private List<Move> Explore(Place from)
    {
        List<Move> moves = [];
        foreach (var direction in Directions)
        {
            var move = Try(from, direction, Gait.Walk, Terrain.StepRise, 1..2) ?? Try(from, direction, Gait.Crouch, Terrain.StepRise, 1..2)
                ?? Try(from, direction, Gait.Jump, JumpRise, 1..3) ?? Try(from, direction, Gait.Jump, SillRise, 1..3);
            if (move is null)
                continue;

            moves.Add(move);
            var lowest = from.Feet.Y - 0.5f;
            if (move.To.Feet.Y < lowest && Try(from, direction, Gait.Jump, JumpRise, 3..LongestLeap, lowest) is { } leap)
                moves.Add(leap);
        }

        return moves;
    }

    /// <summary>Up, across by as few cells as it takes to find footing, and down.</summary>
    private Move? Try(Place from, Vector3 direction, Gait gait, float lift, Range span, float lowest = float.MinValue)
    {
        var head = from.Feet.Y + (gait == Gait.Crouch ? Terrain.CrouchedHeight : PlayerTemplate.Height);
        if (gait == Gait.Jump)
        {
            if (terrain.Sweep(Terrain.Body(from.Feet + Vector3.UnitY * Terrain.StepRise, head), Vector3.UnitY, lift, out var ceiling))
                lift = ceiling.Distance - 0.02f;
            head += lift;
        }

        var lifted = from.Feet + Vector3.UnitY * lift;
        var isBlocked = terrain.Sweep(Terrain.Body(lifted, head), direction, span.End.Value * Cell, out var wall);
        var free = isBlocked ? wall.Distance : float.MaxValue;
        for (var cells = span.Start.Value; cells <= span.End.Value && cells * Cell < free; cells++)
        {
            var above = lifted + direction * (cells * Cell);

            // The ground is nearly always close, and a short sweep meets far fewer colliders.
            if (!terrain.Drop(above, lift + Terrain.StepRise, out var ground) && !terrain.Drop(above, DeepestFall, out ground))
            {
                Holes.Add(above);
                return null;
            }

            var feet = above - Vector3.UnitY * ground.Distance;
            if (Terrain.IsFooting(ground) && feet.Y >= lowest && !(gait == Gait.Jump && cells > 3 && feet.Y > from.Feet.Y + 0.5f))
                return new Move(from, PlaceAt(feet), gait);
        }

        return null;
    }

    private Place PlaceAt(Vector3 feet)
    {
        var key = ((int)MathF.Round(feet.X / Cell), (int)MathF.Round(feet.Z / Cell), (int)MathF.Round(feet.Y / Cell + 0.1f));
        if (!_places.TryGetValue(key, out var place))
            _places[key] = place = new Place(feet);
        if (place.Departures is null)
            place.Feet = feet;
        return place;
    }
}
