namespace Gloamvale.Engine.Drawing;

/// <summary>The size in metres of what a picture is too coarse to show. It grows with the distance from the eye.</summary>
internal readonly record struct Grain(Vector3 Eye, float Least, float ForEachMetre)
{
    private const float Pixels = 2;

    public static Grain Of(Camera camera)
    {
        var size = Pixels * 2 * camera.HalfSize.Y / camera.PixelSize.Y;
        return camera.FlatHeight is null ? new Grain(camera.Object.Position, 0, size) : new Grain(default, size, 0);
    }

    public float At(in Bounds place) => MathF.Max(Least, ForEachMetre * Vector3.Distance(Eye, place.ClosestPoint(Eye)));
}
