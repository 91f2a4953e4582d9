namespace Gloamvale.Engine.Drawing.Rooms;

/// <summary>A space that is drawn only while the camera is in it or sees it through open portals.</summary>
public sealed class Room(string name)
{
    private const int MostWindows = 8;

    // Where it shows in the picture of the camera that was last looked through.
    private readonly (ViewRect Rect, Frustum Frustum)[] _windows = new (ViewRect, Frustum)[MostWindows];
    private int _windowCount;

    public string Name => name;

    public List<Portal> Portals { get; } = [];

    internal bool IsSeen => _windowCount > 0;

    public override string ToString() => name;

    internal void Hide() => _windowCount = 0;

    /// <summary>False if that part of the picture showed the room already.</summary>
    internal bool Reveal(ref ViewRect rect, in Matrix4x4 worldToClip)
    {
        foreach (ref var window in _windows.AsSpan(0, _windowCount))
        {
            if (window.Rect.Including(rect) == window.Rect)
                return false;
        }
        // Past so many, the last one grows, and that shows too much rather than too little.
        if (_windowCount == MostWindows)
            rect = rect.Including(_windows[--_windowCount].Rect);
        _windows[_windowCount++] = (rect, new Frustum(worldToClip, rect));
        return true;
    }

    internal bool Shows(in Bounds box)
    {
        foreach (ref var window in _windows.AsSpan(0, _windowCount))
        {
            if (window.Frustum.Touches(box))
                return true;
        }
        return false;
    }
}

/// <summary>The room in which a thing stands, and the portal in which it sticks, as a door does.</summary>
internal readonly record struct Place(Room Room, Portal? Portal, bool IsIndoors)
{
    /// <summary>Counts in place of where it stands.</summary>
    public Room[]? SeenFrom { get; init; }

    /// <summary>Whether a box there shows in the picture of the camera that was last looked through.</summary>
    public bool Shows(in Bounds box)
    {
        if (SeenFrom is null)
            return Room.Shows(box) || (Portal is not null && (Portal.A.Shows(box) || Portal.B.Shows(box)));
        foreach (var room in SeenFrom)
        {
            if (room.Shows(box))
                return true;
        }
        return false;
    }
}
