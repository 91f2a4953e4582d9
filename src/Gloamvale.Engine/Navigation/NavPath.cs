namespace Gloamvale.Engine.Navigation;

public enum PathStatus
{
    /// <summary>There is no path: none was asked for, or its start or goal is far from any floor.</summary>
    None,

    /// <summary>It ends as near to the goal as one can get.</summary>
    Partial,

    Complete,
}

/// <summary>A point of a path. With a link, the way from here to the next corner is that link's.</summary>
public readonly record struct PathCorner(NavPoint Point, NavLink? Link = null)
{
    public Vector3 Position => Point.Position;
}

/// <summary>A buffer for paths; one that is used again allocates nothing.</summary>
public sealed class NavPath
{
    public PathStatus Status { get; internal set; }

    /// <summary>From the start to the end, both included.</summary>
    public ReadOnlyList<PathCorner> Corners => new(Buffer);

    public float Length => LengthFrom(0);

    internal List<PathCorner> Buffer { get; } = new(32);

    public void Clear()
    {
        Status = PathStatus.None;
        Buffer.Clear();
    }

    internal float LengthFrom(int corner)
    {
        var length = 0f;
        for (var i = corner + 1; i < Buffer.Count; i++)
            length += Vector3.Distance(Buffer[i - 1].Position, Buffer[i].Position);
        return length;
    }
}
