namespace Gloamvale.Engine.Interface;

/// <summary>
/// A canvas that stands in the world, centred on its object and read by somebody who looks along its forward.
/// One unit is a metre before the object's scale. Its reference size is fixed when it is added.
/// </summary>
public sealed class WorldCanvas : Canvas
{
    /// <summary>Pixels to a unit of the picture that it is painted on.</summary>
    public float Sharpness { get; init; } = 0.67f;

    /// <summary>For a canvas that a camera of its own draws over the world, such as one held in the hand: no collider hides it.</summary>
    public Camera? Camera { get; set; }

    internal Picture Picture { get; private set; } = null!;

    internal override Vector2 PixelSize => new(Picture.Width, Picture.Height);

    private Camera? Viewer => Camera.OrNull() ?? Runtime.Drawing.MainCamera;

    public override Vector2 FromScreen(Vector2 pixel) => Meet(pixel, out var point, out _) ? point : new Vector2(-1);

    /// <summary>Where the ray through a pixel meets the canvas' plane from the front, in units from its top left corner.</summary>
    internal bool Meet(Vector2 pixel, out Vector2 point, out float distance)
    {
        (point, distance) = (default, 0);
        if (Viewer?.ScreenRay(pixel) is not { } ray || Vector3.Dot(ray.Direction, Object.Forward) is not (> 0 and var facing))
            return false;

        distance = Vector3.Dot(Object.Position - ray.Origin, Object.Forward) / facing;
        point = ReferenceSize / 2 + Object.ToLocal(ray.At(distance)).AsVector2() * new Vector2(1, -1);
        return distance > 0;
    }

    /// <summary>The pixel of the screen at which a pixel of its picture is seen; null out of view or from behind.</summary>
    internal Vector2? ToScreen(Vector2 ownPixel)
    {
        var local = (ownPixel / Density - ReferenceSize / 2) * new Vector2(1, -1);
        var seen = Viewer?.WorldToScreen(Object.ToWorld(new Vector3(local, 0))) ?? default;
        var pixel = seen.AsVector2();
        return seen.Z > 0 && new Rect(default, Runtime.Interface.ScreenSize).Contains(pixel) && Meet(pixel, out _, out _) ? pixel : null;
    }

    protected override void OnAttach()
    {
        Picture = Picture.ForCamera((int)(ReferenceSize.X * Sharpness), (int)(ReferenceSize.Y * Sharpness));
        Object.Add(new MeshRenderer(
            Shapes.Quad(ReferenceSize.X, ReferenceSize.Y), new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Picture }));
    }
}
