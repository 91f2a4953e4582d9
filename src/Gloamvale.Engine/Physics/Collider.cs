using Gloamvale.Engine.Physics.Solving;
using Jitter2.Dynamics;

namespace Gloamvale.Engine.Physics;

/// <summary>
/// A box, sphere or capsule that can be touched and found, scaled with its object. It belongs to the nearest <see cref="Body"/>
/// at or above that, else it is fixed.
/// </summary>
public abstract class Collider : Component
{
    private readonly int? _ownLayer;
    private RigidBody? _holder;
    private (Volume Volume, int Layer, bool IsTrigger) _fitted;
    private bool _isStale;

    private protected Collider() => Shape = new ConvexShape(this);

    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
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

    /// <summary>Its object's, unless it has one of its own.</summary>
    public int Layer
    {
        get => _ownLayer ?? Object.Layer;
        init => _ownLayer = value;
    }

    /// <summary>Layers that pass through this one alone, whatever the layers' own rules say.</summary>
    public LayerMask LetsThrough
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Two colliders rub with the geometric mean of their frictions, so 0 slides on everything.</summary>
    public float Friction { get; set; } = 0.6f;

    /// <summary>What it is made of ("Wood"), for the sound of steps and impacts.</summary>
    public string Surface { get; set; } = "";

    public Body? Body => FindBody();

    /// <summary>The space that it fills in the world.</summary>
    public Volume Volume => Scaled(ScaleOf(Object)).Placed(Object.Position, Object.Rotation);

    public Bounds Bounds => Volume.Bounds;

    /// <summary>The body as of the last <see cref="Refresh"/>.</summary>
    internal Body? Owner { get; private set; }

    internal bool IsInWorld => _holder != null;

    /// <summary>Its pairs are looked at anew in the coming step.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Rises whenever its pairs end, even if they begin again in the same step.</summary>
    internal int Epoch { get; set; }

    internal int Id { get; private set; }

    internal ConvexShape Shape { get; }

    /// <summary>The volume in the space of its body's object.</summary>
    internal Volume Fitted => _fitted.Volume;

    private PhysicsWorld World => Runtime.Physics;

    /// <summary>Casts a ray against this collider alone.</summary>
    public bool Raycast(Ray ray, float length, out Hit hit)
    {
        World.CatchUp();
        hit = default;
        if (!IsInWorld || !Shape.RayCast(ray.Origin, ray.Direction, out var normal, out var distance) || distance > length)
            return false;

        hit = new Hit(this, ray.At(distance), normal, distance);
        return true;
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

    /// <summary>Brings the solver's shape in line with the object and the settings.</summary>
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

    /// <summary>Takes the shape out of the solver, which ends its pairs.</summary>
    internal void Leave()
    {
        if (_holder == null)
            return;

        if (Owner is null)
            _holder.World.Remove(_holder);
        else
            Owner.Remove(this);

        _holder = null;
        Owner = null;
        Epoch++;
    }

    private protected abstract Volume Scaled(Vector3 scale);

    private protected void Change<T>(ref T measure, T value)
    {
        measure = value;
        Invalidate();
    }

    /// <summary>Unlike the lengths of the world axes, this doesn't tremble in its last digit while the object turns.</summary>
    private static Vector3 ScaleOf(SceneObject? scaled) =>
        scaled is null ? Vector3.One : scaled.LocalScale * ScaleOf(scaled.Parent);

    /// <summary>Shapes <see cref="Shape"/> in the unscaled space of the given object, and says whether that changed it.</summary>
    private bool Fit(SceneObject space)
    {
        // Built from local poses, so that it stays the same to the last bit while the whole body moves.
        var volume = Scaled(ScaleOf(Object));
        for (var at = Object; at != space; at = at.Parent!)
            volume = volume.Placed(at.LocalPosition * ScaleOf(at.Parent), at.LocalRotation);

        var fitted = (volume, Layer, IsTrigger);
        if (IsInWorld && fitted == _fitted)
            return false;

        _fitted = fitted;
        Shape.Local = volume;
        Shape.UpdateWorldBoundingBox();
        return true;
    }

    private RigidBody Join()
    {
        var holder = Owner?.Add(this) ?? World.CreateFixedHolder(Object.Position, Object.Rotation);
        holder.AddShape(Shape, MassInertiaUpdateMode.Preserve);
        return holder;
    }

    private Body? FindBody()
    {
        for (var at = Object; at != null; at = at.Parent)
        {
            if (at.Get<Body>() is { IsSimulated: true } body)
                return body;
        }

        return null;
    }
}
