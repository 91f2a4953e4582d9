namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Keeps what floats above somebody in the picture when the player stands right before him.</summary>
public static class Overhead
{
    private const float Near = 4;

    /// <summary>Any lower, it would hang in his face.</summary>
    private const float LongestWay = 0.6f;

    /// <summary>From near on it keeps its size on the screen.</summary>
    public static float ScaleAt(float distance) => MathF.Min(1, distance / Near);

    /// <param name="slope">How far above the middle of the picture it may be, for each metre before the eye.</param>
    public static Vector3 Lowered(Vector3 place, SceneObject eye, float slope)
    {
        var toPlace = place - eye.Position;
        var excess = Vector3.Dot(toPlace, eye.Up) - (slope * Vector3.Dot(toPlace, eye.Forward));
        var way = MathF.Max(0, excess / (eye.Up.Y - (slope * eye.Forward.Y)));
        return way > LongestWay ? place : place - (Vector3.UnitY * way);
    }
}
