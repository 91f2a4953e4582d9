/*
 * Paints the doorstep, the inside, the box and the lid of a parcel in code. Each artwork pairs a
 * size with a painter, and the painters work from the size they are handed. Box and lid also take
 * the colour of the tape, so they are made on request, while the other two are shared. Most shapes
 * go down as shadow, outline and fill in that order, so that the fill covers the inner part of the
 * outline. Fixed seeds give the crooked edges the same shape at each painting.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>What a parcel and its place are painted with. The pieces fit together at the sizes given here.</summary>
internal static class ParcelArt
{
    /// <summary>
    /// Static fields are set in the order they are written, so the sizes have to stand above the
    /// artworks that take them.
    /// </summary>
    public static readonly Vector2 StageSize = new(1040, 480);
    public static readonly Vector2 BoxSize = new(500, 180);
    /// <summary>
    /// 40 wider than the box, so a centred lid juts out by 20 on either side.
    /// </summary>
    public static readonly Vector2 LidSize = new(540, 64);

    /// <summary>The foot of a door with light behind it, the step, and the mat.</summary>
    public static readonly Artwork Doorstep = new DrawnArtwork(StageSize, DrawDoorstep) { Bleed = 8 };

    /// <summary>The far side of the open box, behind the things.</summary>
    public static readonly Artwork Inside = new DrawnArtwork(new Vector2(BoxSize.X, 60), DrawInside) { Bleed = 8 };

    private static readonly Color Board = Color.Hex(0xC98F55);
    private static readonly Color Mat = Color.Hex(0x8A5A35);
    private static readonly Color Wood = Color.Hex(0x6A3F4C);
    private static readonly Color Stone = Color.Hex(0x7F75A8);

    /// <summary>
    /// Makes a new artwork at each call, so a caller should keep the result and not ask for it
    /// again and again.
    /// </summary>
    public static Artwork Box(Color tape) => new DrawnArtwork(BoxSize, (canvas, size) => DrawBox(canvas, size, tape)) { Bleed = 20 };

    public static Artwork Lid(Color tape) => new DrawnArtwork(LidSize, (canvas, size) => DrawLid(canvas, size, tape)) { Bleed = 20 };

    private static void DrawDoorstep(SKCanvas canvas, Vector2 size)
    {
        var box = new Rect(default, size);
        // At a height of 480 the sill lies at 268.8 and the edge of the step at 288. Door, light,
        // step and mat are all measured from these two.
        var (sill, edge) = (size.Y * 0.56f, size.Y * 0.6f);
        using var frame = Sketch.Crooked(box, 26, 5, seed: 7);
        canvas.Within(frame, () =>
        {
            canvas.Fill(frame, Wood.Darker(0.7f), Wood.Darker(0.25f));
            const int Planks = 8;
            for (var plank = 0; plank < Planks; plank++)
            {
                var width = size.X / Planks;
                // At a width of 1040 a plank has 130 units and fills 124, which leaves a dark gap
                // of 6. It ends at sill - 6, just where the light begins. Its index is the seed,
                // so neighbours differ in their edges.
                using var board = Sketch.Crooked(new Rect(plank * width + 3, -30, width - 6, sill + 24), 5, 3, plank);
                // Every other plank is darker by 0.08 in the middle tone.
                canvas.Fill(board, Wood.Darker(0.72f), Wood.Darker(plank % 2 * 0.08f), Wood.Lighter(0.06f));
            }

            using var plate = Sketch.Crooked(new Rect(60, sill - 92, size.X - 120, 70), 8, 3, seed: 2);
            canvas.Fill(plate, SkinColors.Ember.Darker(0.35f), SkinColors.Ember.Darker(0.1f));
            canvas.Outline(plate, SkinColors.Ink with { A = 0.7f }, 4);

            // Light under the door.
            using var light = Sketch.Crooked(new Rect(0, sill - 6, size.X, 14), 0, 0, seed: 1);
            // The blurred glow goes first, so that the bright strip stays sharp on top of it.
            canvas.Outline(light, SkinColors.Amber with { A = 0.8f }, 46, blur: 24);
            canvas.Fill(light, SkinColors.Cream, SkinColors.Amber);

            // Starts at 276 for a height of 480, just above the lower end of the light at 276.8,
            // so no gap shows between them.
            using var step = Sketch.Crooked(new Rect(-20, edge - 12, size.X + 40, size.Y), 0, 0, seed: 3);
            canvas.Fill(step, Stone.Lighter(0.35f), Stone, Stone.Darker(0.5f));
            // 70 percent of the width at the far side and 90 at the near one, which makes the mat
            // seem to lie flat.
            using var mat = Sketch.Polygon(
                new(size.X * 0.15f, edge + 8), new(size.X * 0.85f, edge + 2),
                new(size.X * 0.95f, size.Y - 22), new(size.X * 0.05f, size.Y - 16));
            canvas.Shadow(mat, 8, 6);
            canvas.Outline(mat, SkinColors.Ink, 8);
            canvas.Fill(mat, Mat.Darker(0.15f), Mat.Lighter(0.16f));
            // The strokes are strewn over the full width and reach past the lower end, so the mat
            // has to clip them.
            canvas.Within(mat, () => Bristles(canvas, size, edge));
            canvas.Haze(frame, SkinColors.Ink with { A = 0.5f }, 56);
        });
        // Drawn outside the clip, which would cut away the outer part of the line.
        canvas.Outline(frame, SkinColors.Ink, 6);
    }

    private static void Bristles(SKCanvas canvas, Vector2 size, float top)
    {
        // The fixed seed puts the bristles in the same places each time the artwork is painted.
        var random = new Random(5);
        using var bristles = new SKPathBuilder();
        for (var i = 0; i < 900; i++)
        {
            var (x, y) = (random.Between(0, size.X), random.Between(top, size.Y));
            bristles.MoveTo(x, y);
            bristles.LineTo(x + random.Between(-4, 4), y + random.Between(5, 11));
        }

        // All strokes form one path and are drawn in one go, so the half-clear colour does not
        // grow darker where they cross.
        using var all = bristles.Detach();
        canvas.Outline(all, Mat.Darker(0.5f) with { A = 0.45f }, 2);
    }

    private static void DrawInside(SKCanvas canvas, Vector2 size)
    {
        // Narrows from 488 at the bottom to 432 at the top for a width of 500, as a wall does that
        // stands further back.
        using var back = Sketch.Polygon(new(6, size.Y), new(34, 6), new(size.X - 34, 4), new(size.X - 6, size.Y));
        canvas.Outline(back, SkinColors.Ink, 8);
        canvas.Fill(back, Board.Darker(0.45f), Board.Darker(0.8f));
    }

    private static void DrawBox(SKCanvas canvas, Vector2 size, Color tape)
    {
        using var front = Sketch.Crooked(new Rect(default, size), 8, 5, seed: 3);
        // Reaches 10 past the box above and below, so its uneven ends fall outside the clip.
        using var strip = Sketch.Crooked(new Rect(size.X * 0.44f, -10, size.X * 0.12f, size.Y + 20), 0, 3, seed: 6);
        canvas.Shadow(front, 10, 8);
        canvas.Outline(front, SkinColors.Ink, 10);
        canvas.Fill(front, Board.Lighter(0.2f), Board, Board.Darker(0.28f));
        canvas.Within(front, () =>
        {
            canvas.Fill(strip, tape.Lighter(0.1f), tape.Darker(0.2f));
            canvas.Outline(front, Board.Darker(0.5f) with { A = 0.5f }, 16, blur: 9);
        });
    }

    private static void DrawLid(SKCanvas canvas, Vector2 size, Color tape)
    {
        using var lid = Sketch.Crooked(new Rect(default, size), 10, 5, seed: 9);
        // On a width of 540 the tape starts 29.7 left of the middle and is 59.4 wide; on the box
        // of 500 it starts 30 left and is 60 wide. The two strips therefore meet when box and lid
        // are centred, and a change to either size or share must keep that.
        using var strip = Sketch.Crooked(new Rect(size.X * 0.445f, -10, size.X * 0.11f, size.Y + 20), 0, 3, seed: 6);
        canvas.Shadow(lid, 6, 5);
        canvas.Outline(lid, SkinColors.Ink, 10);
        canvas.Fill(lid, Board.Lighter(0.34f), Board.Lighter(0.05f));
        // Lighter than the tape on the box, in keeping with the lighter board of the lid.
        canvas.Within(lid, () => canvas.Fill(strip, tape.Lighter(0.25f), tape));
    }
}
