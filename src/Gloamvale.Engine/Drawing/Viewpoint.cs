namespace Gloamvale.Engine.Drawing;

/// <summary>Where a picture is seen from, for things that turn to the viewer or are sorted by distance.</summary>
/// <param name="Spread">Half the picture's height, one metre away.</param>
internal readonly record struct Viewpoint(Vector3 Eye, Vector3 Right, Vector3 Up, Vector3 Forward, float Spread)
{
    public static Viewpoint Of(Camera camera) =>
        new(camera.Object.Position, camera.Object.Right, camera.Object.Up, camera.Object.Forward, camera.HalfSize.Y);

    /// <summary>Puts the unit square at a point, facing the viewer.</summary>
    public Matrix4x4 Facing(Vector3 point, Vector2 size, float radians = 0)
    {
        var (sin, cos) = MathF.SinCos(radians);
        return Matrix4x4.Create(
            new Vector4((Right * cos + Up * sin) * size.X, 0),
            new Vector4((Up * cos - Right * sin) * size.Y, 0),
            new Vector4(Forward, 0),
            new Vector4(point, 1));
    }
}
