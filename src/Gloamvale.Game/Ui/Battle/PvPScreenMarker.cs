using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// Shows where something is, and what. When that is elsewhere it sticks to the edge of the screen, with an arrow that way. It covers nothing of the HUD.
/// </summary>
public sealed class PvPScreenMarker : Element, ILateUpdate
{
    private const float EdgeMargin = 60;
    private const float Side = 60;
    private const float SignSide = 40;
    private const float Step = 8;
    private const float NameSize = 26;
    private const float NameGap = 8;
    private const float ArrowSide = 36;

    /// <summary>From the middle of the disc: less than the edge of the screen is.</summary>
    private const float ArrowDistance = 41;

    /// <summary>Around the middle, where the player aims: no mark lies within it.</summary>
    private static readonly Vector2 SightRadius = new(250, 150);

    private const float NearDistance = 7;
    private const float FadeSeconds = 0.2f;

    private static readonly Artwork Disc = Icons.Painted(("M12 1.5A10.5 10.5 0 1 1 11.9 1.5Z", SkinColors.Cream));

    /// <summary>To the right.</summary>
    private static readonly Artwork ArrowHead = Icons.Painted(("M4 2 21.5 12 4 22Z", SkinColors.Amber));

    private static readonly Vector3 TargetOffset = new(0, 0.8f, 0);

    private Image _disc = null!;
    private Image _sign = null!;
    private Image _arrow = null!;
    private Label _name = null!;
    private SceneObject? _target;
    private Rect _box;
    private float _presence = 1;

    /// <summary>Where they meet, this one's name gives way, and at the edge of the screen all of it.</summary>
    public PvPScreenMarker? First { get; set; }

    /// <param name="point">On the screen from its top left corner; Z is negative for what lies behind the camera.</param>
    public static Vector2 Place(Vector3 point, Vector2 screen, float margin)
    {
        var middle = screen / 2;
        var place = new Vector2(point.X, point.Y);

        // Whoever is higher up behind the player would seem to be straight ahead.
        if (point.Z < 0)
            place = new Vector2(screen.X - place.X, middle.Y + MathF.Abs(place.Y - middle.Y));
        else if (place.X >= margin && place.X <= screen.X - margin && place.Y >= margin && place.Y <= screen.Y - margin)
            return place;

        var way = place - middle;
        if (way.LengthSquared() < 1e-4f)
            way = Vector2.UnitY;
        var room = middle - new Vector2(margin);
        return middle + way * MathF.Min(room.X / MathF.Max(MathF.Abs(way.X), 1e-4f), room.Y / MathF.Max(MathF.Abs(way.Y), 1e-4f));
    }

    public void PointTo(SceneObject? target, Artwork sign, Color color, string name)
    {
        (_target, _sign.Artwork, _sign.Color) = (target, sign, color);
        if (_name.Text != name)
            _name.Text = name;
    }

    public void PointNowhere() => _target = null;

    public void LateUpdate()
    {
        var camera = Runtime.Drawing.MainCamera;
        _box = default;
        _disc.Shown = _target is { IsDestroyed: false } && camera is not null && Size.Y > 0;
        if (!_disc.Shown)
            return;

        // What grows with the distance, as a name does, stays below it.
        var point = camera!.WorldToScreen(_target!.Position + TargetOffset * _target.Scale.Y);
        var place = Place(point, camera.PixelSize, EdgeMargin * ScreenRect.Size.Y / Size.Y);
        _arrow.Shown = point.Z < 0 || place != new Vector2(point.X, point.Y);
        var free = ClearOfOthers(AboveSight(place, camera.PixelSize / 2), camera.PixelSize / 2);
        var spot = FromScreen(free) - new Vector2(Side / 2);
        _disc.At(Anchor.TopLeft, spot.X, spot.Y);

        // What stands right before him needs no mark that lies elsewhere, such as on a thief's belly.
        var isBefore = point.Z is > 0 and < NearDistance && point.X > 0 && point.X < camera.PixelSize.X;
        var isNeedless = isBefore && free != new Vector2(point.X, point.Y);
        _presence = Maths.MoveTowards(_presence, isNeedless ? 0 : 1, Clock.UnscaledDelta / FadeSeconds);
        _disc.Opacity = _presence;
        if (_arrow.Shown)
            PointArrow(place - camera.PixelSize / 2);
        ShowName(spot);
    }

