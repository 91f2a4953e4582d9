/*
 * Paints the glyph pictures from line drawings and hangs them on scene objects as sprites. They
 * are painted once, when the class is first used, and then shared by the spawned glyphs and the
 * film.
 */
using Gloamvale.Engine.Drawing.Effects;
using SkiaSharp;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>The signs that the neighbour draws on the air.</summary>
public static class GlyphPictures
{
    public const string Eye = "M3 12Q12 3 21 12Q12 21 3 12ZM12 11.9V12.1M12 4V3M6 6 5 5M18 6 19 5";

    private const int Pixels = 128;

    public static readonly IReadOnlyList<Picture> All =
    [
        Paint(Eye),
        Paint("M7 12A5 5 0 1 1 7 12.1ZM3 17Q14 15 21 7"),
        Paint("M12 12A1.5 1.5 0 0 1 15 12A3.5 3.5 0 0 1 8 12A5.5 5.5 0 0 1 19 12A7.5 7.5 0 0 1 4 13"),
        Paint("M12 3 20 18H4ZM12 11V21"),
        Paint("M12 21V9M12 15Q5 15 5 8M12 15Q19 15 19 8M10 5.5A2 2 0 1 1 10 5.6Z"),
        Paint("M4 19 8 6 12 15 16 6 20 19M9 20H15M12 4V4.1"),
    ];

    /// <summary>
    /// Numbers past the end start over: with six pictures, 7 gives picture 1. The number must not
    /// be negative, or the index would be too.
    /// </summary>
    public static SpriteRenderer AddGlyphSprite(this SceneObject thing, int number = 0) => thing.Add(
        new SpriteRenderer(All[number % All.Count]) { Size = new Vector2(0.8f), FacesViewer = true, Tint = Color.Hex(0xFFC890) });

    private static Picture Paint(string lines) => Picture.Paint(Pixels, Pixels, canvas =>
    {
        using var path = SKPath.ParseSvgPathData(lines);
        // Round caps make dots of the very short strokes in the drawings.
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        // The drawings use a grid of 24 by 24, so one unit becomes about 5.3 pixels. The pen
        // widths grow with it: 3.6 makes about 19 pixels and 1.5 makes 8.
        canvas.Scale(Pixels / 24f);
        (pen.Color, pen.StrokeWidth) = (SKColors.OrangeRed.WithAlpha(150), 3.6f);
        // The wide, half-clear glow goes down first, and the white line is drawn over it.
        canvas.DrawPath(path, pen);
        (pen.Color, pen.StrokeWidth) = (SKColors.White, 1.5f);
        canvas.DrawPath(path, pen);
    });
}
