using SkiaSharp;

namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>Round white pictures for sparks, smoke and shine.</summary>
public static class Spots
{
    private const int Size = 64;

    /// <summary>Solid, with a soft rim.</summary>
    public static Picture Dot() => Round(255, 255, 230, 110, 0);

    /// <summary>Bright in the very middle and faint far out.</summary>
    public static Picture Halo() => Round(255, 160, 90, 48, 22, 7, 0);

    private static Picture Round(params byte[] alphas) => Picture.Paint(Size, Size, canvas =>
    {
        var colors = Array.ConvertAll(alphas, SKColors.White.WithAlpha);
        using var shader = SKShader.CreateRadialGradient(new SKPoint(Size / 2, Size / 2), Size / 2 - 1, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    });
}
