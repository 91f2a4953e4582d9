using SkiaSharp;

namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>White pictures for sparks, flames, smoke and shine.</summary>
public static class Spots
{
    private const int Size = 64;

    /// <summary>Solid, with a soft rim.</summary>
    public static Picture Dot() => Round(255, 255, 230, 110, 0);

    /// <summary>Bright in the very middle and faint far out.</summary>
    public static Picture Halo() => Round(255, 160, 90, 48, 22, 7, 0);

    /// <summary>A tongue with its tip upwards.</summary>
    public static Picture Flame() => Picture.Paint(Size, Size, canvas =>
    {
        using var tongue = SKPath.ParseSvgPathData("M35 3C30 20 17 28 17 43C17 64 47 64 47 43C47 30 37 22 35 3Z");
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(170), MaskFilter = blur, IsAntialias = true };
        canvas.DrawPath(tongue, paint);
    });

    /// <summary>A splinter of glass, with two lit edges.</summary>
    public static Picture Splinter() => Picture.Paint(Size, Size, canvas =>
    {
        using var splinter = SKPath.ParseSvgPathData("M8 60 26 4 57 30 40 42Z");
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(130), IsAntialias = true };
        canvas.DrawPath(splinter, paint);
        (paint.Color, paint.StrokeWidth, paint.StrokeCap) = (SKColors.White, 5, SKStrokeCap.Round);
        canvas.DrawLine(8, 60, 26, 4, paint);
        canvas.DrawLine(26, 4, 57, 30, paint);
    });

    /// <summary>For particles and sprites that cover what is behind them.</summary>
    public static Material Puffs() => new(Shading.Unlit) { Blend = Blend.Alpha, Picture = Dot() };

    /// <summary>For those that add their light to it.</summary>
    public static Material Shine() => new(Shading.Unlit) { Blend = Blend.Additive, Picture = Halo() };

    private static Picture Round(params byte[] alphas) => Picture.Paint(Size, Size, canvas =>
    {
        var colors = Array.ConvertAll(alphas, SKColors.White.WithAlpha);
        using var shader = SKShader.CreateRadialGradient(new SKPoint(Size / 2, Size / 2), Size / 2 - 1, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    });
}
