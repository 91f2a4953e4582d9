using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>
/// What decides whether a picture shows a thing. Each picture asks this of all things, most of which it doesn't show, so it lies side by
/// side in memory.
/// </summary>
internal record struct Candidate(Drawable Thing, Bounds Bounds, Place Place,
    float Reach, int Layer, bool IgnoresRooms, bool HasMovingShadow)
{
    /// <summary>To be made anew before the next picture.</summary>
    public bool IsStale;

    public static Candidate Of(Drawable thing) =>
        new(thing, thing.LastBounds, thing.Place, thing.Reach, thing.Object.Layer,
            thing.IgnoresRooms, thing is { IsStill: false, CastsShadow: true })
        {
            IsStale = thing.IsRestless,
        };
}
