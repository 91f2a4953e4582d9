using Gloamvale.Engine.Physics.Solving;
using Jitter2.Collision;

namespace Gloamvale.Engine.Physics;

// A query that takes a list replaces its content. Only a query that asks for triggers sees them.
public sealed partial class PhysicsWorld
{
    // A sweep is measured as a share of its way, so an endless one needs an end. No level is as wide.
    private const float LongestSweep = 1000;

    private readonly List<IDynamicTreeProxy> _near = new(64);
    private readonly List<Hit> _hits = new(16);
    private readonly List<Collider> _overlaps = new(16);
    private readonly Stack<(int, float)> _branches = new(256);
    private (LayerMask Mask, bool Triggers) _filter;

    /// <summary>The nearest hit. A ray never hits the collider it starts in.</summary>
    public bool Raycast(Ray ray, float length, LayerMask mask, out Hit hit, bool triggers = false)
    {
        var walk = BeginRay(ray, length, mask, triggers);
        (var hits, hit) = (false, default);
        while (walk.MoveNext())
        {
            if (Meets(ray, walk.Current, walk.Length, out var nearer))
                (hits, hit, walk.Length) = (true, nearer, nearer.Distance);
        }

        return hits;
    }

    /// <summary>Whether something solid on the default layer, that of walls and floors, lies between two points.</summary>
    public bool IsWallBetween(Vector3 from, Vector3 to) => IsWallBetween(from, to, new LayerMask(1));

    /// <summary>The same for what counts as a wall to the asker.</summary>
    public bool IsWallBetween(Vector3 from, Vector3 to, LayerMask walls)
    {
        var ray = new Ray(from, (to - from).Normalized());
        var walk = BeginRay(ray, Vector3.Distance(from, to), walls, triggers: false);
        while (walk.MoveNext())
        {
            if (Meets(ray, walk.Current, walk.Length, out _))
                return true;
        }

        return false;
    }

    public void RaycastAll(Ray ray, float length, LayerMask mask, List<Hit> hits, bool triggers = false, bool sorted = false)
    {
        var walk = BeginRay(ray, length, mask, triggers);
        hits.Clear();
        while (walk.MoveNext())
        {
            if (Meets(ray, walk.Current, length, out var hit))
                hits.Add(hit);
        }

        if (sorted)
            SortByDistance(hits);
    }

    /// <summary>What the volume meets first on its way. What it overlaps already is a hit at distance 0.</summary>
    public bool Sweep(Volume volume, Vector3 direction, float length, LayerMask mask, out Hit hit, bool triggers = false)
    {
        SweepAll(volume, direction, length, mask, _hits, triggers, sorted: true);
        hit = _hits.Count > 0 ? _hits[0] : default;
        return _hits.Count > 0;
    }

    public void SweepAll(
        Volume volume, Vector3 direction, float length, LayerMask mask, List<Hit> hits, bool triggers = false, bool sorted = false)
    {
        BeginQuery(mask, triggers);
        hits.Clear();
        length = Math.Min(length, LongestSweep);
        var way = direction.Normalized() * length;
        _solver.DynamicTree.FindNear(volume.Bounds, way, _near);
        foreach (ConvexShape shape in _near)
        {
            if (!Accepts(shape))
                continue;

            var share = 0f;
            var gap = Gap.Between(volume, shape);
            if (gap.Width <= 0 || (gap.MayClose(way) && Gap.Ahead(volume, way, shape, out gap, out share)))
                hits.Add(new Hit(shape.Collider, gap.Point, -gap.Direction, share * length));
        }

        if (sorted)
            SortByDistance(hits);
    }

    public bool Overlaps(Volume volume, LayerMask mask, bool triggers = false)
    {
        Overlap(volume, mask, _overlaps, triggers);
        return _overlaps.Count > 0;
    }

    public void Overlap(Volume volume, LayerMask mask, List<Collider> colliders, bool triggers = false)
    {
        BeginQuery(mask, triggers);
        colliders.Clear();
        _solver.DynamicTree.FindNear(volume.Bounds, Vector3.Zero, _near);
        foreach (ConvexShape shape in _near)
        {
            if (Accepts(shape) && Gap.IsClosed(volume, shape))
                colliders.Add(shape.Collider);
        }
    }

    private void BeginQuery(LayerMask mask, bool triggers)
    {
        CatchUp();
        _filter = (mask, triggers);
    }

    private RayWalk BeginRay(Ray ray, float length, LayerMask mask, bool triggers)
    {
        BeginQuery(mask, triggers);
        return new RayWalk(_solver.DynamicTree, ray, length, _branches);
    }

    private bool Meets(Ray ray, ConvexShape shape, float within, out Hit hit)
    {
        hit = default;
        if (!Accepts(shape) || !shape.RayCast(ray.Origin, ray.Direction, out var normal, out var distance) || distance >= within)
            return false;

        hit = new Hit(shape.Collider, ray.At(distance), normal, distance);
        return true;
    }

    private bool Accepts(IDynamicTreeProxy shape) =>
        _filter.Mask.Contains(shape.Collider.Layer) && (_filter.Triggers || !shape.Collider.IsTrigger);

    private static void SortByDistance(List<Hit> hits) => hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
}
