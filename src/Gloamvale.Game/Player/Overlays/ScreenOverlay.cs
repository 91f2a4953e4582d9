using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using SkiaSharp;

namespace Gloamvale.Game.Player.Overlays;

/// <summary>
/// A picture over the player's whole view, hands included. It hangs before the camera of its object and not in the interface,
/// which would be painted anew in every frame of a fade.
/// </summary>
public abstract class ScreenOverlay : Component
{
    protected const float FullRange = 0.6f;
    protected const int Width = 640;
    protected const int Height = 360;

    private const float Distance = 0.05f;

    private SpriteRenderer? _image;

    /// <summary>From 0, which hides it, to <see cref="FullRange"/>.</summary>
    public float EffectRange
    {
        get;
        protected set
        {
            field = value;
            if (value > 0)
                Show(_image ??= CreateImage(), value / FullRange);
            _image?.Enabled = value > 0;
        }
    }

    /// <summary>A wash of one colour that thickens into another towards the rim.</summary>
    protected static void PaintRim(SKCanvas canvas, SKColor middle, SKColor rim)
    {
        var stretch = SKMatrix.CreateScaleTranslation(Width * 0.68f, Height * 0.74f, Width / 2, Height / 2);
        using var shader = SKShader.CreateRadialGradient(default, 1, [middle, middle, rim], [0, 0.35f, 1], SKShaderTileMode.Clamp, stretch);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }

    /// <summary>A point on the picture's edge, for a share of the way round.</summary>
    protected static Vector2 OnEdge(float share)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.Tau);
        return (new Vector2(cos, sin) / MathF.Max(MathF.Abs(cos), MathF.Abs(sin)) + Vector2.One) * new Vector2(Width, Height) / 2;
    }

    /// <param name="chance">The same at every call, so that the picture is too.</param>
    protected abstract void Paint(SKCanvas canvas, Random chance);

    private void Show(SpriteRenderer image, float opacity)
    {
        var camera = Object.Require<Camera>();
        var height = 2.02f * Distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        image.Size = new Vector2(height * camera.PixelSize.X / MathF.Max(1, camera.PixelSize.Y), height);
        image.Tint = Color.White with { A = opacity };
    }

    private SpriteRenderer CreateImage()
    {
        var picture = Picture.Paint(Width, Height, canvas => Paint(canvas, new Random(7)));
        var material = new Material(Shading.Unlit) { Blend = Blend.Alpha, IgnoresDepth = true, IsTwoSided = true, Picture = picture };
        var image = Object.AddChild(GetType().Name, Vector3.UnitZ * Distance);
        image.Layer = Layers.Hand;
        return image.Add(new SpriteRenderer(material) { FacesViewer = false, IgnoresRooms = true });
    }
}
