using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>
/// Shows where something is, and what. When that is elsewhere it sticks to the edge of the screen, with an arrow that way.
/// </summary>
public sealed class PvPScreenMarker : Element, ILateUpdate
{
    private const float EdgeMargin = 60;
    private const float Side = 60;
    private const float SignSide = 40;
    private const float NameSize = 26;
    private const float NameGap = 8;
    private const float ArrowSide = 36;

    /// <summary>From the middle of the disc: less than the edge of the screen is.</summary>
    private const float ArrowDistance = 41;

    private static readonly Artwork Disc = Icons.Painted(("M12 1.5A10.5 10.5 0 1 1 11.9 1.5Z", SkinColors.Cream));

    /// <summary>To the right.</summary>
    private static readonly Artwork ArrowHead = Icons.Painted(("M4 2 21.5 12 4 22Z", SkinColors.Amber));

    private static readonly Vector3 TargetOffset = new(0, 0.8f, 0);

    private Image _disc = null!;
    private Image _sign = null!;
    private Image _arrow = null!;
    private Label _name = null!;
    private SceneObject? _target;

    /// <param name="point">On the screen from its top left corner; Z is negative for what lies behind the camera.</param>
    public static Vector2 Place(Vector3 point, Vector2 screen, float margin)
    {
        var middle = screen / 2;
        var place = new Vector2(point.X, point.Y);

        // What lies behind the player always gets an arrow downwards: if it is higher up, it would seem to be straight ahead.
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
        _disc.Shown = _target is { IsDestroyed: false } && camera is not null && Size.Y > 0;
        if (!_disc.Shown)
            return;

        // The offset grows with the target, as a name does with the distance, so that the marker stays above it.
        var point = camera!.WorldToScreen(_target!.Position + TargetOffset * _target.Scale.Y);
        var place = Place(point, camera.PixelSize, EdgeMargin * ScreenRect.Size.Y / Size.Y);
        _arrow.Shown = point.Z < 0 || place != new Vector2(point.X, point.Y);
        var spot = FromScreen(place) - new Vector2(Side / 2);
        _disc.At(Anchor.TopLeft, spot.X, spot.Y);

        // At the edge the markers meet, and would cover each other's names.
        _name.Shown = !_arrow.Shown;
        if (_arrow.Shown)
            PointArrow(place - camera.PixelSize / 2);
        else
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

    /// <summary>Above the disc, and never cut by the edge of the screen.</summary>
    private void ShowName(Vector2 spot)
    {
        var size = _name.Size;
        var left = Math.Clamp(spot.X + (Side - size.X) / 2, NameGap, Math.Max(NameGap, Size.X - size.X - NameGap));
        _name.At(Anchor.TopLeft, left - spot.X, -size.Y);
    }
}
