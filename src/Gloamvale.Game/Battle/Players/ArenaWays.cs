using Gloamvale.Engine.Network;
using Gloamvale.Engine.Physics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Tells the host whether a player can have come from one place to another through the colliders of the arena. It asks for the straight way
/// first, which is nearly always free. A player who wasn't heard for a moment may have gone round a corner.
/// </summary>
public sealed class ArenaWays(Runtime runtime)
{
    /// <summary>How high above the ground a jump takes the feet, with some room.</summary>
    public const float JumpRoom = 1.9f;

    /// <summary>Above the feet, also of a crouching player. All ways are checked at this height.</summary>
    public const float Hips = 0.5f;

    // A passage through which a player fits is wider than a step.
    private const float Step = 0.5f;
    private const int Width = 64;
    private const int Height = 24;
    private const int MostVisited = 2000;
    private const float FootRadius = 0.25f;
    private const float SteepestEdge = 0.3f;

    /// <summary>Players keep further from walls, and a ray that begins in a wall doesn't see it.</summary>
    private const float Skin = 0.05f;

    /// <summary>A player may have stood on another this near, or been pushed by him: the other may have moved since.</summary>
    private const float HeadReach = 3;

    private const float DeepestSqueeze = 1;

    /// <summary>As far as a jump goes.</summary>
    private const float Leap = 8;

    private static readonly LayerMask Solid = LayerMask.Of(Layers.Default, Layers.Glass);

    private static readonly (int X, int Y, int Z)[] Steps =
        [(1, 0, 0), (-1, 0, 0), (0, 0, 1), (0, 0, -1), (1, 0, 1), (1, 0, -1), (-1, 0, 1), (-1, 0, -1), (0, 1, 0), (0, -1, 0)];

    private readonly List<Hit> _hits = [];
    private readonly PriorityQueue<int, float> _open = new();
    private readonly Dictionary<int, float> _ways = [];

    private PhysicsWorld Physics => runtime.Physics;

    /// <summary>Colliders of the match don't count: catapults turn, and stand otherwise on another computer.</summary>
    public bool IsWallBetween(Vector3 from, Vector3 to)
    {
        // However short the way is: a wall is no thicker than some steps.
        var (way, length) = (to - from, Vector3.Distance(from, to) + Skin);
        if (way == Vector3.Zero || !Physics.Raycast(new Ray(from, Vector3.Normalize(way)), length, Solid, out var hit))
            return false;
        if (!IsOfMatch(hit.Collider))
            return true;

        Physics.RaycastAll(new Ray(from, Vector3.Normalize(way)), length, Solid, _hits);
        foreach (var each in _hits)
        {
            if (!IsOfMatch(each.Collider))
                return true;
        }

        return false;
    }

    /// <summary>The height of the ground from which a player with his feet there could have jumped; null over an abyss.</summary>
    public float? GroundBelow(Vector3 feet, ClientNetworkTransform player)
    {
        var hips = feet + Vector3.UnitY * Hips;
        var highest = Physics.Raycast(new Ray(hips, -Vector3.UnitY), Hips + JumpRoom, Solid, out var below)
            ? below.Point.Y
            : EdgeBelow(hips);

        // The player may stand on another's head, even if that one has already moved on the host.
        foreach (var other in runtime.Network.All<ClientNetworkTransform>())
        {
            var (way, head) = (feet - other.Object.Position, other.Object.Position.Y + PlayerTemplate.Height);
            if (other != player && way.Flat().Length() < HeadReach && feet.Y > head - Hips && !(head <= highest))
                highest = head;
        }

        return highest;
    }

    /// <summary>Whether another player can have pushed this one a little into a wall. That doesn't let him through it.</summary>
    public bool IsSqueezed(Vector3 from, Vector3 to, ClientNetworkTransform player)
    {
        if (Vector3.Distance(from, to) > DeepestSqueeze || !Physics.Overlaps(Volume.Sphere(to, Skin), Solid))
            return false;

        foreach (var other in runtime.Network.All<ClientNetworkTransform>())
        {
            if (other != player && Vector3.Distance(other.Object.Position, player.Object.Position) < HeadReach)
                return true;
        }

        return false;
    }

    /// <summary>Whether a player can get there on foot, in jumps and in falls, within so many metres.</summary>
    /// <param name="from">The hips, and not the feet.</param>
    /// <param name="to">The same.</param>
    /// <param name="length">Of the way.</param>
    /// <param name="stood">Where the player last stood on the ground.</param>
    public bool HasWay(Vector3 from, Vector3 to, float length, Vector3 stood)
    {
        if (Vector3.Distance(from, to) > length || !CanBeAt(to, stood))
            return false;

        // The lattice begins at the start and lies round the middle of the way.
        var middle = (to - from) / 2 / Step;
        var (left, bottom, near) = ((int)middle.X - Width / 2, (int)middle.Y - Height / 2, (int)middle.Z - Width / 2);
        _open.Clear();
        _ways.Clear();
        Visit((0, 0, 0), 0);
        for (var visited = 0; visited < MostVisited && _open.TryDequeue(out var index, out _); visited++)
        {
            var (x, y, z) = (index % Width + left, index / Width / Width + bottom, index / Width % Width + near);
            var here = from + new Vector3(x, y, z) * Step;
            if (Vector3.Distance(here, to) < 2 * Step && !IsWallBetween(here, to))
                return true;

            foreach (var step in Steps)
            {
                var next = (X: x + step.X, Y: y + step.Y, Z: z + step.Z);
                var place = from + new Vector3(next.X, next.Y, next.Z) * Step;
                var way = _ways[index] + Vector3.Distance(here, place);
                if (way + Vector3.Distance(place, to) <= length && IsNew(next, way) && !IsWallBetween(here, place) && CanBeAt(place, stood))
                    Visit(next, way);
            }
        }

        return false;

        int IndexOf((int X, int Y, int Z) node) => (node.X - left) + Width * ((node.Z - near) + Width * (node.Y - bottom));

        bool IsNew((int X, int Y, int Z) node, float way) =>
            (uint)(node.X - left) < Width && (uint)(node.Z - near) < Width && (uint)(node.Y - bottom) < Height
            && !(_ways.TryGetValue(IndexOf(node), out var known) && known <= way + 0.01f);

        void Visit((int X, int Y, int Z) node, float way)
        {
            var index = IndexOf(node);
            _ways[index] = way;
            _open.Enqueue(index, way + Vector3.Distance(from + new Vector3(node.X, node.Y, node.Z) * Step, to));
        }
    }

    /// <summary>The height of an edge on which a player stands with one foot, which a ray from his middle misses.</summary>
    private float? EdgeBelow(Vector3 hips)
    {
        Physics.SweepAll(Volume.Sphere(hips, FootRadius), -Vector3.UnitY, Hips + JumpRoom, Solid, _hits);
        float? highest = null;
        foreach (var hit in _hits)
        {
            if (hit.Normal.Y > SteepestEdge && !(hit.Point.Y <= highest))
                highest = hit.Point.Y;
        }

        return highest;
    }

    private static bool IsOfMatch(Collider collider) => collider.Object.GetInParents<NetComponent>() is not null;

    /// <summary>Above ground from which a player can jump, or within a leap from where he stood.</summary>
    private bool CanBeAt(Vector3 hips, Vector3 stood) =>
        (hips.Y <= stood.Y + Hips + JumpRoom && Vector3.Distance(hips.Flat(), stood.Flat()) < Leap)
        || Physics.Raycast(new Ray(hips, -Vector3.UnitY), Hips + JumpRoom, Solid, out _);
}
