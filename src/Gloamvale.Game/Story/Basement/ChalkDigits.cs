/*
 * Paints a string of digits as a white chalk picture. Draw takes an SVG path for each digit,
 * strokes it twice with a roughened line, and moves the canvas one cell to the right.
 */
using SkiaSharp;

namespace Gloamvale.Game.Story.Basement;

/// <summary>Numbers as Mary chalks them on her wall, in white, to be tinted.</summary>
public static class ChalkDigits
{
    private const int Width = 44;
    private const int Height = 76;
    private const int Fineness = 2;

    /// <summary>
    /// The index is the digit itself, so the order matters. The paths are drawn for a cell of Width
    /// by Height.
    /// </summary>
    private static readonly string[] Strokes =
    [
        "M23 9C5 11 4 62 19 66C37 69 39 11 21 9",
        "M12 20L25 8L23 67",
        "M8 20C11 5 34 6 32 24C30 39 15 49 7 65L36 63",
        "M8 14C17 5 34 9 31 23C29 33 22 35 16 36C28 35 37 42 34 54C30 69 13 69 6 60",
        "M25 8L6 47L37 45M27 30L26 68",
        "M33 10L13 11L10 34C22 28 35 34 34 49C32 67 14 69 7 61",
        "M30 9C14 16 7 38 9 52C12 70 34 68 34 52C33 36 15 36 10 49",
        "M7 12L35 10C27 28 20 47 17 67M13 39L30 37",
        "M31 16C24 4 8 9 11 22C14 34 34 39 33 54C31 70 8 69 8 53C9 38 30 32 31 16",
        "M32 25C29 6 8 8 9 24C11 39 29 38 32 23C34 40 30 55 21 68",
    ];

    /// <summary>
    /// An empty string still gets one blank cell, not a picture without width. "12" gives 176 by
    /// 152.
    /// </summary>
    public static Picture Draw(string digits) => Picture.Paint(Math.Max(digits.Length, 1) * Width * Fineness, Height * Fineness, canvas =>
    {
        canvas.Scale(Fineness);
        using var crumbs = SKPathEffect.CreateDiscrete(3, 1.3f);
        using var chalk = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            IsAntialias = true,
            PathEffect = crumbs,
        };
        foreach (var digit in digits)
        {
            // Takes only the characters 0 to 9; anything else falls outside the table and throws.
            using var stroke = SKPath.ParseSvgPathData(Strokes[digit - '0']);
            // A wide, faint stroke lies under a narrow, nearly opaque one, which gives the line a
            // soft edge.
            foreach (var (width, strength) in new[] { (5.5f, 0.4f), (3.6f, 0.95f) })
            {
                (chalk.StrokeWidth, chalk.Color) = (width, SKColors.White.WithAlpha((byte)(strength * 255)));
                canvas.DrawPath(stroke, chalk);
            }

            // Width alone is enough, as the canvas is already scaled by Fineness.
            canvas.Translate(Width, 0);
        }
    });
}
