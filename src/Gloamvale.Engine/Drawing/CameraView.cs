using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>Decides what a camera sees: by layer, distance, field of view and rooms.</summary>
internal sealed class CameraView(DrawingWorld world)
{
    private Frustum _frustum;
    private Vector3 _eye;
    private bool _usesRooms;
    private Occluder? _occluder;

    public DrawList List => field ??= new DrawList(this);

    /// <summary>False deep indoors, where no window shows it.</summary>
    public bool SeesSky { get; private set; }

    /// <summary>The drawables must have been refreshed.</summary>
    public void Gather(Camera camera)
    {
        var (worldToClip, eye, layers) = (camera.WorldToClip, camera.Object.Position, camera.Layers);
        _eye = eye;
        _frustum = new Frustum(worldToClip, ViewRect.Whole);
        _usesRooms = camera.HeedsRooms;
        if (_usesRooms)
            world.Rooms.LookFrom(eye, worldToClip);
        _occluder = world.Rooms.Occluder is { } building && building.IsFarFrom(eye) ? building : null;
        SeesSky = camera.Background == Background.Sky && (!_usesRooms || world.Rooms.Outside.IsSeen);

        List.Begin(Viewpoint.Of(camera), world.Drawables.Length, Grain.Of(camera));
        foreach (ref readonly var candidate in world.Candidates)
        {
            var (layer, reach) = (candidate.Layer, candidate.Reach);
            if (layers.Contains(layer) && camera.IsNear(layer, reach, candidate.Bounds)
                && Shows(candidate.Place, candidate.IgnoresRooms, candidate.Bounds))
                candidate.Thing.Draw(List);
        }
        List.End();
    }

    /// <summary>Whether this part of a thing is in sight, and within the thing's reach.</summary>
    public bool ShowsNearby(Drawable drawable, in Bounds part) =>
        Vector3.DistanceSquared(part.ClosestPoint(_eye), _eye) <= drawable.Reach * drawable.Reach && Shows(drawable, part);

    /// <summary>Whether this part of a thing is in sight.</summary>
    public bool Shows(Drawable drawable, in Bounds part) => Shows(drawable.Place, drawable.IgnoresRooms, part);

    private bool Shows(in Place place, bool ignoresRooms, in Bounds part) =>
        _usesRooms && !ignoresRooms
            ? place.Shows(part) && _occluder?.Hides(part, _eye) != true
            : _frustum.Touches(part);
}
