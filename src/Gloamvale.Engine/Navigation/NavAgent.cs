namespace Gloamvale.Engine.Navigation;

/// <summary>A link at whose near end an agent waits.</summary>
public readonly record struct LinkCrossing(NavLink Link, Vector3 From, Vector3 To);

/// <summary>
/// Walks its object over the mesh to a destination. Switched off it leaves the object alone; switched on, or moved by
/// somebody else, it steps onto the nearest floor. It never crosses a link by itself.
/// </summary>
public sealed class NavAgent : Component, IUpdate
{
    private const float Near = 0.01f;
    private const float Courtesy = 0.8f;
    private const float OtherStorey = 1;

    private NavPoint? _place;
    private Vector3 _standing;
    private int _corner;
    private NavMesh? _mesh;
    private int _pathVersion;
    private bool _isLost;
    private float _pace;

    public float Speed { get; set; } = 3.5f;

    public float Acceleration { get; set; } = 12;

    /// <summary>In degrees a second; 0 leaves the turning to others.</summary>
    public float TurnSpeed { get; set; } = 360;

    public float StoppingDistance { get; set; }

    public bool Brakes { get; set; } = true;

    /// <summary>Holds the agent without taking its path.</summary>
    public bool IsStopped { get; set; }

    public float Radius { get; set; } = 0.4f;

    /// <summary>An agent gives way to those of the same or a lower number.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>How far the object floats above the floor.</summary>
    public float Hover { get; set; }

    public AreaMask Areas { get; set; } = AreaMask.All;

    public Vector3? Destination { get; private set; }

    public NavPath Path { get; } = new();

    public Vector3 Velocity { get; private set; }

    /// <summary>Set while the agent waits for code to carry it over a link and call <see cref="CompleteLink"/>.</summary>
    public LinkCrossing? Crossing { get; private set; }

    public bool IsOnMesh => _place is not null;

    public string? Area => _place?.Area;

    public float RemainingDistance => _corner < Path.Corners.Count && _place is { } place
        ? Vector3.Distance(place.Position, Path.Corners[_corner].Position) + Path.LengthFrom(_corner)
        : 0;

    /// <summary>The corner of its path that it is heading for.</summary>
    public Vector3? NextCorner => _corner < Path.Corners.Count ? Path.Corners[_corner].Position : null;

    /// <summary>At the end of its path, which may be a partial one.</summary>
    public bool HasArrived => Crossing is null && RemainingDistance <= StoppingDistance + Near;

    private NavigationWorld World => Runtime.Navigation;

    private bool IsPathStale => _pathVersion != World.Version;

    private bool IsTimeToLookAgain => IsPathStale && World.IsTurnOf(this, Clock.Frame);

    /// <summary>The path is there when this returns; false when there is none. A link that is being crossed is finished first.</summary>
    public bool GoTo(Vector3 destination)
    {
        Destination = destination;
        if (Crossing is null)
            FindPath();
        return Path.Status != PathStatus.None;
    }

    public void ClearPath()
    {
        Destination = null;
        Path.Clear();
    }

    /// <summary>False when no floor is near; the object is put there all the same.</summary>
    public bool Warp(Vector3 position)
    {
        Object.Position = position + Vector3.UnitY * Hover;
        Crossing = null;
        FindPath();
        return IsOnMesh;
    }

    public void CompleteLink()
    {
        if (Crossing is { } crossing)
            Warp(crossing.To);
    }

    public void Update()
    {
        if (Crossing is not null || Clock.Delta == 0)
            return;
        if (_isLost || _mesh != World.Mesh || Vector3.DistanceSquared(Object.Position, _standing) > Near || IsTimeToLookAgain)
            FindPath();
        if (_place is not { } before)
            return;

        var place = Advance(before, WantedPace() * Clock.Delta);
        Stand(Crossing is null ? GiveWay(place, (place.Position - before.Position).Flat()) : place);
        Velocity = (_place.Value.Position - before.Position) / Clock.Delta;
        if (TurnSpeed > 0 && _pace > 0 && Velocity.Flat().Length() > Near)
            Object.Rotation = Rotations.Towards(Object.Rotation, Rotations.Looking(Velocity.Flat()), TurnSpeed * Clock.Delta);
    }

