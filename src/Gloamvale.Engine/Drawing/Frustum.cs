namespace Gloamvale.Engine.Drawing;

/// <summary>The space that shows in a part of a camera's picture.</summary>
internal readonly struct Frustum
{
    // One plane in each row, so that a box meets four planes at once: the sides, then near and far.
    private readonly Matrix4x4 _sides;
    private readonly Matrix4x4 _ends;

    public Frustum(in Matrix4x4 worldToClip, ViewRect rect)
    {
        var clip = Matrix4x4.Transpose(worldToClip);
        _sides = Matrix4x4.Transpose(Matrix4x4.Create(
            clip.X - rect.Min.X * clip.W, rect.Max.X * clip.W - clip.X, clip.Y - rect.Min.Y * clip.W, rect.Max.Y * clip.W - clip.Y));
        _ends = Matrix4x4.Transpose(Matrix4x4.Create(clip.W + clip.Z, clip.W - clip.Z, Vector4.Zero, Vector4.Zero));
    }

    public bool Touches(in Bounds box) => Reaches(_sides, box) && Reaches(_ends, box);

    private static bool Reaches(in Matrix4x4 planes, in Bounds box)
    {
        var furthest = planes.W
            + Vector4.MaxNative(planes.X * box.Min.X, planes.X * box.Max.X)
            + Vector4.MaxNative(planes.Y * box.Min.Y, planes.Y * box.Max.Y)
            + Vector4.MaxNative(planes.Z * box.Min.Z, planes.Z * box.Max.Z);
        return Vector4.GreaterThanOrEqualAll(furthest, Vector4.Zero);
    }
}
