namespace Gloamvale.Engine.Drawing.Rooms;

/// <summary>A space that is drawn only while the camera is in it or sees it through open portals.</summary>
public sealed class Room(string name)
{
    public string Name => name;

    public List<Portal> Portals { get; } = [];

    /// <summary>Where it shows in the picture of the camera that was last looked through.</summary>
    internal ViewRect Window { get; set; }

    internal Frustum Frustum;

    internal bool Shows(in Bounds box) => !Window.IsEmpty && Frustum.Touches(box);

    public override string ToString() => name;
}

/// <summary>The room in which a thing stands, and the portal in which it sticks, as a door does.</summary>
internal readonly record struct Place(Room Room, Portal? Portal, bool IsIndoors);
