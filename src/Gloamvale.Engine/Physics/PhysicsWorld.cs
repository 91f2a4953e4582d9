using Gloamvale.Engine.Physics.Solving;
using Jitter2;
using Jitter2.Dynamics;

namespace Gloamvale.Engine.Physics;

/// <summary>All bodies and colliders of a runtime: steps them and answers queries about them.</summary>
public sealed partial class PhysicsWorld : IDisposable
{
    private readonly World _solver = new();
    private readonly PairList _pairs;
    private readonly ContactFinder _finder;
    private readonly List<Body> _bodies = [];
    private readonly List<Body> _staleBodies = [];
    private readonly List<Collider> _staleColliders = [];
    private readonly List<Collider> _moved = new(64);
    private int _colliderIds;

    internal PhysicsWorld(Log log)
    {
        _pairs = new PairList(log);
        _finder = new ContactFinder(_solver, Layers, _pairs);
        _solver.DynamicTree.Filter = static (_, _) => false;
        _solver.ReserveContacts(256);
        Layers.Changed += () => _bodies.ForEach(body => body.PlaceSolver());
    }

    public LayerTable Layers { get; } = new();

    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>While off, nothing moves and nothing is reported, but queries go on.</summary>
    public bool IsSimulating { get; set; } = true;

    internal bool IsReporting { get; private set; }

    public void Dispose() => _solver.Dispose();

    /// <summary>Shows every body between its last two steps: 0 is the earlier one, 1 the later.</summary>
    internal void Show(float betweenSteps)
    {
        foreach (var body in _bodies)
            body.Show(IsSimulating ? betweenSteps : 1);
    }

    internal void Step(float step)
    {
        if (!IsSimulating)
            return;

        CatchUp();
        foreach (var body in _bodies)
            body.BeginStep(step);

        FindContacts(step);
        _solver.Step(step, multiThread: false);
        foreach (var body in _bodies)
            body.EndStep();

        IsReporting = true;
        _pairs.Report();
        IsReporting = false;
    }

    /// <summary>Hands the solver what code has changed. It is put off until needed, so many changes cost as much as one.</summary>
    internal void CatchUp()
    {
        foreach (var body in _staleBodies)
            body.FollowObject();
        _staleBodies.Clear();

        foreach (var collider in _staleColliders)
            collider.Refresh();
        _staleColliders.Clear();
    }

    internal void RefreshLater(Body body) => _staleBodies.Add(body);

    internal void RefreshLater(Collider collider) => _staleColliders.Add(collider);

    internal void NoteMoved(Collider collider)
    {
        if (collider.HasMoved)
            return;

        collider.HasMoved = true;
        _moved.Add(collider);
    }

    internal int NextColliderId() => ++_colliderIds;

    internal RigidBody Add(Body body)
    {
        _bodies.Add(body);
        return _solver.CreateRigidBody();
    }

    internal void Remove(Body body, RigidBody solverBody)
    {
        _bodies.Remove(body);
        _solver.Remove(solverBody);
    }

    internal RigidBody CreateFixedHolder(Vector3 position, Quaternion rotation)
    {
        var holder = _solver.CreateRigidBody();
        holder.MotionType = MotionType.Static;
        holder.ReserveContacts();
        holder.Place(position, rotation);

        // Otherwise the solver visits all that is new for half a second.
        holder.DeactivationTime = TimeSpan.Zero;
        return holder;
    }

    private void FindContacts(float step)
    {
        // The list may grow meanwhile.
        for (var index = 0; index < _moved.Count; index++)
        {
            if (_moved[index].IsInWorld)
                _finder.Search(_moved[index], step);
        }

        _pairs.Settle();
        foreach (var collider in _moved)
            collider.HasMoved = false;
        _moved.Clear();
    }
}
