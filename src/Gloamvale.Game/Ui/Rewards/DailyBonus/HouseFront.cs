/*
 * Holds the artwork of the house as static fields, a size with a drawing callback for each piece.
 * Window and Lantern make the lit and dark versions of one shape, so these differ in colour alone.
 * DrawWall paints the large front in layers, and Lines, Bricks and Shingles add texture that the
 * caller clips to a shape. Within a drawing the order of the calls matters, since later paint
 * covers earlier paint.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Rewards.DailyBonus;

/// <summary>The neighbour's house from the street, drawn in pieces so that its shutters and its door can move.</summary>
public static class HouseFront
{
    /// <summary>
    /// Has to stand above Wall: static fields are initialised in the order of the text, and Wall
    /// would otherwise receive a size of zero.
    /// </summary>
    public static readonly Vector2 Size = new(1560, 880);

    /// <summary>
    /// The drawing goes beyond Size, with the roof 44 out at either side and the chimney 62 above
    /// the top, so it needs a wide bleed.
    /// </summary>
    public static readonly Artwork Wall = new DrawnArtwork(Size, (canvas, _) => DrawWall(canvas)) { Bleed = 90 };

    /// <summary>A window with a light behind it.</summary>
    public static readonly Artwork LitWindow = Window(Color.Hex(0xFFE9A8), Color.Hex(0xFFB64D));

    public static readonly Artwork DarkWindow = Window(Color.Hex(0x1B1740), Color.Hex(0x2E2A63));

    public static readonly Artwork Shutter = new DrawnArtwork(new Vector2(92, 168), (canvas, size) =>
    {
        using var board = Sketch.Crooked(new Rect(default, size), 7, 4, seed: 6);
        var (x, y) = (size.X / 2, size.Y / 2);
        // A diamond 30 wide and 52 high about the centre. It is painted on and not cut out, and it
        // comes after the lines so that they don't cross it.
        using var hole = Sketch.Polygon(new(x, y - 26), new(x + 15, y), new(x, y + 26), new(x - 15, y));
        canvas.Fill(board, Color.Hex(0x9A4E86), Color.Hex(0x6E3468));
        // The lines run the full width of the rectangle, so they are clipped to the crooked board.
        canvas.Within(board, () => Lines(canvas, size, 24, Color.Hex(0x4A2250, 0.55f)));
        canvas.Fill(hole, SkinColors.Ink);
        canvas.Outline(board, SkinColors.Ink, 5);
    })
    { Bleed = 5 };

    public static readonly Artwork Doorway = new DrawnArtwork(new Vector2(270, 420), (canvas, size) =>
    {
        using var frame = Sketch.Crooked(new Rect(default, size), 14, 5, seed: 3);
        // Leaves 18 at the sides and the top but none at the bottom, so the room reaches the
        // ground. Its 234 by 402 matches the door leaf, which the door's view also sets in by 18.
        using var room = Sketch.Crooked(new Rect(18, 18, size.X - 36, size.Y - 18), 8, 4, seed: 3);
        canvas.Fill(frame, Color.Hex(0xE8C9A0), Color.Hex(0xB98A62));
        canvas.Outline(frame, SkinColors.Ink, 7);
        canvas.Fill(room, Color.Hex(0xFFE9A8), Color.Hex(0xFFB64D), Color.Hex(0xD9772B));
        canvas.Outline(room, SkinColors.Ink, 5);
    })
    { Bleed = 8 };

    public static readonly Artwork Door = new DrawnArtwork(new Vector2(234, 400), (canvas, size) =>
    {
        using var leaf = Sketch.Crooked(new Rect(default, size), 8, 4, seed: 3);
        using var upper = Sketch.Crooked(new Rect(34, 36, size.X - 68, 130), 8, 4, seed: 5);
        using var lower = Sketch.Crooked(new Rect(34, 222, size.X - 68, 140), 8, 4, seed: 7);
        // Sits at (210, 205), in the gap between the upper panel, which ends at 166, and the lower
        // one, which starts at 222.
        using var knob = Sketch.Circle(new Vector2(size.X - 24, 205), 11);
        canvas.Fill(leaf, Color.Hex(0x3F8A86), Color.Hex(0x28605F));
        foreach (var panel in new[] { upper, lower })
        {
            canvas.Fill(panel, Color.Hex(0x28605F), Color.Hex(0x347775));
            canvas.Outline(panel, SkinColors.Ink with { A = 0.6f }, 4);
        }

        canvas.Outline(leaf, SkinColors.Ink, 5);
        canvas.Fill(knob, SkinColors.Amber);
        canvas.Outline(knob, SkinColors.Ink, 4);
    })
    { Bleed = 5 };

    /// <summary>Hat, nose and all.</summary>
    public static readonly Artwork Shadow = new DrawnArtwork(new Vector2(110, 130), (canvas, _) =>
    {
        // The coordinates belong to the declared 110 by 130, and the callback ignores the size it
        // is given, so change the path and the size together.
        using var man =
            SKPath.ParseSvgPathData("M4 130Q8 86 40 82L38 74Q22 66 26 48L8 44 10 36 30 36Q32 8 58 10Q80 10 80 36L104 38 102 46 82 48"
            + "Q88 54 96 60Q90 66 80 64Q76 74 68 76L68 82Q102 88 106 130Z");
        canvas.Fill(man, Color.Hex(0x0B0820, 0.9f));
    });

    public static readonly Artwork Lamp = Lantern(Color.Hex(0x3A3166), Color.Hex(0x241D48));

    public static readonly Artwork LitLamp = Lantern(Color.Hex(0xFFF3C4), SkinColors.Amber);

    private static DrawnArtwork Window(Color top, Color bottom) => new(new Vector2(200, 176), (canvas, size) =>
    {
        using var frame = Sketch.Crooked(new Rect(default, size), 8, 4, seed: 8);
        using var glass = Sketch.Crooked(new Rect(14, 14, size.X - 28, size.Y - 28), 5, 3, seed: 8);
        // One upright at half the width and one crossbar at 0.45 of the height: for 200 by 176, x
        // = 100 and y = 79.2. They are drawn before the outline of the glass, which covers their
        // ends.
        using var bars = Sketch.Path($"M{size.X / 2} 14V{size.Y - 14}M14 {size.Y * 0.45f}H{size.X - 14}");
        canvas.Fill(frame, Color.Hex(0xE8C9A0), Color.Hex(0xB98A62));
        canvas.Outline(frame, SkinColors.Ink, 6);
        canvas.Fill(glass, top, bottom);
        canvas.Outline(bars, Color.Hex(0xB98A62), 7);
        canvas.Outline(glass, SkinColors.Ink, 4);
    })
    { Bleed = 6 };

    private static DrawnArtwork Lantern(Color top, Color bottom) => new(new Vector2(54, 74), (canvas, size) =>
    {
        using var glass = Sketch.Polygon(new(9, 24), new(size.X - 9, 24), new(size.X - 16, size.Y - 8), new(16, size.Y - 8));
        // Reaches down to 25, one below the top of the glass, and is drawn last to hide the joint.
        using var roof = Sketch.Polygon(new(2, 25), new(size.X / 2, 4), new(size.X - 2, 25));
        canvas.Fill(glass, top, bottom);
        canvas.Outline(glass, SkinColors.Ink, 6);
        canvas.Fill(roof, SkinColors.Violet);
        canvas.Outline(roof, SkinColors.Ink, 6);
    })
    { Bleed = 5 };

    private static void DrawWall(SKCanvas canvas)
    {
        var (width, height) = (Size.X, Size.Y);
        using var siding = Sketch.Polygon(new(20, 170), new(width - 20, 170), new(width - 26, 524), new(26, 524));
        // Starts at 518 while the siding ends at 524, so no gap can show between them. The beam,
        // set from 511 to 531, hides the overlap.
        using var bricks = Sketch.Polygon(new(26, 518), new(width - 26, 518), new(width - 20, height - 20), new(20, height - 20));
        using var beam = Sketch.Crooked(new Rect(8, 511, width - 16, 20), 5, 4, seed: 2);
        using var roof = Sketch.Polygon(new(-44, 188), new(96, 22), new(width - 120, 14), new(width + 44, 184));
        using var chimney = Sketch.Crooked(new Rect(1160, -62, 96, 120), 4, 6, seed: 5);
        // Spans siding and bricks together, and serves only for one shadow and one outline around
        // both.
        using var house = Sketch.Polygon(new(20, 170), new(width - 20, 170), new(width - 20, height - 20), new(20, height - 20));

        canvas.Shadow(house, 16, 22);
        // Comes before the roof, which covers the chimney's foot: the chimney ends at 58, and the
        // roof's upper edge there lies at about 16.
        canvas.Fill(chimney, Color.Hex(0xB0604A), Color.Hex(0x7E3C33));
        canvas.Outline(chimney, SkinColors.Ink, 8);
        canvas.Fill(siding, Color.Hex(0x28605F), Color.Hex(0x357A76));
        canvas.Within(siding, () => Lines(canvas, Size, 38, Color.Hex(0x16403F, 0.6f)));
        canvas.Fill(bricks, Color.Hex(0x9C5140), Color.Hex(0x70362F));
        canvas.Within(bricks, () => Bricks(canvas, Color.Hex(0x50251F, 0.6f)));
        // The beam and the roof follow this outline so that they lie over it.
        canvas.Outline(house, SkinColors.Ink, 9);
        canvas.Fill(beam, Color.Hex(0x6B4030), Color.Hex(0x4A2A24));
        canvas.Outline(beam, SkinColors.Ink, 6);
        canvas.Fill(roof, Color.Hex(0x7B4C93), Color.Hex(0x4E2F6B));
        canvas.Within(roof, () => Shingles(canvas, SkinColors.Ink with { A = 0.35f }));
        canvas.Outline(roof, SkinColors.Ink, 10);
    }

    /// <summary>
    /// Draws slightly sloping lines, each ending 2 lower than it began. The first is one gap down,
    /// and none falls on the lower edge: a height of 168 with a gap of 24 gives six, from 24 to
    /// 144. The gap must be above zero, or the loop would not end.
    /// </summary>
    private static void Lines(SKCanvas canvas, Vector2 size, float gap, Color color)
    {
        using var line = new SKPaint { StrokeWidth = 3, IsAntialias = true, Color = color.ToSkia() };
        for (var y = gap; y < size.Y; y += gap)
            canvas.DrawLine(0, y, size.X, y + 2, line);
    }

    private static void Bricks(SKCanvas canvas, Color color)
    {
        using var line = new SKPaint { StrokeWidth = 3, IsAntialias = true, Color = color.ToSkia() };
        for (var (row, y) = (0, 520f); y < Size.Y; (row, y) = (row + 1, y + 30))
        {
            canvas.DrawLine(0, y, Size.X, y, line);
            // Odd rows start half a brick in, at 36 instead of 0, so that the upright joints don't
            // line up from row to row.
            for (var x = row % 2 * 36f; x < Size.X; x += 72)
                canvas.DrawLine(x, y, x, y + 30, line);
        }
    }

    private static void Shingles(SKCanvas canvas, Color color)
    {
        // IsStroke is needed here because an arc would otherwise be filled; the straight lines
        // elsewhere don't need it.
        using var line = new SKPaint { StrokeWidth = 3, IsStroke = true, IsAntialias = true, Color = color.ToSkia() };
        for (var (row, y) = (0, 20f); y < 200; (row, y) = (row + 1, y + 34))
        {
            // Starts at -60 and runs past the right edge because the roof overhangs by 44. Each
            // arc is the lower half of an oval 52 wide, and odd rows are shifted by half of that,
            // 26.
            for (var x = -60 + row % 2 * 26f; x < Size.X + 60; x += 52)
                canvas.DrawArc(new SKRect(x, y - 18, x + 52, y + 22), 0, 180, false, line);
        }
    }
}
