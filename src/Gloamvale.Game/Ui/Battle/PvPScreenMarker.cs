using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Shows where something is. It sticks to the edge of the screen when that is elsewhere.</summary>
public sealed class PvPScreenMarker : Element, ILateUpdate
{
    private const float EdgeMargin = 60;
    private const float Side = 44;

    private static readonly Vector3 TargetOffset = new(0, 0.8f, 0);

    private Image _icon = null!;

    public SceneObject? Target { get; set; }

    public Color Color
    {
        set => _icon.Color = value;
    }

    /// <param name="point">On the screen from its top left corner; Z is negative for what lies behind the camera.</param>
    public static Vector2 Place(Vector3 point, Vector2 screen, float margin)
    {
        var middle = screen / 2;
        var place = new Vector2(point.X, point.Y);
        if (point.Z < 0)
            place = screen - place;
        else if (place.X >= margin && place.X <= screen.X - margin && place.Y >= margin && place.Y <= screen.Y - margin)
            return place;

        var way = place - middle;
        if (way.LengthSquared() < 1e-4f)
            way = Vector2.UnitY;
        var room = middle - new Vector2(margin);
        return middle + way * MathF.Min(room.X / MathF.Max(MathF.Abs(way.X), 1e-4f), room.Y / MathF.Max(MathF.Abs(way.Y), 1e-4f));
    }

    public void LateUpdate()
    {
        var camera = Runtime.Drawing.MainCamera;
        _icon.Shown = Target is { IsDestroyed: false } && camera is not null;
        if (!_icon.Shown)
            return;

        var place = Place(camera!.WorldToScreen(Target!.Position + TargetOffset), camera.PixelSize, EdgeMargin);
        var spot = FromScreen(place) - new Vector2(Side / 2);
        _icon.At(Anchor.TopLeft, spot.X, spot.Y);
    }

    protected override void OnAttach() => _icon = this.Filling().AddIcon(Icons.Apple, Side).Hidden();
}
