using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing.Rooms;

/// <summary>The rooms of the scene and the portals between them. What lies in no room's box is <see cref="Outside"/>.</summary>
public sealed class RoomMap
{
    private const float DoorwayMargin = 0.3f;

    private readonly List<Room> _rooms;
    private readonly List<(Bounds Bounds, OrientedBox Box, Room Room)> _boxes = [];
    private readonly List<Portal> _portals = [];

    // Side by side in memory, since whatever moves is compared with all of them in every frame.
    private readonly List<Bounds> _portalBounds = [];

    private (Vector3 Eye, Matrix4x4 WorldToClip)? _view;

    public RoomMap() => _rooms = [Outside];

    public Room Outside { get; } = new("Outside");

    public IReadOnlyList<Portal> Portals => _portals;

    public Occluder? Occluder { get; set; }

    internal int Version { get; private set; }

    /// <summary>The room of this name, made if there is none yet.</summary>
    public Room this[string name]
    {
        get
        {
            if (_rooms.Find(room => room.Name == name) is { } known)
                return known;
            _rooms.Add(new Room(name));
            return _rooms[^1];
        }
    }

    /// <summary>A room may have several boxes. Where boxes overlap, the smaller one counts.</summary>
    public void AddBox(string room, OrientedBox box)
    {
        _boxes.Insert(_boxes.Count(other => Volume(other.Box) <= Volume(box)), (box.Bounds, box, this[room]));
        NoteChange();
    }

    /// <summary>Add the rooms' boxes first: they tell which side is which.</summary>
    public Portal AddPortal(string name, OrientedBox box, string a, string b, float reach = float.PositiveInfinity)
    {
        var portal = new Portal(this, name, box, this[a], this[b]) { Reach = reach, Through = Through(box, this[a], this[b]) };
        _portals.Add(portal);
        _portalBounds.Add(portal.Bounds);
        portal.A.Portals.Add(portal);
        portal.B.Portals.Add(portal);
        NoteChange();
        return portal;
    }

    public Portal? FindPortal(string name) => _portals.Find(portal => portal.Name == name);

    public Room RoomAt(Vector3 point)
    {
        foreach (ref readonly var part in CollectionsMarshal.AsSpan(_boxes))
        {
            if (part.Bounds.Contains(point) && part.Box.Contains(point))
                return part.Room;
        }
        return Outside;
    }

    /// <summary>Whether both points are indoors, and in the same room.</summary>
    public bool IsOneRoom(Vector3 a, Vector3 b) => RoomAt(a) is var room && room != Outside && room == RoomAt(b);

    public void Clear()
    {
        _rooms.RemoveRange(1, _rooms.Count - 1);
        _boxes.Clear();
        _portals.Clear();
        _portalBounds.Clear();
        Outside.Portals.Clear();
        Occluder = null;
        NoteChange();
    }

    internal Place PlaceOf(in Bounds bounds)
    {
        var room = RoomAt(bounds.Center);
        var portal = 0;
        foreach (ref readonly var opening in CollectionsMarshal.AsSpan(_portalBounds))
        {
            if (opening.Intersects(bounds))
                return new Place(room, _portals[portal], room != Outside);
            portal++;
        }
        return new Place(room, null, room != Outside);
    }

    /// <summary>Works out where each room shows in a camera's picture, unless that still holds.</summary>
    internal void LookFrom(Vector3 eye, in Matrix4x4 worldToClip)
    {
        if (_view == (eye, worldToClip))
            return;

        _view = (eye, worldToClip);
        foreach (var room in _rooms)
            room.Hide();
        Enter(RoomAt(eye), ViewRect.Whole, eye, worldToClip);
        foreach (var portal in _portals)
        {
            // In a doorway one is in both rooms.
            if (!portal.Box.Contains(eye, DoorwayMargin))
                continue;
            Enter(portal.A, ViewRect.Whole, eye, worldToClip);
            Enter(portal.B, ViewRect.Whole, eye, worldToClip);
        }
    }

    internal void ForgetView() => _view = null;

    private void NoteChange()
    {
        Version++;
        ForgetView();
    }

    // A window only shrinks along a chain of portals, so a chain that comes back to a room ends there.
    private static void Enter(Room room, ViewRect window, Vector3 eye, in Matrix4x4 worldToClip)
    {
        if (window.IsEmpty || !room.Reveal(ref window, worldToClip))
            return;
        foreach (var portal in room.Portals)
        {
            if (portal.LetsSee(room, eye))
                Enter(portal.A == room ? portal.B : portal.A, portal.RectIn(worldToClip).Within(window), eye, worldToClip);
        }
    }

    private static float Volume(OrientedBox box) => box.Size.X * box.Size.Y * box.Size.Z;

    private Vector3 Through(OrientedBox box, Room a, Room b)
    {
        var thinnest = Enumerable.Range(0, 3).MinBy(axis => box.Size[axis]);
        var across = Vector3.Transform(Vector3.Zero.WithElement(thinnest, 1), box.Rotation);
        var step = across * (box.Size[thinnest] / 2 + DoorwayMargin);
        var sides = (RoomAt(box.Center - step), RoomAt(box.Center + step));
        return sides == (a, b) ? across : sides == (b, a) ? -across : Vector3.Zero;
    }
}
