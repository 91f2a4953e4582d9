/*
 * Gives the journal and other written things their look: inks, artworks for cover, page and slip,
 * and methods that build labels, slips, photographs and sheets from them. The Draw methods at the
 * end work directly in the units of the size they get, unlike the icons, which are scaled from a
 * grid. A taller page therefore gets more lines and holes, not larger ones.
 */
using Gloamvale.Engine.Interface.Layouts;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>Things that are written on: the journal, its slips, and notes that lie about.</summary>
public static class Paper
{
    /// <summary>
    /// Within this class the bare name means this colour, not the Ink of SkinColors, which
    /// DrawCover has to name in full.
    /// </summary>
    public static readonly Color Ink = Color.Hex(0x33264A);
    public static readonly Color Pencil = Color.Hex(0x7A6C70);
    public static readonly Color Red = Color.Hex(0xB23A48);
    public static readonly Color Green = Color.Hex(0x3C7A4E);
    public static readonly Color Cream = Color.Hex(0xF7EBCF);

    /// <summary>
    /// At 1400 by 940 it is 100 wider and 60 higher than Page, so a page in its middle leaves a
    /// border of 50 at the sides and 30 above and below.
    /// </summary>
    public static readonly Artwork Cover = CoverOf(Color.Hex(0x7B4132), Color.Hex(0x552A2B));

    public static readonly Artwork Page = new DrawnArtwork(new Vector2(1300, 880), DrawPage) { Bleed = 24 };

    /// <summary>White, to be coloured by its image.</summary>
    public static readonly Artwork Slip = new DrawnArtwork(new Vector2(400, 120), DrawSlip) { Bleed = 16 };

    public static readonly Artwork Box = Icons.Sign("M4.2 4.6 19.6 4 19.9 19.8 4.6 19.5Z", width: 1.7f);

    public static readonly Artwork Lens = Icons.Sign("M3.5 10A6.5 6.5 0 1 1 3.5 10.1ZM15 15 21 21", width: 2.8f);

    public static readonly Artwork Book =
        Icons.Sign("M6 3.5 19.5 3.2 19.7 20.7 6.2 20.5ZM3.5 8H8M3.5 12H8M3.5 16H8M11.5 8.2H16.2", width: 2.2f);

    public static readonly Artwork Stranger = Icons.Sign("", "M12 4A4.3 4.3 0 1 1 11.9 4ZM4 22Q4 14.5 12 14.5Q20 14.5 20 22Z", 1);

    /// <summary>A notebook's, from its top to its bottom.</summary>
    public static Artwork CoverOf(Color top, Color bottom) =>
        new DrawnArtwork(new Vector2(1400, 940), (canvas, size) => DrawCover(canvas, size, top, bottom)) { Bleed = 56 };

    public static Label AddInk(this Element parent, string? term = null, float size = 32) =>
        parent.AddStyled("Text", term, SkinText.Body, size, Ink).Aligned(Anchor.Left);

    public static Label AddInkHeading(this Element parent, string? term = null, float size = 40) =>
        parent.AddStyled("Heading", term, SkinText.Lettered, size, Ink).Aligned(Anchor.Left);

    /// <summary>Lays its children out in a column.</summary>
    public static Image AddSlip(this Element parent, string name, Color color) =>
        parent.AddImage(name, Slip, color).LaidOut(new Column(12)).Padded(new Insets(26, 18));

    /// <summary>Stuck on with a strip of tape. It returns the portrait.</summary>
    public static Image AddPhotograph(this Element parent, Artwork portrait)
    {
        // Padded a second time, over the 26 and 18 of AddSlip. With 24 on both sides of the
        // ground's 420, the photo comes to 468 across.
        var photo = parent.AddSlip("Photo", Color.White).Padded(new Insets(24, 24, 24, 70)).Turned(-4);
        photo.AddImage("Tape", color: SkinColors.Amber with { A = 0.6f }).At(Anchor.Top, 0, -22).Sized(170, 50).Turned(5);
        return photo.AddImage("Ground", color: SkinColors.Blue.Lighter(0.35f)).Sized(420, 420).AddIcon(portrait, 420);
    }

