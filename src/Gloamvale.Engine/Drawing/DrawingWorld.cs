using System.Runtime.InteropServices;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>All that there is to draw. It needs no graphics card; a <see cref="Renderer"/> makes the picture from it.</summary>
public sealed class DrawingWorld
{
    private readonly List<Drawable> _drawables = [];
    private readonly List<Candidate> _candidates = [];
    private int _roomsVersion;

    /// <summary>Sun, sky and fog. Each scene begins with plain daylight.</summary>
    public Atmosphere Atmosphere { get; set; } = new();

    public RoomMap Rooms { get; } = new();

    public DrawQuality Quality { get; set; } = DrawQuality.Fine;

    /// <summary>The world is drawn at this share of the window's size and stretched; the interface stays sharp.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>The window's size in pixels.</summary>
    public Vector2 ScreenSize { get; set; } = new(1280, 720);

    /// <summary>What the last frame cost, shadows and every camera included.</summary>
    public DrawCounts LastFrame { get; internal set; }

    /// <summary>Whether the last picture was one of the world.</summary>
    public bool IsSeen => ScreenCamera is not null && LastFrame.Triangles > 0;

    /// <summary>Frames are timed only while somebody wants to know.</summary>
    public bool WantsTiming { get; set; }

    /// <summary>
    /// Set it when many models and pictures have just been let go of within a scene, and their memory is given back with the next frame.
    /// That takes some tens of milliseconds.
    /// </summary>
    public bool WantsCleaning { get; set; }

    public FrameTiming? LastTiming { get; internal set; }

    /// <summary>
    /// While no camera is live, new things are readied for drawing, some in each frame. This says that the last frame left some over.
    /// </summary>
    internal bool IsPreparing { get; set; }

    /// <summary>
    /// The driver has kept all shaders from an earlier run. Then the first picture waits only for what it shows, and the rest is readied
    /// under it, a little in each frame.
    /// </summary>
    internal bool AreShadersKept { get; set; }

    /// <summary>
    /// Materials like those that will appear during play in this scene. Their shaders are readied with the scene's own, and so are
    /// those for a lamp that is lit and a camera's tint.
    /// </summary>
    public IReadOnlyList<Material> LooksToCome { get; set; } = [];

    /// <summary>The live camera that is marked as the main one, if any.</summary>
    public Camera? MainCamera => Topmost(static camera => camera.IsMain);

    /// <summary>The camera whose picture fills the screen: the one to hear from.</summary>
    public Camera? ScreenCamera => Topmost(static camera => camera.Target is null && camera.Background != Background.Keep);

    /// <summary>For many glows of one kind: light adds up in any order, so all that share this are one call. Never change it.</summary>
    public Material SharedShine
    {
        get
        {
            if (field is null)
                (field = Spots.Shine()).Order = Material.TransparentOrder + 2;
            return field;
        }
    }

    /// <summary>The unit square that all sprites and particles share.</summary>
    internal Mesh Quad { get; } = Shapes.Quad();

    internal List<Camera> Cameras { get; } = [];

    /// <summary>There is only the interface.</summary>
    internal bool IsEmpty => Cameras.Count == 0 && _drawables.Count == 0;

    internal List<Lamp> Lamps { get; } = [];

    /// <summary>While there are none, baked meshes are drawn without any lamp.</summary>
    internal int UnbakedLamps { get; set; }

    internal ReadOnlySpan<Drawable> Drawables => CollectionsMarshal.AsSpan(_drawables);

    /// <summary>For each drawable, what the choice of a picture's things goes by.</summary>
    internal ReadOnlySpan<Candidate> Candidates => CollectionsMarshal.AsSpan(_candidates);

    /// <summary>Rises when a thing comes.</summary>
    internal int Arrivals { get; private set; }

    /// <summary>Rises when a still thing comes, goes or moves after all.</summary>
    internal int StillVersion { get; set; }

    /// <summary>
    /// Whether a live camera has this place in its field, from at most so far away: what is only for the eye needs no work elsewhere.
    /// </summary>
    public bool IsInView(Vector3 center, float radius, float distance)
    {
        foreach (var camera in Cameras)
        {
            if (Vector3.DistanceSquared(camera.Object.Position, center) <= distance * distance
                && camera.Sees(Bounds.Around(center, new Vector3(2 * radius))))
                return true;
        }
        return false;
    }

    /// <summary>Whether a camera's picture may have a thing in it that takes up this space, or its shadow.</summary>
    internal bool MayShow(Drawable thing, in Bounds space)
    {
        var shaded = ShadowPlan.WithShadow(space, Atmosphere.ShadowFall);
        foreach (var camera in Cameras)
        {
            if (!camera.Layers.Contains(thing.Object.Layer)
                || !camera.IsNear(thing.Object.Layer, thing.Reach, space) || !camera.Sees(shaded))
                continue;
            if (!thing.Place.IsIndoors || thing.IgnoresRooms || !camera.HeedsRooms)
                return true;
            Rooms.LookFrom(camera.Object.Position, camera.WorldToClip);
            if (thing.Place.Shows(shaded))
                return true;
        }
        return false;
    }

    internal void ForgetScene()
    {
        Atmosphere = new Atmosphere();
        LooksToCome = [];
        Rooms.Clear();
    }

    internal void Add(Drawable drawable)
    {
        drawable.Slot = _drawables.Count;
        _drawables.Add(drawable);
        _candidates.Add(new Candidate { IsStale = true });
        Arrivals++;
    }

    internal void Remove(Drawable drawable)
    {
        var last = _drawables[^1];
        _drawables[drawable.Slot] = last;
        _candidates[drawable.Slot] = _candidates[^1];
        (last.Slot, drawable.Slot) = (drawable.Slot, -1);
        _drawables.RemoveAt(_drawables.Count - 1);
        _candidates.RemoveAt(_candidates.Count - 1);
    }

    internal void NoteChange(int slot) => CollectionsMarshal.AsSpan(_candidates)[slot].IsStale = true;

    /// <summary>Looks anew at all that may have changed since the last picture.</summary>
    internal void Refresh()
    {
        var hasNewRooms = _roomsVersion != Rooms.Version;
        _roomsVersion = Rooms.Version;
        for (var slot = 0; slot < _candidates.Count; slot++)
        {
            ref var candidate = ref CollectionsMarshal.AsSpan(_candidates)[slot];
            if (!candidate.IsStale && !hasNewRooms)
                continue;
            _drawables[slot].Refresh(Rooms);
            candidate = Candidate.Of(_drawables[slot]);
        }
    }

    private Camera? Topmost(Func<Camera, bool> matches)
    {
        Camera? best = null;
        foreach (var camera in Cameras)
        {
            if (matches(camera) && (best is null || camera.Order >= best.Order))
                best = camera;
        }
        return best;
    }
}

public readonly record struct DrawCounts(int Calls, int Triangles);

public readonly record struct FrameTiming(float CpuMs, float GpuMs);
