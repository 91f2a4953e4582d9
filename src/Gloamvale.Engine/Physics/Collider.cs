using Gloamvale.Engine.Physics.Solving;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Gloamvale.Engine.Physics;

/// <summary>
/// A shape that can be touched and found. It belongs to the nearest <see cref="Body"/> at or above its object, else it is fixed.
/// </summary>
public abstract class Collider : Component
{
    private RigidBody? _holder;
    private bool _isStale;

    private protected Collider()
    {
    }

    /// <summary>A trigger reports what overlaps it and stops nothing.</summary>
    public bool IsTrigger
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Epoch++;
            Invalidate();
        }
    }

    /// <summary>Two colliders rub with the geometric mean of their frictions, so 0 slides on everything.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>What it is made of ("Wood"), for the sound of steps and impacts.</summary>
    public string Surface { get; set; } = "";

    public Body? Body => FindBody();

    public abstract Bounds Bounds { get; }

    /// <summary>The body as of the last <see cref="Refresh"/>.</summary>
    internal Body? Owner { get; private set; }

    internal bool IsInWorld => _holder != null;

    /// <summary>Its pairs are looked at anew in the coming step.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Rises whenever its pairs must be forgotten without an exit.</summary>
    internal int Epoch { get; set; }

    internal int Id { get; private set; }

    internal List<RigidBodyShape> Shapes { get; } = [];

    private protected virtual bool CanJoinBody => true;

    private PhysicsWorld World => Runtime.Physics;

    /// <summary>Casts a ray against this collider alone.</summary>
    public bool Raycast(Ray ray, float length, out Hit hit)
    {
        World.CatchUp();
        hit = default;
        if (!IsInWorld)
            return false;

        foreach (var shape in Shapes)
        {
            if (shape.RayCast(ray.Origin, ray.Direction, out var normal, out var distance) && distance > 0 && distance <= length)
            {
                length = distance;
                hit = new Hit(this, ray.At(distance), normal, distance);
            }
        }

        return hit.Collider != null;
    }

    protected override void OnWake()
    {
        Id = World.NextColliderId();
        Object.PlaceChanged += Invalidate;
    }

    protected override void OnEnable() => Invalidate();

    protected override void OnDisable() => Leave();

    protected override void OnDestroy() => Object.PlaceChanged -= Invalidate;

    internal void Invalidate()
    {
        if (_isStale || !IsLive)
            return;

        _isStale = true;
        World.RefreshLater(this);
    }

    /// <summary>Brings the solver's shapes in line with the object and the settings.</summary>
    internal void Refresh()
    {
        _isStale = false;
        if (!IsLive)
            return;

        // The object announces its next move only if its pose has been read since the last.
        var (position, rotation) = (Object.Position, Object.Rotation);
        var body = FindBody();
        if (body != Owner)
            Leave();

        Owner = body;
        var isReshaped = Fit(body?.Object ?? Object);
        var isJoining = _holder == null;
        _holder ??= Join();
        if (body == null)
            _holder.Place(position, rotation);
        else if (isReshaped || isJoining)
            body.Rebalance();

        World.NoteMoved(this);
    }

    /// <summary>Takes the shapes out of the solver. Its pairs end without an exit.</summary>
    internal void Leave()
    {
        if (_holder == null)
            return;

        if (Owner is null)
            _holder.World.Remove(_holder);
        else
            Owner.Remove((ConvexCollider)this);

        _holder = null;
        Owner = null;
        Epoch++;
    }

    /// <summary>Shapes <see cref="Shapes"/> in the unscaled space of the given object, and says whether that changed them.</summary>
    private protected abstract bool Fit(SceneObject space);

    /// <summary>Unlike the lengths of the world axes, this doesn't tremble in its last digit while the object turns.</summary>
    private protected static Vector3 ScaleOf(SceneObject? scaled) =>
        scaled is null ? Vector3.One : scaled.LocalScale * ScaleOf(scaled.Parent);

    private RigidBody Join()
    {
        var holder = Owner?.Add((ConvexCollider)this) ?? World.CreateFixedHolder(Object.Position, Object.Rotation);
        foreach (var shape in Shapes)
            holder.AddShape(shape, MassInertiaUpdateMode.Preserve);
        return holder;
    }

    private Body? FindBody()
    {
        for (var at = Object; CanJoinBody && at != null; at = at.Parent)
        {
            if (at.Get<Body>() is { IsSimulated: true } body)
                return body;
        }

        return null;
    }
}
