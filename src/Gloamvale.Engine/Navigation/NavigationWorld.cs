namespace Gloamvale.Engine.Navigation;

/// <summary>The mesh of the running scene, with its links and agents.</summary>
public sealed class NavigationWorld
{
    /// <summary>How far a path's start and goal may be from the floor.</summary>
    public const float Reach = 3;

    private readonly List<OrientedBox> _blocked = [];
    private readonly Lock _choosing = new();
    private NavRegions? _regions;
    private PathSearch? _search;
    private int _surveyed;

    /// <summary>A scene sets it while it is built; a scene change clears it.</summary>
    public NavMesh? Mesh
    {
        get;
        set
        {
            foreach (var box in _blocked)
            {
                field?.Carve(box, covers: false);
                value?.Carve(box, covers: true);
            }

            field = value;
            _regions = value is null ? null : new NavRegions(value);
            _search = value is null ? null : new PathSearch(value, _regions!);
            MarkChanged();
        }
    }

    internal WalkList<NavLink> Links { get; } = new();

    internal WalkList<NavAgent> Agents { get; } = new();

    /// <summary>How many <see cref="SolidObstacle"/>s there have been, so that they can take turns.</summary>
    internal int Solids { get; set; }

    /// <summary>Rises whenever a way opens or closes, so that agents look for theirs again.</summary>
    internal int Version { get; private set; }

    /// <summary>Of the level's mesh that was made last, which also serves the next visit to that level.</summary>
    internal NavSource? LastSource { get; private set; }

    public NavPoint? Nearest(Vector3 point, float within, AreaMask? areas = null) => Mesh?.Nearest(point, within, areas);

    public PathStatus FindPath(Vector3 from, Vector3 to, NavPath path, AreaMask? areas = null)
    {
        path.Clear();
        if (Nearest(from, Reach) is not { } start || Nearest(to, Reach, areas) is not { } goal)
            return path.Status;

        if (_surveyed != Version)
            _regions!.Survey(Links);
        _surveyed = Version;
        var end = _regions!.NearestReachable(start, goal, areas ?? AreaMask.All);
        _search!.Find(start, end, areas ?? AreaMask.All, path.Buffer);
        return path.Status = end.Cell == goal.Cell ? PathStatus.Complete : PathStatus.Partial;
    }

    /// <summary>One that is like the last is not made again. Any thread may ask, also while it is being made.</summary>
    internal NavMesh MeshOf(NavSource source)
    {
        lock (_choosing)
            source = LastSource = LastSource?.IsSameAs(source) == true ? LastSource : source;
        return source.Mesh;
    }

    /// <summary>After a change the agents look for new paths one in each frame, and not all in the same.</summary>
    internal bool IsTurnOf(NavAgent agent, long frame)
    {
        var turn = frame % Agents.Count;
        foreach (var each in Agents)
        {
            if (turn-- == 0)
                return each == agent;
        }

        return false;
    }

    internal void Block(OrientedBox box)
    {
        _blocked.Add(box);
        Mesh?.Carve(box, covers: true);
        MarkChanged();
    }

    internal void Unblock(OrientedBox box)
    {
        _blocked.Remove(box);
        Mesh?.Carve(box, covers: false);
        MarkChanged();
    }

    internal void MarkChanged() => Version++;
}
