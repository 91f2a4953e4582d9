/*
 * Draws the hill and the loose parts of the television in code, as artworks that hold a size and a
 * drawing callback. LonelyTelevision lays the parts out at these same sizes and moves them, so a
 * change of size here needs one there. Small parts take their coordinates from the size they are
 * given, while mouths, hill and cabinet scale the canvas and then draw in fixed design units.
 * DrawHill and DrawCabinet read the Hill and Cabinet fields themselves, so they can only run once
 * those are set.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Rewards.Television;

/// <summary>Brancy's television, out on the hill to which it has run.</summary>
internal static class TelevisionArt
{
    public static readonly Artwork Hill = new DrawnArtwork(new Vector2(1920, 1080), DrawHill);

    public static readonly Artwork Cabinet = new DrawnArtwork(new Vector2(620, 400), DrawCabinet) { Bleed = 24 };

    public static readonly Artwork Leg = new DrawnArtwork(new Vector2(30, 190), (canvas, size) =>
    {
        // At 30 by 190 the leg runs from (15, 0) to (12, 176), and the foot lies across at y 180
        // from x 3 to 25.
        using var leg = Sketch.Path($"M{size.X / 2} 0L{size.X / 2 - 3} {size.Y - 14}");
        using var foot = Sketch.Path($"M{size.X / 2 - 12} {size.Y - 10}H{size.X / 2 + 10}");
        // Both ink strokes come before both colours. The narrower colour leaves an ink rim, 6 wide
        // on the leg, and the rim of the foot doesn't cut across the leg.
        canvas.Outline(leg, Ink, 22);
        canvas.Outline(foot, Ink, 24);
        canvas.Outline(leg, Color.Hex(0xC98B55), 10);
        canvas.Outline(foot, Color.Hex(0xE0A86C), 11);
    })
    { Bleed = 10 };

    public static readonly Artwork Ear = new DrawnArtwork(new Vector2(24, 170), (canvas, size) =>
    {
        // The rod ends at the centre of the tip, which is painted later and covers the end.
        using var rod = Sketch.Path($"M{size.X / 2} {size.Y}V14");
        using var tip = Sketch.Circle(new Vector2(size.X / 2, 14), 11);
        canvas.Outline(rod, Ink, 15);
        canvas.Outline(rod, Lilac, 6);
        canvas.Fill(tip, Berry.Lighter(0.3f), Berry);
        canvas.Outline(tip, Ink, 5);
    })
    { Bleed = 8 };

    public static readonly Artwork Eye = new DrawnArtwork(new Vector2(84, 96), (canvas, size) =>
    {
        using var ball = Sketch.Crooked(new Rect(default, size), size.X / 2, 2, seed: 3);
        canvas.Fill(ball, Color.White, Color.Hex(0xDCE8F0));
        canvas.Outline(ball, Ink, 6);
    })
    { Bleed = 5 };

    public static readonly Artwork Pupil = new DrawnArtwork(new Vector2(34, 40), (canvas, size) =>
    {
        using var dot = Sketch.Crooked(new Rect(default, size), size.X / 2, 1, seed: 3);
        // The gleam sits up and to the left, at about (12, 12) with a radius of 5, and has to be
        // painted after the dot.
        using var gleam = Sketch.Circle(size * new Vector2(0.36f, 0.3f), size.X * 0.15f);
        canvas.Fill(dot, Ink);
        canvas.Fill(gleam, Color.White);
    });

    /// <summary>From sulking to singing.</summary>
    public static readonly IReadOnlyList<Artwork> Mouths =
    [
        Mouth("M30 62Q90 16 150 58"),
        Mouth("M62 44Q90 34 118 44"),
        Mouth("M50 40Q90 62 130 40"),
        Mouth("M24 24Q90 84 156 24", "M24 24Q90 84 156 24Q90 40 24 24Z"),
        Mouth("M70 40Q90 22 110 40Q90 66 70 40Z", "M70 40Q90 22 110 40Q90 66 70 40Z"),
        Mouth("M22 18Q90 6 158 18Q146 92 90 92Q34 92 22 18Z", "M22 18Q90 6 158 18Q146 92 90 92Q34 92 22 18Z"),
    ];

    /// <summary>
    /// The line is stroked as lips, over the region that inside encloses. Open mouths pass a closed
    /// path for it, and the lips hide its edge.
    /// </summary>
    private static DrawnArtwork Mouth(string line, string inside = "") => new(new Vector2(180, 100), (canvas, size) =>
    {
        // Paths are written for 180 by 100; drawn at 90 by 50, everything is halved, strokes
        // included.
        canvas.Scale(size.X / 180, size.Y / 100);
        using var lips = SKPath.ParseSvgPathData(line);
        using var mouth = SKPath.ParseSvgPathData(inside);
        canvas.Fill(mouth, Berry.Darker(0.4f), Berry);
        canvas.Outline(lips, Ink, 9);
    })
    { Bleed = 6 };

    private static void DrawHill(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / Hill.Size.X, size.Y / Hill.Size.Y);
        var box = new Rect(default, Hill.Size);
        using var sky = Sketch.Crooked(box.Inset(-2), 0, 0, seed: 0);
        using var moon = Sketch.Circle(new Vector2(1640, 210), 74);
        // The path runs past the picture at the left, right and bottom, so that only the ridge
        // shows its outline.
        using var hill = SKPath.ParseSvgPathData("M-20 860Q420 640 960 690Q1500 650 1940 840V1100H-20Z");
        using var grass = SKPath.ParseSvgPathData(
            "M250 790L262 752M268 786L290 752M640 726L648 690M656 724L676 694M1330 724L1322 688M1346 726L1366 696M1610 "
            + "772L1604 736M1626 776L1648 744");
        // From here on the order is back to front: sky, stars, moon, rooftops, hill, grass. The
        // stars are kept to the top 620, above the ridge.
        canvas.Fill(sky, Color.Hex(0x10163C), Color.Hex(0x2B2A6C), Color.Hex(0x6A4488), Color.Hex(0xB8647A));
        canvas.Stars(box with { Height = 620 }, 110, Cream with { A = 0.85f }, seed: 9);
        // A wide, blurred ring makes the glow, and the disc is then painted over its inner half.
        canvas.Outline(moon, Cream with { A = 0.4f }, 60, blur: 44);
        canvas.Fill(moon, Cream, Color.Hex(0xF0CF9A));
        canvas.Rooftops(new Rect(0, 590, 1920, 230), Color.Hex(0x3A2A66), Amber, seed: 21);
        canvas.Fill(hill, Color.Hex(0x33563F), Color.Hex(0x1E2F3F), Night);
        canvas.Outline(hill, Color.Hex(0x6F9A5B), 7);
        canvas.Outline(grass, Color.Hex(0x6F9A5B), 6);
    }

    private static void DrawCabinet(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / Cabinet.Size.X, size.Y / Cabinet.Size.Y);
        var box = new Rect(default, Cabinet.Size);
        using var cabinet = Sketch.Crooked(box, 46, 12, seed: 7);
        // The middle of the glass is (261, 200) and that of the cabinet (310, 200). The difference
        // is LonelyTelevision.Tube, (-49, 0), which places the face and the gift, so the two must
        // change together.
        using var glass = Sketch.Crooked(new Rect(36, 36, 450, 328), 70, 8, seed: 2);
        using var glint = SKPath.ParseSvgPathData("M78 132Q84 82 138 74");
        using var grille = SKPath.ParseSvgPathData("M520 250H584M520 272H584M520 294H584M520 316H584");
        canvas.Shadow(cabinet, 12, 14);
        canvas.Outline(cabinet, Ink, 12);
        canvas.Fill(cabinet, Color.Hex(0xD98E4E), Color.Hex(0xA85D38), Color.Hex(0x7A3F30));
        canvas.Fill(glass, Color.Hex(0xBFE8E2), Color.Hex(0x6FB4BE));
        canvas.Within(glass, () => canvas.Haze(glass, Color.Hex(0x1C4A5C), 90));
        canvas.Outline(glass, Ink, 10);
        canvas.Outline(glint, Color.White with { A = 0.8f }, 13);
        canvas.Outline(grille, Ink, 7);
        // The knobs stand in the strip right of the glass, above the grille. Turn shifts the inner
        // point of the mark by a third: 12 puts it at x 556, while the middle is 552.
        foreach (var (y, turn) in new[] { (86f, 12f), (170f, -10f) })
        {
            using var knob = Sketch.Circle(new Vector2(552, y), 31);
            using var mark = Sketch.Polygon(new(548, y - 26), new(556, y - 26), new(552 + turn / 3, y));
            canvas.Fill(knob, Cream, Color.Hex(0xC9A070));
            canvas.Outline(knob, Ink, 6);
            canvas.Outline(mark, Ink, 4);
        }
    }
}