    /// <summary>A leaf to read, in the middle of a dimmed screen. It lays its children out in a column.</summary>
    public static Image AddSheet(this Element parent, float width) =>
        parent.AddImage("Sheet", Page).At(Anchor.Center).Sized(width).LaidOut(new Column(30)).Padded(new Insets(110, 80, 80, 80));

    private static void DrawCover(SKCanvas canvas, Vector2 size, Color top, Color bottom)
    {
        using var cover = Sketch.Crooked(new Rect(default, size), 38, 5, seed: 14);
        // Set in by 13 on each side, hence 26 off the size. It shares the cover's seed, so change
        // both seeds together.
        using var seam = Sketch.Crooked(new Rect(new Vector2(13), size - new Vector2(26)), 28, 5, seed: 14);
        canvas.Shadow(cover, 16, 18);
        canvas.Fill(cover, top, bottom);
        canvas.Outline(cover, SkinColors.Ink, 6);
        using var stitches = SKPathEffect.CreateDash([14, 10], 0);
        using var thread = new SKPaint { IsStroke = true, StrokeWidth = 3, IsAntialias = true, PathEffect = stitches, Color = 0xFFD9A56B };
        canvas.DrawPath(seam, thread);
    }

    private static void DrawPage(SKCanvas canvas, Vector2 size)
    {
        // A second leaf of the same size, moved by 7 and 8 and filled first, so that it shows only
        // along the right and the lower edge.
        using var below = Sketch.Crooked(new Rect(new Vector2(7, 8), size), 12, 6, seed: 4);
        using var page = Sketch.Crooked(new Rect(default, size), 12, 4, seed: 9);
        canvas.Fill(below, Color.Hex(0xCDB78F));
        canvas.Fill(page, Cream, Color.Hex(0xEEDDB6));
        // The lines run the full width and height, so they need the page's crooked shape to hold
        // them in.
        canvas.Within(page, () =>
        {
            using var line = new SKPaint { StrokeWidth = 1.5f, IsAntialias = true, Color = 0x1C5566B8 };
            for (var y = 40f; y < size.Y; y += 40)
                canvas.DrawLine(0, y, size.X, y, line);
            for (var x = 38f; x < size.X; x += 40)
                canvas.DrawLine(x, 0, x, size.Y, line);
            (line.Color, line.StrokeWidth) = (0x70C9485B, 2.5f);
            // Lies on the second upright line of the grid, 38 and 40 more, and has to be drawn
            // after it to stay on top. AddSheet starts its padding with 110 to keep the text clear
            // of it.
            canvas.DrawLine(78, 0, 78, size.Y, line);
            canvas.Haze(page, Color.Hex(0xA77B45, 0.25f), 36);
        });
        // At a height of 880 the holes go from 60 to 780, ten in all: the next would be at 860,
        // past the limit of 850. At 36 across they stay left of the red line.
        for (var y = 60f; y < size.Y - 30; y += 80)
        {
            using var hole = Sketch.Circle(new Vector2(36, y), 10);
            canvas.Fill(hole, Color.Hex(0x43222A));
        }

        // Last, so that neither the fill nor the haze covers the edge.
        canvas.Outline(page, Color.Hex(0x6B4A35), 2.5f);
    }

    private static void DrawSlip(SKCanvas canvas, Vector2 size)
    {
        // The height is the seed, so slips of different heights can differ in their edges, while
        // one of the same height keeps its shape each time it is drawn.
        using var slip = Sketch.Crooked(new Rect(default, size), 8, 3, seed: (int)size.Y);
        canvas.Fill(slip, new Vector2(3, 5), Color.Hex(0x3A2418, 0.22f));
        canvas.Fill(slip, Color.White, Color.Hex(0xF2EEE8));
        canvas.Outline(slip, Color.Hex(0x8A7868, 0.7f), 2);
    }
}
