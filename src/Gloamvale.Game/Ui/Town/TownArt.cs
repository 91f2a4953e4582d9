/*
 * Draws the town's photo frame, map, shelf and till paper in code. Each artwork pairs a nominal
 * size with a drawing method, which takes its main proportions from the size it is given, and a
 * bleed for what reaches past that size. Shapes are painted from back to front, so the order of
 * the calls decides what covers what. Seeds are fixed or come from the size, so the same size
 * gives the same shapes.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Town;

internal static class TownArt
{
    /// <summary>A white frame around an evening with roofs.</summary>
    public static readonly Artwork Photo = new DrawnArtwork(new Vector2(256, 192), DrawPhoto) { Bleed = 10 };

    /// <summary>The town from above, on a map that was folded many times.</summary>
    public static readonly Artwork Map = new DrawnArtwork(new Vector2(1640, 900), DrawMap) { Bleed = 40 };

    /// <summary>One board; side by side they are a long one.</summary>
    public static readonly Artwork Shelf = new DrawnArtwork(new Vector2(320, 40), DrawShelf) { Bleed = 20 };

    /// <summary>Torn off above and below.</summary>
    public static readonly Artwork TillPaper = new DrawnArtwork(new Vector2(720, 900), DrawTillPaper) { Bleed = 40 };

    private static readonly Color Street = Color.Hex(0xD9C49A);
    private static readonly Color Kerb = Color.Hex(0xA98F63);

    private static void DrawPhoto(SKCanvas canvas, Vector2 size)
    {
        using var frame = Sketch.Crooked(new Rect(default, size), 5, 2, seed: 6);
        using var view = Sketch.Crooked(new Rect(default, size).Inset(7), 3, 1, seed: 6);
        canvas.Shadow(frame, 4, 4);
        canvas.Fill(frame, Paper.Cream, Color.Hex(0xE8D8B4));
        canvas.Fill(view, Color.Hex(0x37307A), Color.Hex(0x7B4A8C), Color.Hex(0xC9785F));
        canvas.Within(view, () =>
        {
            // The roofs take the lower 45 percent: at a height of 192 they are 86.4 high and begin
            // at 105.6.
            var roofs = size.Y * 0.45f;
            canvas.Rooftops(new Rect(0, size.Y - roofs, size.X, roofs), SkinColors.Night, SkinColors.Amber, seed: (int)size.X);
        });
    }

    private static void DrawMap(SKCanvas canvas, Vector2 size)
    {
        using var sheet = Sketch.Crooked(new Rect(default, size), 14, 8, seed: 3);
        canvas.Shadow(sheet, 14, 16);
        canvas.Fill(sheet, Paper.Cream, Color.Hex(0xEBDDB4), Color.Hex(0xDCCB9C));
        canvas.Within(sheet, () =>
        {
            canvas.DrawWoods(size);
            using var streets = Sketch.Path(
                $"""
                M{size.X * 0.29f} {size.Y * 0.3f} H{size.X * 0.69f} V{size.Y * 0.71f} H{size.X * 0.29f} Z
                M{size.X * 0.29f} {size.Y * 0.3f} L{size.X * 0.16f} {size.Y * 0.2f}
                M{size.X * 0.29f} {size.Y * 0.71f} L{size.X * 0.15f} {size.Y * 0.8f}
                M{size.X * 0.69f} {size.Y * 0.3f} L{size.X * 0.86f} {size.Y * 0.14f}
                M{size.X * 0.69f} {size.Y * 0.71f} L{size.X * 0.86f} {size.Y * 0.86f}
                M{size.X * 0.49f} {size.Y * 0.3f} V{size.Y * 0.12f} M{size.X * 0.37f} {size.Y * 0.71f} V{size.Y * 0.9f}
                M{size.X * 0.6f} {size.Y * 0.71f} V{size.Y * 0.9f} M{size.X * 0.69f} {size.Y * 0.5f} H{size.X * 0.86f}
                """);
            // The kerb goes first and the narrower street over it, which leaves (46 - 38) / 2 = 4
            // units of kerb on either side.
            canvas.Outline(streets, Kerb, 46);
            canvas.Outline(streets, Street, 38);
            // Three upright creases cut the sheet into quarters, at 410, 820 and 1230 on a width
            // of 1640. Each leans 5 units to the right on its way down.
            for (var fold = 1; fold < 4; fold++)
                canvas.DrawFold(new Vector2(size.X * fold / 4, 0), new Vector2(size.X * fold / 4 + 5, size.Y));
            canvas.DrawFold(new Vector2(0, size.Y / 2), new Vector2(size.X, size.Y / 2 + 4));
            canvas.Haze(sheet, Color.Hex(0xA77B45, 0.3f), 60);
        });
        canvas.Outline(sheet, Color.Hex(0x6B4A35), 3);
    }

    private static void DrawFold(this SKCanvas canvas, Vector2 from, Vector2 to)
    {
        using var crease = Sketch.Path($"M{from.X} {from.Y} L{to.X} {to.Y}");
        canvas.Outline(crease, Color.Hex(0x8A6A40, 0.22f), 7, blur: 3);
        canvas.Outline(crease, Color.Hex(0xFFF8E4, 0.5f), 2);
    }

    /// <summary>Little trees in ink, thickest along the edges.</summary>
    private static void DrawWoods(this SKCanvas canvas, Vector2 size)
    {
        var random = new Random(12);
        for (var i = 0; i < 150; i++)
        {
            var place = new Vector2(random.NextSingle(), random.NextSingle());
            // On each axis this is 0 in the middle and 1 at the edge, and the larger one counts. A
            // place at (0.9, 0.5) gives 0.8 and 0, so it keeps its tree unless the random limit
            // comes out above 0.8. Below 0.45 no tree can stand, which leaves the middle clear.
            var fromMiddle = Vector2.Abs(place - new Vector2(0.5f)) * 2;
            if (Math.Max(fromMiddle.X, fromMiddle.Y) < random.Between(0.45f, 1))
                continue;

            var (x, y, height) = (place.X * size.X, place.Y * size.Y, random.Between(22, 38));
            using var tree = Sketch.Path($"M{x} {y} l{-height * 0.3f} {height} h{height * 0.6f} Z M{x} {y + height} v{height * 0.25f}");
            canvas.Fill(tree, Color.Hex(0x7E9A5A, 0.45f));
            canvas.Outline(tree, Color.Hex(0x5A6B3C, 0.5f), 2);
        }
    }

    /// <summary>
    /// Board and edge run straight across the full width, so that neighbours join without a gap. At
    /// a height of 40 the board reaches down to 24, the edge covers it from 18 on, and the bracket
    /// hangs from 40 to 56, within the bleed of 20.
    /// </summary>
    private static void DrawShelf(SKCanvas canvas, Vector2 size)
    {
        using var board = Sketch.Polygon(new(0, 0), new(size.X, 0), new(size.X, size.Y * 0.6f), new(0, size.Y * 0.6f));
        using var edge = Sketch.Polygon(new(0, size.Y * 0.45f), new(size.X, size.Y * 0.45f), new(size.X, size.Y), new(0, size.Y));
        using var bracket = Sketch.Polygon(
            new(size.X * 0.48f, size.Y), new(size.X * 0.52f, size.Y),
            new(size.X * 0.51f, size.Y * 1.4f), new(size.X * 0.49f, size.Y * 1.4f));
        canvas.Fill(bracket, SkinColors.Ink);
        canvas.Fill(board, Color.Hex(0x6E4635), Color.Hex(0xA46F45));
        canvas.Fill(edge, Color.Hex(0xCF9F62), Color.Hex(0x8A5636), Color.Hex(0x4D3430));
    }

    private static void DrawTillPaper(SKCanvas canvas, Vector2 size)
    {
        const float Tooth = 12;
        // A width of 720 gives 30 teeth, or 60 steps of 12 units. Other widths round the count
        // down, and the steps stretch so that the last one still ends at the edge.
        var teeth = (int)(size.X / Tooth / 2);
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        for (var i = 1; i <= 2 * teeth; i++)
            outline.LineTo(size.X * i / (2 * teeth), i % 2 * Tooth);
        // The lower edge is walked back from right to left, so that the outline closes without
        // crossing itself. Odd points lie 12 units inside the sheet, above as below.
        for (var i = 2 * teeth; i >= 0; i--)
            outline.LineTo(size.X * i / (2 * teeth), size.Y - i % 2 * Tooth);
        outline.Close();
        using var paper = outline.Detach();
        canvas.Shadow(paper, 14, 14);
        canvas.Fill(paper, Color.Hex(0xFDFAF0), Color.Hex(0xF1EAD8), Color.Hex(0xFBF6E8), Color.Hex(0xE6DDC8));
        canvas.Outline(paper, Color.Hex(0x8A7868, 0.6f), 2);
    }
}
