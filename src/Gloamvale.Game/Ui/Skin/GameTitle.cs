/*
 * Draws the game's name from the middle lines of its letters, without a font. Draw goes over the
 * letters three times through ForEachLetter, which places each on the canvas, and DrawCut turns a
 * line into a solid shape. AddGameTitle puts the artwork into an element and keeps its
 * proportions.
 */
using SkiaSharp;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The game's name in cut letters that lean like the town's houses. Its O is a lit attic window.</summary>
public static class GameTitle
{
    /// <summary>
    /// Also the margin at the left and the bottom. Within a letter it grows with the scale: 25
    /// becomes 35.5 at 1.42.
    /// </summary>
    private const float Stroke = 25;
    private const float Gap = 31;
    private const float Baseline = 100;

    // Each letter is the line along its middle, 100 high; then its width, size and tilt.
    private static readonly (string Line, float Width, float Scale, float Tilt)[] Letters =
    [
        ("M72 16 46 0 14 12 0 52 14 90 46 100 74 88 75 58 46 59", 82, 1.42f, -4),
        ("M2 0 0 100 48 97", 44, 1, 2),
        (Window, 88, 1.06f, -5),
        ("M0 100 35 0 68 100M14 72 56 69", 68, 1.02f, 3),
        ("M0 100 7 0 42 62 76 2 84 100", 82, 1, -2),
        ("M0 0 37 100 70 -2", 58, 1.14f, 3),
        ("M0 100 33 0 68 100M13 69 56 73", 68, 0.98f, -3),
        ("M0 0 3 100 50 99", 48, 1.04f, 2),
        ("M52 0 0 3 2 100 54 97M2 51 40 48", 54, 1, -4),
    ];

    private const string Window = "M44 2 75 14 88 50 76 87 44 99 12 86 0 51 13 15Z";

    /// <summary>
    /// From 25 on, the letters and the gaps between them end near 915, and a margin of 25 makes
    /// 940. This width has to follow a change to Gap or to a letter's width or scale.
    /// </summary>
    public static readonly Artwork Artwork = new DrawnArtwork(new Vector2(940, 190), Draw) { Bleed = 70 };

    public static Image AddGameTitle(this Element parent, float width) =>
        parent.AddImage("GameTitle", Artwork).Sized(width, width * Artwork.Size.Y / Artwork.Size.X);

    private static void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / Artwork.Size.X);
        ForEachLetter(canvas, (line, _) => canvas.Outline(line, Ink with { A = 0.5f }, Stroke + 44, blur: 18));
        // The rims of all letters come before the faces, or a rim would cover part of the letter
        // to its left.
        ForEachLetter(canvas, (line, _) => DrawCut(canvas, line, Stroke + 18, 5, Ink, Ink));
        ForEachLetter(canvas, (line, isWindow) =>
        {
            if (isWindow)
                DrawPanes(canvas, line);
            DrawCut(canvas, line, Stroke, 8, Ember.Darker(0.3f), Ember.Darker(0.45f));
            DrawCut(canvas, line, Stroke, 0, Cream, Amber, Ember);
        });
    }

    private static void ForEachLetter(SKCanvas canvas, Action<SKPath, bool> draw)
    {
        var x = Stroke;
        foreach (var (data, width, scale, tilt) in Letters)
        {
            using var line = SKPath.ParseSvgPathData(data);
            canvas.Save();
            // The line meets these steps in reverse: it is tilted about its middle, set on the
            // baseline, scaled upward from there and only then moved.
            canvas.Translate(x, Artwork.Size.Y - Stroke - tilt);
            canvas.Scale(scale);
            canvas.Translate(0, -Baseline);
            canvas.RotateDegrees(tilt, width / 2, Baseline / 2);
            draw(line, data == Window);
            canvas.Restore();
            x += width * scale + Gap;
        }
    }

    private static void DrawCut(SKCanvas canvas, SKPath line, float width, float drop, params Color[] colors)
    {
        using var knife = new SKPaint { IsStroke = true, StrokeWidth = width };
        (knife.StrokeCap, knife.StrokeJoin) = (SKStrokeCap.Square, SKStrokeJoin.Bevel);
        using var shape = knife.GetFillPath(line);
        canvas.Fill(shape, new Vector2(0, drop), colors);
    }

    private static void DrawPanes(SKCanvas canvas, SKPath frame)
    {
        using var bars = SKPath.ParseSvgPathData("M44 5V95M4 51H84");
        canvas.Fill(frame, Color.White, Color.Hex(0xFFE58A));
        canvas.Outline(bars, Ink, 7);
        // At 35 under a face of 25, it leaves 5 of ink inside the frame and hides the ends of the
        // bars.
        canvas.Outline(frame, Ink, Stroke + 10);
    }
}
