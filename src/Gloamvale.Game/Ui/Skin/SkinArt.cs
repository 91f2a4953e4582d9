/*
 * Holds the skin's pictures as shared fields, each pairing a size with a function that paints on a
 * canvas for the size it is handed. Plate, Raised and FrameIn make families that differ in colour,
 * while panel, ribbon, rays and sky have painters of their own. All of them build their shapes
 * with Sketch and dispose them after painting. Layers go from back to front, so the order of the
 * calls decides what stays visible. Strokes, shadows and glows reach past the size, and Bleed has
 * to grow with them.
 */
using SkiaSharp;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The skin's artwork. Every piece is drawn for the size it is shown at, so any of them fits any rectangle.</summary>
public static class SkinArt
{
    /// <summary>How much of a button's height is its lower edge, which captions keep clear of.</summary>
    public const float Lip = 9;

    /// <summary>
    /// The haze reaches 35 out from a shadow that lies 12 lower, so 47 below the box, which the
    /// bleed has to cover.
    /// </summary>
    public static readonly Artwork Panel = new DrawnArtwork(new Vector2(800, 500), DrawPanel) { Bleed = 56 };

    /// <summary>A lighter slip that lies on a panel: a row, an item, an offer.</summary>
    public static readonly Artwork Card = Plate(Color.Hex(0x5A4A9C), Color.Hex(0x483C86), Ink);

    /// <summary>A sunken place: a track, a field, a slot.</summary>
    public static readonly Artwork Well = Plate(Color.Hex(0x150F2C), Color.Hex(0x1F1840), Color.Hex(0x6556A8));

    /// <summary>A dark, translucent ground for text and numbers that stand over the game.</summary>
    public static readonly Artwork HudPlate = Plate(Ink with { A = 0.72f }, Night with { A = 0.72f }, Lilac with { A = 0.3f });

    /// <summary>Of a button whose mode is on.</summary>
    public static readonly Artwork HudPlateLit = Plate(Color.Hex(0x7A4A1E, 0.85f), Color.Hex(0x5A3418, 0.85f), Amber);

    /// <summary>White, to be coloured by its image.</summary>
    public static readonly Artwork Bar = Plate(Color.White, Color.Hex(0xD8C4BC), Color.Clear);

    /// <inheritdoc cref="Bar"/>
    public static readonly Artwork Dot = new DrawnArtwork(new Vector2(32), DrawDot) { Bleed = 3 };

    /// <summary>White rays that fade outwards, to turn behind whatever is worth it.</summary>
    public static readonly Artwork Rays = new DrawnArtwork(new Vector2(600), DrawRays);

    /// <summary>
    /// The tails stand out 62 at each side, and their outline and shadow go further still, hence
    /// the large bleed.
    /// </summary>
    public static readonly Artwork Ribbon = new DrawnArtwork(new Vector2(520, 100), DrawRibbon) { Bleed = 76 };

    public static readonly Artwork FocusMark = new DrawnArtwork(new Vector2(300, 100), DrawFocusMark) { Bleed = 26 };

    /// <summary>The evening sky over the town, for a whole screen.</summary>
    public static readonly Artwork Dusk = new DrawnArtwork(new Vector2(1920, 1080), DrawDusk);

    /// <summary>
    /// The colour also feeds the seed in Raised, so changing one can change the cut of its button.
    /// </summary>
    public static readonly Artwork AmberButton = Raised(Amber);
    public static readonly Artwork BlueButton = Raised(Blue);
    public static readonly Artwork GreenButton = Raised(Moss);
    public static readonly Artwork RedButton = Raised(Berry);
    public static readonly Artwork Knob = Raised(Cream);

    /// <summary>Over the card that is chosen.</summary>
    public static readonly Artwork ChosenFrame = FrameIn(Amber);

    /// <summary>Over the card that a press would buy, in the colour of its button.</summary>
    public static readonly Artwork SaleFrame = FrameIn(Moss.Lighter(0.25f));

    /// <summary>
    /// Sizes within the same steps of 40 share a seed, so a slightly different size keeps its cut.
    /// 800 by 500 gives 20 + 7 * 12 = 104.
    /// </summary>
    private static int SeedOf(Vector2 size) => (int)(size.X / 40) + 7 * (int)(size.Y / 40);

