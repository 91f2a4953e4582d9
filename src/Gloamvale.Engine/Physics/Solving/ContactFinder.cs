using System.Runtime.InteropServices;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

/// <summary>
/// Finds what a moved collider touches or will reach in the coming step, notes the pairs and hands the solid ones to the solver.
/// It takes the place of the library's own search, which knows no triggers and no pairs without a dynamic body.
/// </summary>
internal sealed class ContactFinder(World solver, LayerTable layers, PairList pairs)
{
    /// <summary>A pair lasts until it is this far apart, so that a resting contact doesn't flicker.</summary>
    private const float Margin = 0.02f;

    /// <summary>The widest gap across which the solver keeps a contact.</summary>
    private const float Touching = 0.002f;

    private readonly List<IDynamicTreeProxy> _near = new(64);
    private readonly List<Gap> _gaps = new(16);
    private readonly List<Gap> _walls = new(16);
    private float _step;

    public void Search(Collider own, float step)
    {
        _step = step;
        var shape = own.Shape;
        var volume = shape.InWorld;
        var placedWay = own.Owner?.PlacedWay ?? Vector3.Zero;
        var start = volume with { Center = volume.Center - placedWay };
        solver.DynamicTree.FindNear(start.Bounds.Grown(Margin), placedWay + WayOf(own), _near);
        _gaps.Clear();
        _walls.Clear();
        foreach (ConvexShape other in _near)
        {
            if (!CanMeet(own, other.Collider))
                continue;

            // Within a zone it doesn't matter how deep.
            if (placedWay == Vector3.Zero && IsTrigger(own, other.Collider)
                && pairs.Has(own, other.Collider) && Gap.IsClosed(volume, other))
            {
                if (Leads(own, other.Collider))
                    pairs.Keep(own, other.Collider);
                continue;
            }

            var way = WayOf(own) - WayOf(other.Collider);
            var gap = Gap.Between(volume, other);
            var isClose = IsClose(shape, gap, way);
            var looksAhead = own.Owner is { IsSwept: true } && (!isClose || placedWay != Vector3.Zero);
            if (looksAhead && Reaches(start, placedWay + way, other, out var ahead))
                _gaps.Add(ahead);
            else if (isClose && Leads(own, other.Collider))
                _gaps.Add(gap);
        }

        _gaps.Sort(static (a, b) => a.Width.CompareTo(b.Width));
        foreach (ref readonly var gap in CollectionsMarshal.AsSpan(_gaps))
        {
            if (!IsBehindWall(shape, gap))
                Meet(shape, gap);
        }
    }

    private bool CanMeet(Collider a, Collider b) => a.Owner != b.Owner && layers.Meet(a.Layer, b.Layer)
        && !a.LetsThrough.Contains(b.Layer) && !b.LetsThrough.Contains(a.Layer);

    /// <summary>Of two colliders that both search, one handles their pair: the dynamic one, else the older.</summary>
    private static bool Leads(Collider own, Collider other) =>
        !other.HasMoved || (IsDynamic(own) == IsDynamic(other) ? own.Id < other.Id : IsDynamic(own));

    private bool IsClose(ConvexShape shape, in Gap gap, Vector3 way)
    {
        var (own, other) = (shape.Collider, gap.Other.Collider);
        if (IsTrigger(own, other))
            return gap.Width <= 0;
        if (gap.Width <= Touching || (gap.Width <= Margin && pairs.Has(own, other)))
            return true;

        // A round shape is stopped before it sinks in; from farther than half its radius that would stop it for near misses too.
        return IsDynamic(own) && gap.Width <= MathF.Max(shape.Local.Radius / 2, Margin) && gap.MayClose(way, Touching);
    }

    /// <summary>Looks a hair beyond the way: a shot that is aimed at a surface and ends exactly on it has hit.</summary>
    private static bool Reaches(Volume start, Vector3 way, ConvexShape other, out Gap gap)
    {
        gap = default;
        var length = way.Length();
        return length > 0 && Gap.Ahead(start, way * (1 + Touching / length), other, out gap, out var share) && share > 0;
    }

    /// <summary>
    /// What lies in or behind a surface that already holds the shape back cannot be reached. Without this a walker would
    /// stumble over the seam between two floor boxes, and a bullet would hit what stands behind the wall.
    /// </summary>
    private bool IsBehindWall(ConvexShape shape, in Gap gap)
    {
        var isOverlap = gap.Width <= Touching;
        if (isOverlap && (shape.Local.Radius == 0 || gap.Other.Collider.IsTrigger || IsDynamic(gap.Other.Collider)))
            return false;

        foreach (var wall in _walls)
        {
            if (Vector3.Dot(gap.Point - wall.Point, wall.Direction) > -Touching)
                return true;
        }

        return false;
    }

    private void Meet(ConvexShape shape, in Gap gap)
    {
        var (own, other) = (shape.Collider, gap.Other.Collider);
        var relativeVelocity = VelocityOf(other) - VelocityOf(own);
        pairs.Note(new Contact(own, other, gap.Point, -gap.Direction, relativeVelocity));
        if (IsTrigger(own, other) || !(IsDynamic(own) || IsDynamic(other)) || gap.Direction == Vector3.Zero)
            return;

        if (gap.Width > Touching && !gap.MayClose(WayOf(own) - WayOf(other), Touching))
            return;

        // A surface beyond the shape's own middle is no wall: a body inside another collider must still find the floor.
        if (IsDynamic(own) && (shape.Local.Radius == 0 || gap.Width > -shape.Local.Radius))
            _walls.Add(gap);
        Solve(shape, gap, MathF.Sqrt(own.Friction * other.Friction));
    }

    private void Solve(ConvexShape shape, in Gap gap, float friction)
    {
        var (a, b) = (shape, gap.Other);
        (JVector onA, JVector onB, JVector normal) = (gap.Point - gap.Direction * gap.Width, gap.Point, gap.Direction);
        if (b.ShapeId < a.ShapeId)
            (a, b, onA, onB, normal) = (b, a, onB, onA, -normal);

        solver.GetOrCreateArbiter(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, out var arbiter);
        ref var contacts = ref arbiter.Handle.Data;
        contacts.Friction = friction;
        if (gap.Width <= Touching && !IsRamming(shape, gap))
        {
            var manifold = new CollisionManifold();
            manifold.BuildManifold(a, b, onA, onB, normal);
            solver.RegisterContact(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, normal, ref manifold);
            return;
        }

        // It may close the gap and no more. Were it free to turn, a fast box would tumble through a thin wall.
        contacts.UsageMask = 0;
        contacts.CcdRelaxationFactor = 1;
        solver.RegisterContact(arbiter, onA, onB, normal, ContactData.SolveMode.Angular);
        contacts.Contact0.Bias = -MathF.Max(gap.Width, 0) / _step;
    }

    private bool IsRamming(ConvexShape shape, in Gap gap) =>
        shape.Collider.Owner is { IsContinuous: true }
        && Vector3.Dot(WayOf(shape.Collider), gap.Direction) > shape.Local.Radius + shape.Local.HalfSize.Length();

    private Vector3 VelocityOf(Collider collider) => collider.Owner is { } body ? body.Approach + body.PlacedWay / _step : Vector3.Zero;

    private Vector3 WayOf(Collider collider) => (collider.Owner?.Approach ?? Vector3.Zero) * _step;

    private static bool IsTrigger(Collider a, Collider b) => a.IsTrigger || b.IsTrigger;

    private static bool IsDynamic(Collider collider) => collider.Owner is { IsKinematic: false };
}