    protected override void OnEnable()
    {
        World.Agents.Add(this);
        FindPath();
    }

    protected override void OnDisable()
    {
        World.Agents.Remove(this);
        _place = null;
        Crossing = null;
        Velocity = default;
        _pace = 0;
        ClearPath();
    }

    private void FindPath()
    {
        _place = IsLive ? WayOut() ?? World.Nearest(Object.Position - Vector3.UnitY * Hover, NavigationWorld.Reach) : null;
        _mesh = World.Mesh;
        _pathVersion = World.Version;
        _isLost = false;
        _corner = 1;
        _standing = Object.Position;
        Path.Clear();
        if (_place is not { } place)
            return;

        Stand(place);
        if (Destination is { } destination)
            World.FindPath(place.Position, destination, Path, Areas);
    }

    // For one on whom an obstacle has come down.
    private NavPoint? WayOut() =>
        _place is { } place && _mesh == World.Mesh && Object.Position == _standing && !_mesh!.IsOpen(place.Cell, AreaMask.All)
            ? _mesh.WayOut(place)
            : null;

    private void Stand(NavPoint place)
    {
        _place = place;
        Object.Position = _standing = place.Position + Vector3.UnitY * Hover;
    }

    private float WantedPace()
    {
        var left = RemainingDistance - StoppingDistance;
        var wanted = Brakes ? Math.Min(Speed, MathF.Sqrt(2 * Acceleration * Math.Max(left, 0))) : Speed;
        _pace = IsStopped || left <= 0 ? 0 : Math.Min(wanted, _pace + Acceleration * Clock.Delta);
        return Math.Min(_pace, Math.Max(left, 0) / Clock.Delta);
    }

    private NavPoint Advance(NavPoint place, float distance)
    {
        while (_corner < Path.Corners.Count && !IsStopped)
        {
            if (Path.Corners[_corner - 1] is { Link: { } link } from)
            {
                // The link, or the floor behind it, may be what has changed.
                if (!IsPathStale)
                    Crossing = new LinkCrossing(link, from.Position, Path.Corners[_corner].Position);
                break;
            }

            var corner = Path.Corners[_corner].Point;
            var way = (corner.Position - place.Position).Flat();
            if (way.Length() > distance + Near)
            {
                var reached = Slide(place, way.Normalized() * distance);

                // Pushed off its line, an agent may have a wall between itself and its corner.
                _isLost = distance > Near && Vector3.Distance(reached.Position, place.Position) < distance / 10;
                return reached;
            }

            if (IsPathStale && World.Mesh!.Walk(place, corner.Position, Areas, slides: false) != corner.Cell)
                break;

            (place, distance) = (corner, Math.Max(distance - way.Length(), 0));
            _corner++;
        }

        return place;
    }

    private NavPoint GiveWay(NavPoint place, Vector3 step)
    {
        var push = Vector3.Zero;
        foreach (var other in World.Agents)
        {
            if (other == this || other.Priority > Priority || other._place is not { } theirs)
                continue;
            if (MathF.Abs(theirs.Position.Y - place.Position.Y) > OtherStorey)
                continue;

            var apart = (place.Position - theirs.Position).Flat();
            var (away, gap) = (apart == Vector3.Zero ? Object.Right : apart.Normalized(), apart.Length() - Radius - other.Radius);
            if (gap < 0)
                push -= away * gap;

            // Walking at somebody, or being walked at, it steps aside before they touch.
            var closing = step - other.Velocity.Flat() * Clock.Delta;
            if (gap < Courtesy && Vector3.Dot(closing, away) < 0 && (!HasArrived || other.Priority < Priority))
            {
                var right = Vector3.Cross(Vector3.UnitY, closing);
                push += right * (Vector3.Dot(right.Normalized(), away) < -0.01f ? -1 : 1) * (1 - Math.Max(gap, 0) / Courtesy);
            }
        }

        return push == Vector3.Zero ? place : Slide(place, push);
    }

    private NavPoint Slide(NavPoint from, Vector3 offset) =>
        World.Mesh!.PointOn(World.Mesh.Walk(from, from.Position + offset, Areas, slides: true), from.Position + offset);
}
