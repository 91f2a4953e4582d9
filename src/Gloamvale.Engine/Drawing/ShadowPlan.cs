using System.Runtime.InteropServices;
using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Engine.Drawing;

/// <summary>
/// Decides what is drawn into the sun's one shadow picture. Still things go in once, and a copy of that is kept. Everything else
/// is stamped on top, and only when it changes is its old place restored from the copy: a door at rest costs nothing.
/// </summary>
internal sealed class ShadowPlan(DrawingWorld world)
{
    // No power of two, as other sides are: software drawing has other code for those, and would compile every lit shader again.
    private const int LargestFineSide = 4095;
    private const int LargestPlainSide = 2047;
    private const float FinestTexel = 0.02f;

    // Shadows are soft and have only an outline, so their casters may be coarser than the visible meshes.
    private const float Coarser = 2;

    // The picture covers the still things, what moves about beside and on them, and the middle of a scene that has none.
    private const float Margin = 3;
    private static readonly Bounds LeastArea = new(new Vector3(-15, 0, -15), new Vector3(15, 4, 15));

    private List<Stamp> _stamps = [];
    private List<Stamp> _lastStamps = [];
    private (int Version, Vector3 ToSun)? _still;

    public Matrix4x4 WorldToShadow { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>In metres.</summary>
    public float Texel { get; private set; }

    public DrawList List { get; } = new(view: null);

    /// <summary>The places to restore before the moving things are drawn.</summary>
    public List<ViewRect> Stale { get; } = [];

    public void Forget() => _still = null;

    /// <summary>Fills <see cref="List"/> with the still things, unless the picture of them still holds.</summary>
    public bool GatherStill()
    {
        var now = (world.StillVersion, world.Atmosphere.ToSun);
        if (_still == now)
            return false;
        _still = now;
        _stamps.Clear();

        var worldToSun = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotations.Looking(-now.ToSun)));
        var covered = LeastArea.Transformed(worldToSun);
        List.Begin(default, world.Drawables.Length);
        foreach (var drawable in world.Drawables)
        {
            if (drawable is not { IsStill: true, CastsShadow: true })
                continue;
            drawable.Draw(List);
            covered = covered.Including(drawable.LastBounds.Grown(Margin).Transformed(worldToSun));
        }
        List.End();
        Cover(covered, worldToSun);
        return true;
    }

    /// <summary>Fills <see cref="Stale"/>, and <see cref="List"/> with what must be stamped anew.</summary>
    public void GatherMoving(Camera camera)
    {
        (_lastStamps, _stamps) = (_stamps, _lastStamps);
        _stamps.Clear();
        _stamps.EnsureCapacity(world.Drawables.Length);
        Stale.Clear();
        Stale.EnsureCapacity(world.Drawables.Length);

        var (eye, frustum) = (camera.Object.Position, new Frustum(camera.WorldToClip, ViewRect.Whole));
        world.Rooms.LookFrom(eye, camera.WorldToClip);
        var grain = Grain.Of(camera);
        grain = grain with { Least = Coarser * Texel, ForEachMetre = Coarser * grain.ForEachMetre };
        var fall = world.Atmosphere.ShadowFall;
        foreach (ref readonly var candidate in world.Candidates)
        {
            if (!candidate.HasMovingShadow || !camera.Layers.Contains(candidate.Layer))
                continue;
            var (drawable, bounds) = (candidate.Thing, candidate.Bounds);
            if (Vector3.Distance(bounds.ClosestPoint(eye), eye) > MathF.Min(world.Atmosphere.ShadowDistance, candidate.Reach))
                continue;
            var last = drawable.StampIndex < _lastStamps.Count ? _lastStamps[drawable.StampIndex] : default;
            var step = drawable.StepIn(grain);
            var isKept = last.Owner == drawable && last.Version == drawable.ShapeVersion && last.Step <= step;
            if (!isKept && !MayFallIntoView(drawable, fall, frustum))
                continue;
            if (isKept)
                _lastStamps[drawable.StampIndex] = default;
            drawable.StampIndex = _stamps.Count;
            _stamps.Add(isKept ? last with { IsNew = false } : new(drawable, drawable.ShapeVersion, step, RectOf(bounds), IsNew: true));
        }

        foreach (var gone in _lastStamps)
        {
            if (gone.Owner is not null)
                Stale.Add(gone.Rect);
        }
        List.Begin(default, world.Drawables.Length, grain);
        foreach (ref var stamp in CollectionsMarshal.AsSpan(_stamps))
        {
            if (!stamp.IsNew && !IsStale(stamp.Rect))
                continue;
            stamp.Owner.Draw(List);
            stamp = stamp with { Step = Math.Max(stamp.Step, stamp.Owner.StepIn(grain)) };
        }
        List.End();
    }

    /// <summary>The space that a thing and its shadow take up, from up to a floor above the ground.</summary>
    public static Bounds WithShadow(in Bounds bounds, Vector3 fall)
    {
        var reach = fall * (bounds.Size.Y + 4);
        return bounds.Including(new Bounds(bounds.Min + reach, bounds.Max + reach));
    }

    /// <summary>A shadow that begins indoors stays in its room.</summary>
    private static bool MayFallIntoView(Drawable caster, Vector3 fall, in Frustum frustum)
    {
        var shaded = WithShadow(caster.LastBounds, fall);
        return caster.Place.IsIndoors ? caster.Place.Shows(shaded) : frustum.Touches(shaded);
    }

    private bool IsStale(ViewRect rect)
    {
        foreach (var stale in Stale)
        {
            if (!stale.Within(rect).IsEmpty)
                return true;
        }
        return false;
    }

    private ViewRect RectOf(in Bounds bounds)
    {
        var seen = bounds.Grown(2 * Texel).Transformed(WorldToShadow);
        return new ViewRect(seen.Min.AsVector2(), seen.Max.AsVector2());
    }

    private void Cover(Bounds seen, in Matrix4x4 worldToSun)
    {
        Texel = MathF.Max(FinestTexel, MathF.Max(seen.Size.X, seen.Size.Y) / (world.Quality.IsFine ? LargestFineSide : LargestPlainSide));
        (Width, Height) = ((int)(seen.Size.X / Texel), (int)(seen.Size.Y / Texel));
        WorldToShadow = worldToSun * Matrix4x4.CreateTranslation(-seen.Center) * Matrix4x4.CreateScale(new Vector3(2) / seen.Size);
    }

    private readonly record struct Stamp(Drawable Owner, int Version, int Step, ViewRect Rect, bool IsNew);
}
