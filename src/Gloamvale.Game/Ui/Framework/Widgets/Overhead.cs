using Gloamvale.Game.Ui.Framework.Hud;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Keeps what floats above somebody in the picture when the player stands right before him.</summary>
public static class Overhead
{
    private const float Near = 4;

    /// <summary>Any lower, it would hang in his face.</summary>
    private const float LongestWay = 0.6f;

    /// <summary>From near on it keeps its size on the screen.</summary>
    public static float ScaleAt(float distance) => MathF.Min(1, distance / Near);

    /// <summary>Beside the HUD's map or under it, if it would be hidden there. Whoever is himself behind the map keeps it there.</summary>
    /// <param name="size">Of what floats there, in metres.</param>
    public static Vector3 ClearOfMap(Vector3 place, Vector2 size, Camera camera)
    {
        var spot = camera.WorldToScreen(place);
        if (spot.Z <= 0)
            return place;

        var scale = camera.PixelSize.Y / HudLayout.Canvas.ReferenceResolution.Y;
        var metres = 2 * spot.Z * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) / camera.PixelSize.Y;
        var excess = HudLayout.Map.End * scale + (size / metres / 2) - new Vector2(spot.X, spot.Y);
        if (excess.X <= 0 || excess.Y <= 0 || spot.X < HudLayout.Map.Center.X * scale)
            return place;

        return excess.X < excess.Y ? place + camera.Object.Right * excess.X * metres : place - camera.Object.Up * excess.Y * metres;
    }

    /// <param name="slope">How far above the middle of the picture it may be, for each metre before the eye.</param>
    public static Vector3 Lowered(Vector3 place, SceneObject eye, float slope)
    {
        var toPlace = place - eye.Position;
        var excess = Vector3.Dot(toPlace, eye.Up) - (slope * Vector3.Dot(toPlace, eye.Forward));
        var way = MathF.Max(0, excess / (eye.Up.Y - (slope * eye.Forward.Y)));
        return way > LongestWay ? place : place - (Vector3.UnitY * way);
    }
}
