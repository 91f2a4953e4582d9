using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>Decides what a camera sees: by layer, distance, field of view and rooms.</summary>
internal sealed class CameraView(DrawingWorld world)
{
    public DrawList List { get; } = new();

    /// <summary>False deep indoors, where no window shows it.</summary>
    public bool SeesSky { get; private set; }

    /// <summary>The drawables must have been refreshed.</summary>
    public void Gather(Camera camera)
    {
        var (worldToClip, eye, layers) = (camera.WorldToClip, camera.Object.Position, camera.Layers);
        var frustum = new Frustum(worldToClip, ViewRect.Whole);
        var usesRooms = camera is { Atmosphere: null, FlatHeight: null, Background: not Background.Keep };
        if (usesRooms)
            world.Rooms.LookFrom(eye, worldToClip);
        SeesSky = camera.Background == Background.Sky && !(usesRooms && world.Rooms.Outside.Window.IsEmpty);

        List.Begin(Viewpoint.Of(camera), world.Drawables.Length);
        foreach (var drawable in world.Drawables)
        {
            var layer = drawable.Object.Layer;
            if (!layers.Contains(layer))
                continue;
            ref readonly var bounds = ref drawable.LastBounds;
            if (!(usesRooms && !drawable.IgnoresRooms ? RoomMap.Shows(drawable) : frustum.Touches(bounds)))
                continue;
            var furthest = camera.LayerDistances[layer] is > 0 and var limit ? MathF.Min(limit, drawable.Reach) : drawable.Reach;
            if (Vector3.DistanceSquared(bounds.ClosestPoint(eye), eye) <= furthest * furthest)
                drawable.Draw(List);
        }
        List.End();
    }
}
