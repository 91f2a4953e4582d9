namespace Gloamvale.Engine.Drawing;

/// <summary>What a camera shows where nothing stands.</summary>
public enum Background
{
    Sky,
    Color,

    /// <summary>The picture of the cameras below: this one draws over it, as for things held in the hand.</summary>
    Keep,
}

/// <summary>Looks along its object's forward. Pixels count from the top left corner.</summary>
public sealed class Camera : Component
{
    private Frustum _field;
    private (int, Vector2, float, float?, float, float) _fieldFor;

    /// <summary>Degrees from the bottom of the picture to its top.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>If set, there is no perspective and the picture is so many metres high.</summary>
    public float? FlatHeight { get; set; }

    public float Near { get; set; } = 0.09f;
    public float Far { get; set; } = 400;
    public bool IsMain { get; set; }

    /// <summary>A higher order is drawn later, above the lower ones.</summary>
    public int Order { get; set; }

    public LayerMask Layers { get; set; } = LayerMask.All;

    /// <summary>For each layer, how far away its things are still drawn; 0 means as far as the camera sees.</summary>
    public float[] LayerDistances { get; } = new float[32];

    public Background Background { get; set; }
    public Color BackgroundColor { get; set; } = Color.Clear;

    /// <summary>A picture from <see cref="Picture.ForCamera"/> to draw into, in place of the screen.</summary>
    public Picture? Target { get; set; }

    /// <summary>A light of its own, as for a preview: such a camera knows neither shadows nor rooms.</summary>
    public Atmosphere? Atmosphere { get; set; }

    /// <summary>Laid over the whole picture, as strongly as its alpha says.</summary>
    public Color Tint { get; set; } = Color.Clear;

    /// <summary>The same, towards the edges only.</summary>
    public Color Vignette { get; set; } = Color.Clear;

    /// <summary>Makes the whole picture swim and double, 0 to 1. Only for the camera that fills the screen.</summary>
    public float Wobble { get; set; }

    public Vector2 PixelSize => Target is { } target ? new Vector2(target.Width, target.Height) : Runtime.Drawing.ScreenSize;

    public Matrix4x4 WorldToClip => Matrix4x4.CreateTranslation(-Object.Position) * EyeToClip;

    /// <summary>Previews, maps and what is held in the hand are seen through walls.</summary>
    internal bool HeedsRooms => this is { Atmosphere: null, FlatHeight: null, Background: not Background.Keep };

    /// <summary>For places told from the eye, which stay exact however far from the world's middle it all is.</summary>
    internal Matrix4x4 EyeToClip
    {
        get
        {
            var toView = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, Object.Forward, Object.Up);
            var viewToClip = Matrix4x4.CreateScale(1 / HalfSize.X, 1 / HalfSize.Y, 1);
            if (FlatHeight is null)
            {
                viewToClip.M33 = Far + Near;
                viewToClip.M43 = -2 * Far * Near;
                viewToClip.M34 = 1;
                viewToClip.M44 = 0;
            }
            else
                (viewToClip.M33, viewToClip.M43) = (2, -Far - Near);
            viewToClip.M33 /= Far - Near;
            viewToClip.M43 /= Far - Near;
            return toView * viewToClip;
        }
    }

    /// <summary>Half of what the picture spans, one metre before the camera.</summary>
    internal Vector2 HalfSize =>
        new Vector2(PixelSize.X / PixelSize.Y, 1) * (FlatHeight / 2 ?? MathF.Tan(float.DegreesToRadians(FieldOfView / 2)));

    public Ray ScreenRay(Vector2 pixel)
    {
        var aside = (pixel / PixelSize * 2 - Vector2.One) * HalfSize;
        var offset = Object.Right * aside.X - Object.Up * aside.Y;
        return FlatHeight is null
            ? new Ray(Object.Position, Vector3.Normalize(Object.Forward + offset))
            : new Ray(Object.Position + offset, Object.Forward);
    }

    /// <summary>The pixel, and as Z the metres before the camera: a point behind it has a negative Z.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var local = Vector3.Transform(point - Object.Position, Quaternion.Conjugate(Object.Rotation));
        var aside = new Vector2(local.X, -local.Y) / HalfSize / (FlatHeight is null && local.Z != 0 ? local.Z : 1);
        return new Vector3((aside + Vector2.One) / 2 * PixelSize, local.Z);
    }

    /// <summary>Whether the box lies in the camera's field, whatever may stand before it.</summary>
    public bool Sees(Bounds box)
    {
        var now = (Object.PoseVersion, PixelSize, FieldOfView, FlatHeight, Near, Far);
        if (_fieldFor != now)
            (_field, _fieldFor) = (new Frustum(WorldToClip, ViewRect.Whole), now);
        return _field.Touches(box);
    }

    /// <summary>Whether a thing of this layer and reach is still drawn at such a distance.</summary>
    internal bool IsNear(int layer, float reach, in Bounds space)
    {
        var furthest = LayerDistances[layer] is > 0 and var limit ? MathF.Min(limit, reach) : reach;
        return Vector3.DistanceSquared(space.ClosestPoint(Object.Position), Object.Position) <= furthest * furthest;
    }

    protected override void OnEnable() => Runtime.Drawing.Cameras.Add(this);

    protected override void OnDisable() => Runtime.Drawing.Cameras.Remove(this);
}