    protected override void OnAttach()
    {
        _disc = this.Filling().AddIcon(Disc, Side).Hidden();
        _sign = _disc.AddIcon(Icons.Apple, SignSide).At(Anchor.Center);
        _arrow = _disc.AddIcon(ArrowHead, ArrowSide).Named("Arrow");
        _name = _disc.AddStyled("Name", null, SkinText.Outlined, NameSize, SkinColors.Cream).With(name => name.Wraps = false);
    }

    private void PointArrow(Vector2 way)
    {
        var place = Vector2.Normalize(way) * ArrowDistance;
        _arrow.At(Anchor.Center, place.X, place.Y).Turned(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }

    /// <summary>Above the disc, if no arrow is there, and never cut by the edge of the screen.</summary>
    private void ShowName(Vector2 spot)
    {
        var size = _name.Size;
        var left = Math.Clamp(spot.X + (Side - size.X) / 2, NameGap, Math.Max(NameGap, Size.X - size.X - NameGap));
        var isArrowAbove = _arrow.Shown && _arrow.Position.Y < -ArrowDistance / 2;
        _name.At(Anchor.TopLeft, left - spot.X, isArrowAbove ? Side : -size.Y);
        _box = new Rect(Math.Min(left, spot.X), spot.Y - size.Y, Math.Max(size.X, Side), Side + size.Y);
        _name.Opacity = First is null || First._box.Intersect(_box).IsEmpty ? 1 : 0;
    }

    /// <summary>It rides over the middle as over an arch, so that it never jumps while the player turns.</summary>
    private Vector2 AboveSight(Vector2 place, Vector2 middle)
    {
        var radius = SightRadius * (ScreenRect.Size.Y / Size.Y);
        var way = (place - middle) / radius;
        return way.LengthSquared() < 1 ? place with { Y = middle.Y - radius.Y * MathF.Sqrt(1 - way.X * way.X) } : place;
    }

    /// <summary>
    /// The nearest place, above, below or towards the middle, where it lies over nobody, and over nothing that one reads or presses, names
    /// included. Below a window it stays where it is.
    /// </summary>
    private Vector2 ClearOfOthers(Vector2 place, Vector2 middle)
    {
        ReadOnlySpan<Vector2> ways = [Vector2.Normalize(middle - place), -Vector2.UnitY, Vector2.UnitY];
        var pixel = ScreenRect.Size.Y / Size.Y;

        // Its name stands above it or below.
        var half = new Vector2(Math.Max(Side, _name.Size.X), Side + 2 * _name.Size.Y) * pixel / 2;
        var screen = new Rect(default, middle * 2).Inset(new Insets(EdgeMargin * pixel, EdgeMargin * pixel));
        for (var gone = 0f; gone < middle.Y; gone += Step)
        {
            foreach (var way in ways)
            {
                var next = place + way * gone;
                if ((gone == 0 || (screen.Contains(next) && AboveSight(next, middle) == next)) && !Covers(new Rect(next - half, half * 2)))
                    return next;
            }
        }
        return place;

        bool Covers(Rect box)
        {
            foreach (var player in Runtime.Network.All<NetPlayerVisual>())
            {
                if (player.NameTag is { } tag && !(tag.Box.Intersect(box).IsEmpty && tag.FigureBox.Intersect(box).IsEmpty))
                    return true;
            }

            for (var first = _arrow.Shown ? First : null; first is not null; first = first.First)
            {
                if (first._disc.Shown && !first._disc.ScreenRect.Intersect(box).IsEmpty)
                    return true;
            }

            return Runtime.Interface.ElementIn(box) is not null;
        }
    }
}