    private static DrawnArtwork FrameIn(Color color) => new(new Vector2(300, 400), (canvas, size) =>
    {
        // Radius, slant and seed match those of Plate for anything at least 42 on its shorter
        // side, so the frame follows the edge of a card of the same size. Change them together.
        using var frame = Sketch.Crooked(new Rect(default, size), 20, 3, seed: 4);
        // Nearly clear, so that the card beneath can still be read.
        canvas.Fill(frame, color with { A = 0.22f }, color with { A = 0.04f });
        canvas.Outline(frame, color, 8);
    })
    { Bleed = 8 };

    private static DrawnArtwork Plate(Color top, Color bottom, Color edge) => new(new Vector2(200, 80), (canvas, size) =>
    {
        // Thin plates get less slant, or it would eat up their shape: a height of 28 allows 2, and
        // 42 or more the full 3.
        using var shape = Sketch.Crooked(new Rect(default, size), 20, Math.Min(3, Math.Min(size.X, size.Y) / 14), seed: 4);
        canvas.Fill(shape, top, bottom);
        canvas.Outline(shape, edge, 3);
    })
    { Bleed = 5 };

    private static DrawnArtwork Raised(Color color) => new(new Vector2(300, 96), (canvas, size) =>
    {
        // The green channel sets buttons of equal size but different colour apart. A size of 300
        // by 96 starts from 7 + 7 * 2 = 21.
        using var shape = Sketch.Crooked(new Rect(default, size), 28, Math.Min(5, size.Y / 18), SeedOf(size) + (int)(color.G * 10));
        canvas.Shadow(shape, 6, 5);
        canvas.Outline(shape, Ink, 8);
        // This darker ground is the button's lower edge: the face, painted next, is shifted up by
        // the Lip and leaves the bottom 9 uncovered. The clip keeps that face from sticking out at
        // the top.
        canvas.Fill(shape, color.Darker(0.38f));
        canvas.Within(shape, () =>
        {
            canvas.Fill(shape, new Vector2(0, -Lip), color.Lighter(0.26f), color, color.Darker(0.08f));
            // Moves the light line down by 1, so within the clip it shows 3.5 thick at the top and
            // 1.5 at the bottom. Within takes the move back.
            canvas.Translate(0, 1);
            canvas.Outline(shape, Cream with { A = 0.22f }, 5);
        });
    })
    { Bleed = 22 };

    private static void DrawDot(SKCanvas canvas, Vector2 size)
    {
        // Takes the shorter side, so it stays round and centred in any rectangle.
        using var dot = Sketch.Circle(size / 2, Math.Min(size.X, size.Y) / 2);
        canvas.Fill(dot, Color.White);
        canvas.Outline(dot, Ink, 4);
    }

