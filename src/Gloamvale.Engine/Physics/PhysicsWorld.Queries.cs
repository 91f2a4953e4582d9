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
    private readonly DynamicTree.RayCastFilterPre _acceptsShape;
    private readonly DynamicTree.RayCastFilterPost _collectsRayHit;
    private (LayerMask Mask, bool Triggers) _filter;
    private (Ray Ray, float Length, List<Hit> Hits) _cast;

    /// <summary>The nearest hit. A ray never hits the collider it starts in.</summary>
    public bool Raycast(Ray ray, float length, LayerMask mask, out Hit hit, bool triggers = false)
    {
        BeginQuery(mask, triggers);
        var hits = _solver.DynamicTree.RayCast(
            ray.Origin, ray.Direction, length, _acceptsShape, null, out var shape, out var normal, out var distance);
        hit = hits ? new Hit(shape!.Collider, ray.At(distance), normal, distance) : default;
        return hits;
    }

    /// <summary>Whether something solid on the default layer, that of walls and floors, lies between two points.</summary>
    public bool IsWallBetween(Vector3 from, Vector3 to) => IsWallBetween(from, to, new LayerMask(1));

    /// <summary>The same for what counts as a wall to the asker.</summary>
    public bool IsWallBetween(Vector3 from, Vector3 to, LayerMask walls) =>
        Raycast(new Ray(from, (to - from).Normalized()), Vector3.Distance(from, to), walls, out _);

    public void RaycastAll(Ray ray, float length, LayerMask mask, List<Hit> hits, bool triggers = false, bool sorted = false)
    {
        BeginQuery(mask, triggers);
        hits.Clear();
        _cast = (ray, length, hits);
        _solver.DynamicTree.RayCast(ray.Origin, ray.Direction, length, _acceptsShape, _collectsRayHit, out _, out _, out _);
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
            if (gap.Width <= 0 || Gap.Ahead(volume, way, shape, out gap, out share))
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

    private bool Accepts(IDynamicTreeProxy shape) =>
        _filter.Mask.Contains(shape.Collider.Object.Layer) && (_filter.Triggers || !shape.Collider.IsTrigger);

    /// <summary>Refuses every hit, which makes the tree offer all of them.</summary>
    private bool CollectRayHit(DynamicTree.RayCastResult result)
    {
        var (ray, length, hits) = _cast;
        if (result.Lambda <= length)
            hits.Add(new Hit(result.Entity!.Collider, ray.At(result.Lambda), result.Normal, result.Lambda));
        return false;
    }

    private static void SortByDistance(List<Hit> hits) => hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
}
