/*
 * Paints the shop front, the counter and a pair of knitted brows in code, and holds the measures
 * of the blackboard. SpecialOfferPopupView lays its lines out by the same Board rectangle that the
 * shop front is painted with, so picture and text stay together when it changes.
 */
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>Mr Cao's corner: his shop's front with a blackboard, and the brows that he knits over it.</summary>
internal static class SumArt
{
    public static readonly Vector2 StageSize = new(1040, 440);
    /// <summary>
    /// In units of the stage. Two chalk lines of 104 with a gap of 8, set 22 below the upper edge,
    /// need 238 of the 268 in height.
    /// </summary>
    public static readonly Rect Board = new(372, 116, 628, 268);

    public static readonly Color Chalk = Color.Hex(0xF3EFE4);

    public static readonly Artwork ShopFront = new DrawnArtwork(StageSize, DrawShopFront) { Bleed = 8 };

    public static readonly Artwork Counter = new DrawnArtwork(new Vector2(StageSize.X, 62), DrawCounter) { Bleed = 8 };

    /// <summary>Lies over his portrait, whose sides measure 512.</summary>
    public static readonly Artwork Frown = new DrawnArtwork(new Vector2(512), DrawFrown);

    private static readonly Color Wood = Color.Hex(0x8A5A35);

    private static void DrawShopFront(SKCanvas canvas, Vector2 size)
    {
        using var frame = Sketch.Crooked(new Rect(default, size), 26, 5, seed: 7);
        canvas.Within(frame, () =>
        {
            canvas.Fill(frame, Color.Hex(0x3A2B6C), SkinColors.Night);
            for (var board = 0; board < 8; board++)
            {
                using var plank = Sketch.Crooked(new Rect(board * size.X / 8 + 3, -20, size.X / 8 - 6, size.Y + 40), 4, 4, board);
                // Even and odd boards differ only in opacity, so the night colour behind shows
                // through them unevenly.
                canvas.Fill(plank, SkinColors.Violet with { A = board % 2 == 0 ? 0.35f : 0.5f });
            }

            using var slate = Sketch.Crooked(Board, 10, 4, seed: 5);
            canvas.Shadow(slate, 12, 10);
            // The wider ink line lies under the narrower wood, so a dark rim remains around the
            // wooden frame. The slate is filled last and covers the inner part of both.
            canvas.Outline(slate, SkinColors.Ink, 32);
            canvas.Outline(slate, Wood.Lighter(0.1f), 22);
            canvas.Fill(slate, Color.Hex(0x24413C), Color.Hex(0x1B2F30));
            using var dust = Sketch.Crooked(Board.Inset(new Insets(60, 90, 160, 40)), 60, 20, seed: 8);
            // Only a wide, blurred and very faint outline is drawn, which reads as wiped chalk.
            canvas.Outline(dust, Chalk with { A = 0.07f }, 60, blur: 24);
            // Comes last, over the tops of the boards. Its 82 units end above the blackboard,
            // which starts at 116.
            canvas.DrawAwning(size.X, 82, stripes: 12);
        });
        canvas.Outline(frame, SkinColors.Ink, 6);
    }

    private static void DrawCounter(SKCanvas canvas, Vector2 size)
    {
        using var top = Sketch.Crooked(new Rect(default, size), 12, 4, seed: 2);
        canvas.Outline(top, SkinColors.Ink, 8);
        canvas.Fill(top, Wood.Lighter(0.2f), Wood, Wood.Darker(0.4f));
    }

    private static void DrawFrown(SKCanvas canvas, Vector2 size)
    {
        // The points below are in the portrait's own 512 units, and the scale fits them to
        // whatever size is asked for. At 512 it is 1.
        canvas.Scale(size.X / 512, size.Y / 512);
        // The patches of skin go first and cover what the portrait shows there; the new brows are
        // then painted onto them.
        using var leftSkin = Sketch.Polygon(new(158, 158), new(226, 158), new(226, 188), new(158, 192));
        using var rightSkin = Sketch.Polygon(new(231, 158), new(308, 158), new(314, 190), new(231, 188));
        canvas.Fill(leftSkin, Color.Hex(0xD8AB7F));
        canvas.Fill(rightSkin, Color.Hex(0xDCB083));
        // The inner ends lie lower than the outer ones, at y 184 to 198 against 154 to 160, which
        // gives the frown.
        using var left = Sketch.Polygon(new(160, 160), new(172, 154), new(222, 184), new(218, 198));
        using var right = Sketch.Polygon(new(308, 158), new(296, 152), new(240, 184), new(244, 198));
        canvas.Fill(left, Color.Hex(0x2E2A36));
        canvas.Fill(right, Color.Hex(0x2B2733));
    }
}
