namespace Gloamvale.Engine.Navigation;

/// <summary>The mesh of the running scene, with its links and agents.</summary>
public sealed class NavigationWorld
{
    /// <summary>How far a path's start and goal may be from the floor.</summary>
    public const float Reach = 3;

    private readonly List<OrientedBox> _blocked = [];
    private PathSearch? _search;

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
            _search = value is null ? null : new PathSearch(value);
            MarkChanged();
        }
    }

    internal WalkList<NavLink> Links { get; } = new();

    internal WalkList<NavAgent> Agents { get; } = new();

    /// <summary>Rises whenever a way opens or closes, so that agents look for theirs again.</summary>
    internal int Version { get; private set; }

    public NavPoint? Nearest(Vector3 point, float within, AreaMask? areas = null) => Mesh?.Nearest(point, within, areas);

    public PathStatus FindPath(Vector3 from, Vector3 to, NavPath path, AreaMask? areas = null)
    {
        path.Clear();
        if (Nearest(from, Reach) is { } start && Nearest(to, Reach, areas) is { } goal)
            _search!.Find(start, goal, areas ?? AreaMask.All, Links, path);
        return path.Status;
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
