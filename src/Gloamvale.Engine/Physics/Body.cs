using Gloamvale.Engine.Physics.Solving;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics;

/// <summary>
/// Makes the colliders at and below its object one moving thing: dynamic (moved by physics) or kinematic (moved by code).
/// Writing the object's position or rotation puts the body there.
/// </summary>
public sealed class Body : Component
{
    private const float SleepSpeed = 0.05f;

    private readonly List<Collider> _colliders = [];
    private RigidBody? _solver;
    private BodyPose _pose;
    private Vector3 _centerOfMass;
    private Vector3 _velocity;
    private Vector3 _spin;
    private Vector3 _force;
    private Vector3 _torque;
    private (Vector3 Position, Quaternion Rotation)? _target;
    private bool _isPushed;
    private bool _isStale;
    private bool _hasStepped;

    public bool IsKinematic
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _velocity = _spin = _force = _torque = Vector3.Zero;
            _pose.Halt();
            Reconfigure();
        }
    }

    public bool HasGravity
    {
        get;
        set
        {
            field = value;
            _isPushed = true;
        }
    } = true;

    /// <summary>In kilograms, whatever its colliders measure.</summary>
    public float Mass
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
            Reconfigure();
        }
    } = 1;

    public FrozenAxes Frozen
    {
        get;
        set
        {
            field = value;
            Reconfigure();
        }
    }

    /// <summary>Each step takes drag × step of the speed away.</summary>
    public float Drag { get; set; }

    public float AngularDrag { get; set; }

    /// <summary>Its whole way between two steps is tested, so that it meets thin things however fast it is.</summary>
    public bool IsContinuous { get; set; }

    /// <summary>While contacts are reported it reads as before they were solved, until it is changed.</summary>
    public Vector3 Velocity
    {
        get => IsSimulated && World.IsReporting && !_isPushed ? Approach : _velocity;
        set => Push(ref _velocity, value);
    }

    /// <summary>The axis of its spin, as long as its degrees a second.</summary>
    public Vector3 AngularVelocity
    {
        get => Vector3.RadiansToDegrees(_spin);
        set => Push(ref _spin, Vector3.DegreesToRadians(value));
    }

    /// <summary>Where the last step left it. Between steps its object is shown a little behind that.</summary>
    public Vector3 Position
    {
        get
        {
            FollowObject();
            return IsSimulated ? _pose.Position : Object.Position;
        }
    }

    /// <summary>A body that has lain still for a second costs nothing until something disturbs it.</summary>
    public bool IsAsleep => _solver is { IsActive: false } && !_isPushed;

    internal bool IsSimulated => _solver != null;

    /// <summary>The velocity with which it went into the current step.</summary>
    internal Vector3 Approach { get; private set; }

    /// <summary>How far code has put a continuous kinematic body since the last step.</summary>
    internal Vector3 PlacedWay { get; private set; }

    internal bool IsSwept => IsContinuous || _target != null;

    private PhysicsWorld World => Runtime.Physics;

    /// <summary>Pushes during the next step only, in newtons.</summary>
    public void AddForce(Vector3 force) => Push(ref _force, _force + force);

    /// <summary>Changes the velocity at once by impulse ÷ mass.</summary>
    public void AddImpulse(Vector3 impulse) => Push(ref _velocity, _velocity + impulse / Mass);

    /// <summary>Twists during the next step only, in newton metres.</summary>
    public void AddTorque(Vector3 torque) => Push(ref _torque, _torque + torque);

    /// <summary>Travels there during the next step: it hits what lies on the way, and pushes and carries dynamic bodies.</summary>
    public void MoveTo(Vector3 position, Quaternion? rotation = null)
    {
        if (!float.IsFinite(position.LengthSquared() + (rotation?.LengthSquared() ?? 0)))
            throw new ArgumentException($"The body of {Object.Name} was sent to {position} {rotation}.", nameof(position));

        _target = (position, rotation ?? _target?.Rotation ?? Object.Rotation);
    }

    protected override void OnEnable()
    {
        _solver = World.Add(this);
        // Gravity and drag are applied here: the library would apply them one step late.
        _solver.AffectedByGravity = false;
        _solver.Damping = (0, 0);
        _solver.DeactivationThreshold = (SleepSpeed, SleepSpeed);
        _pose = new BodyPose(Object);
        _hasStepped = false;
        Object.PlaceChanged += NoteStale;
        Reconfigure();
        foreach (var collider in Object.GetAllInChildren<Collider>())
            collider.Invalidate();
    }

    protected override void OnDisable()
    {
        while (_colliders.Count > 0)
        {
            var collider = _colliders[^1];
            collider.Leave();
            collider.Invalidate();
        }

        Object.PlaceChanged -= NoteStale;
        World.Remove(this, _solver!);
        _solver = null;
        _target = null;
        _velocity = _spin = _force = _torque = Approach = PlacedWay = Vector3.Zero;
    }

    internal RigidBody Add(Collider collider)
    {
        _colliders.Add(collider);
        return _solver!;
    }

    internal void Remove(Collider collider)
    {
        _colliders.Remove(collider);
        _solver!.RemoveShape(collider.Shape, MassInertiaUpdateMode.Preserve);
        Rebalance();
    }

    /// <summary>The solver turns a body about its origin, so that is put at the centre of mass and the shapes around it.</summary>
    internal void Rebalance()
    {
        (_centerOfMass, var inertia) = MassSpread.Of(_colliders, Mass);
        foreach (var collider in _colliders)
            collider.Shape.Local = collider.Fitted with { Center = collider.Fitted.Center - _centerOfMass };

        _solver!.SetMassInertia(inertia, Mass);
        PlaceSolver();
    }

    /// <summary>Also wakes it, and has its contacts found anew.</summary>
    internal void PlaceSolver()
    {
        _solver!.Place(SolverPosition(_pose.Position, _pose.Rotation), _pose.Rotation);
        _isPushed |= !_solver!.IsActive;
        NoteMoved();
    }

    /// <summary>Takes over what code has done to the object's pose.</summary>
    internal void FollowObject()
    {
        if (!_isStale)
            return;

        _isStale = false;
        var before = _pose.Position;
        if (!IsSimulated || !_pose.Follow(Object))
            return;

        if (IsKinematic && IsContinuous && _hasStepped)
            PlacedWay += _pose.Position - before;
        PlaceSolver();
    }

    internal void Show(float betweenSteps)
    {
        FollowObject();
        _pose.Show(Object, betweenSteps);
    }

    internal void BeginStep(float step)
    {
        Approach = Vector3.Zero;
        if (_target is var (position, rotation))
            Drive((SolverPosition(position, rotation) - (Vector3)_solver!.Position) / step, _pose.TurnTo(rotation) / step);
        else if (!IsKinematic && !IsAsleep)
            Accelerate(step);

        _force = _torque = Vector3.Zero;
        _isPushed = false;
    }

    internal void EndStep()
    {
        _hasStepped = true;
        PlacedWay = Vector3.Zero;
        _pose.Halt();
        ref var solved = ref _solver!.Data;
        if (_target is var (position, rotation) && IsKinematic)
            _pose.Advance(position, rotation);
        else if (!IsKinematic && solved.IsActive)
            _pose.Advance((Vector3)solved.Position - Vector3.Transform(_centerOfMass, solved.Orientation), solved.Orientation);

        if (_target == null)
            (_velocity, _spin) = solved.IsActive ? (solved.Velocity, solved.AngularVelocity) : default;

        (solved.Velocity, solved.AngularVelocity) = (_velocity, _spin);
        _target = null;
        _pose.Show(Object, 1);
    }

    private void NoteStale()
    {
        if (!_isStale)
            World.RefreshLater(this);
        _isStale = true;
    }

    private void Accelerate(float step)
    {
        var gravity = HasGravity ? World.Gravity : Vector3.Zero;
        Vector3 twist = JVector.Transform(_torque, _solver!.Data.InverseInertiaWorld);
        var velocity = (_velocity + (gravity + _force / Mass) * step) * MathF.Max(0, 1 - Drag * step);
        var spin = (_spin + twist * step) * MathF.Max(0, 1 - AngularDrag * step);
        Drive(velocity, spin, wakes: _isPushed);
    }

    private void Drive(Vector3 velocity, Vector3 spin, bool wakes = true)
    {
        var free = IsKinematic ? FrozenAxes.All : ~Frozen;
        Approach = Keep(velocity, (int)free);
        _solver!.Data.Velocity = Approach;
        _solver.Data.AngularVelocity = Keep(spin, (int)free >> 3);
        if (wakes)
            _solver.SetActivationState(true);
        NoteMoved();

        static Vector3 Keep(Vector3 vector, int axes) => vector * new Vector3(axes & 1, axes >> 1 & 1, axes >> 2 & 1);
    }

    private void Push(ref Vector3 quantity, Vector3 value)
    {
        if (IsKinematic)
            return;

        if (!float.IsFinite(value.LengthSquared()))
            throw new ArgumentException($"The body of {Object.Name} was given {value}.", nameof(value));

        quantity = value;
        _isPushed = true;
    }

    private void Reconfigure()
    {
        if (_solver == null)
            return;

        _solver.MotionType = IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        _solver.AllowedMotion = IsKinematic ? MotionAxes.All : MotionAxes.All & ~(MotionAxes)Frozen;
        (_solver.Data.Velocity, _solver.Data.AngularVelocity) = (_velocity, _spin);
        Rebalance();
    }

    private Vector3 SolverPosition(Vector3 position, Quaternion rotation) => position + Vector3.Transform(_centerOfMass, rotation);

    private void NoteMoved()
    {
        foreach (var collider in _colliders)
            World.NoteMoved(collider);
    }
}
