using SkiaSharp;

namespace Gloamvale.Engine.Models;

/// <summary>Model files hold linear colours; the engine's are as the screen shows them.</summary>
internal static class Gamma
{
    public static Color ToColor(Vector4 linear) => new(Encode(linear.X), Encode(linear.Y), Encode(linear.Z), linear.W);

    public static Color ToColor(SKColor color) => new(color.Red / 255f, color.Green / 255f, color.Blue / 255f, color.Alpha / 255f);

    private static float Encode(float linear) => linear <= 0.0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1 / 2.4f) - 0.055f;
}