    private static void DrawRays(SKCanvas canvas, Vector2 size)
    {
        const int Count = 12;
        var (center, reach) = (size / 2, Math.Min(size.X, size.Y) / 2);
        // Fades out at the same distance as the tips of the rays, so their straight ends don't
        // show.
        using var fade = SKShader.CreateRadialGradient(
            new SKPoint(center.X, center.Y), reach, [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        for (var ray = 0; ray < Count; ray++)
        {
            // Rays stand 30 degrees apart and take 0.44 of that, about 13 degrees, which leaves
            // wider gaps between them.
            var (from, to) = (At(ray - 0.22f), At(ray + 0.22f));
            using var wedge = Sketch.Polygon(new(center.X, center.Y), new(from.X, from.Y), new(to.X, to.Y));
            canvas.DrawPath(wedge, paint);
        }

        // CosPi and SinPi count in half turns: ray 3 of 12 gives 0.5, a quarter turn.
        Vector2 At(float ray) => center + reach * new Vector2(float.CosPi(2 * ray / Count), float.SinPi(2 * ray / Count));
    }

    private static void DrawPanel(SKCanvas canvas, Vector2 size)
    {
        var (box, seed) = (new Rect(default, size), SeedOf(size));
        // The full slant of 14 is reached when the shorter side is 392; one of 280 gets 10.
        var slant = Math.Min(14, Math.Min(size.X, size.Y) / 28);
        using var frame = Sketch.Crooked(box, 54, slant, seed);
        // Sharing seed and slant with the frame moves its corners alike, which keeps the rim
        // between the two even.
        using var page = Sketch.Crooked(box.Inset(11), 46, slant, seed);
        using var shadow = Sketch.Crooked(box with { Y = 12 }, 54, slant, seed);
        canvas.Haze(shadow, Color.Hex(0x08041A, 0.6f), 70);
        canvas.Outline(frame, Ink, 10);
        using var rim = frame.Op(page, SKPathOp.Difference);
        // Op returns null when it fails. The whole frame can stand in for the rim, because the
        // page painted next covers its middle.
        canvas.Fill(rim ?? frame, Amber.Lighter(0.15f), Ember, Ember.Darker(0.25f));
        canvas.Fill(page, Night, Color.Hex(0x33286A), Violet);
        canvas.Within(page, () =>
        {
            // Houses take the full 150 from a height of 480 on; a panel 320 high gets 100.
            var town = Math.Min(150, size.Y / 3.2f);
            // One star for every 26,000 square units: 800 by 500 gets 15.
            canvas.Stars(box with { Height = size.Y * 0.55f }, (int)(size.X * size.Y / 26_000), Lilac with { A = 0.2f }, seed);
            canvas.Rooftops(new Rect(0, size.Y - town, size.X, town), Color.Hex(0x33265F), Color.Hex(0x543C62), seed);
            // The clip leaves only the inner half, which darkens the page towards its edge.
            canvas.Haze(page, Ink with { A = 0.6f }, 60);
        });
        // Comes last to cover the seam between rim and page.
        canvas.Outline(page, Ink, 4);
    }

    private static void DrawRibbon(SKCanvas canvas, Vector2 size)
    {
        // The sign mirrors one tail into the other, and the two drops keep them from matching
        // exactly. Both are painted before the band, which hides the 40 by which they reach under
        // it.
        foreach (var (edge, outwards, drop) in new[] { (0f, -1f, 20f), (size.X, 1f, 15f) })
        {
            using var tail = Sketch.Polygon(
                new(edge - outwards * 40, drop), new(edge + outwards * 62, drop + 5), new(edge + outwards * 34, drop + size.Y * 0.48f),
                new(edge + outwards * 56, drop + size.Y - 4), new(edge - outwards * 40, drop + size.Y - 8));
            canvas.Shadow(tail, 6, 5);
            canvas.Outline(tail, Ink, 9);
            canvas.Fill(tail, Ember, Ember.Darker(0.3f));
        }

        using var band = Sketch.Crooked(new Rect(default, size), 12, 7, SeedOf(size));
        canvas.Shadow(band, 7, 6);
        canvas.Outline(band, Ink, 9);
        canvas.Fill(band, Cream, Color.Hex(0xFBDFA6), Color.Hex(0xF2BF72));
        // Clipped to the band, the blurred stroke shades only inwards from its edge.
        canvas.Within(band, () => canvas.Outline(band, Ember with { A = 0.5f }, 10, blur: 7));
    }

    private static void DrawFocusMark(SKCanvas canvas, Vector2 size)
    {
        using var ring = Sketch.Crooked(new Rect(default, size), 36, 2, seed: 2);
        // The glow goes lowest, then ink, then white, which leaves 2.5 of ink on both sides of the
        // white line. Nothing is filled, so the marked control stays visible.
        canvas.Outline(ring, Amber with { A = 0.8f }, 12, blur: 7);
        canvas.Outline(ring, Ink, 11);
        canvas.Outline(ring, Color.White, 6);
    }

    private static void DrawDusk(SKCanvas canvas, Vector2 size)
    {
        var box = new Rect(default, size);
        // A straight box 2 larger on each side, so that its smoothed edges fall outside the
        // picture.
        using var sky = Sketch.Crooked(box.Inset(-2), 0, 0, seed: 0);
        // The radius follows the height alone, which keeps the moon round: at 1920 by 1080 it is
        // about 65.
        using var moon = Sketch.Circle(size * new Vector2(0.86f, 0.2f), size.Y * 0.06f);
        canvas.Fill(sky, Color.Hex(0x151A45), Color.Hex(0x37307A), Color.Hex(0x7B4A8C), Color.Hex(0xE0875F), Amber);
        canvas.Stars(box with { Height = size.Y / 2 }, 70, Cream with { A = 0.8f }, seed: 5);
        canvas.Outline(moon, Cream with { A = 0.5f }, 40, blur: 36);
        canvas.Fill(moon, Cream, Color.Hex(0xF7D9A0));
        // The paler, taller row must come first, as the dark one stands in front of it and hides
        // its lower part.
        canvas.Rooftops(new Rect(0, size.Y * 0.6f, size.X, size.Y * 0.4f), Color.Hex(0x53387A), Color.Hex(0xB9787A), seed: 11);
        canvas.Rooftops(new Rect(0, size.Y * 0.72f, size.X, size.Y * 0.28f), Night, Amber, seed: 3);
    }
}
