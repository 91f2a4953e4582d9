using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Rewards.PromoCodes;

/// <summary>Mr Cao's counter and his till, behind the promo codes.</summary>
public static class ShopCounter
{
    private static readonly Color Brass = Color.Hex(0xE0A850);

    public static readonly Artwork Top = new DrawnArtwork(new Vector2(1500, 400), (canvas, size) =>
    {
        using var board = Sketch.Crooked(new Rect(0, 0, size.X, 190), 16, 6, seed: 3);
        using var front = Sketch.Polygon(new(40, 170), new(size.X - 40, 170), new(size.X - 56, size.Y - 8), new(56, size.Y - 8));
        canvas.Shadow(front, 14, 16);
        canvas.Outline(front, SkinColors.Ink, 9);
        canvas.Fill(front, Color.Hex(0x7A4630), Color.Hex(0x4C2A24));
        canvas.Within(front, () =>
        {
            using var seam = new SKPaint { StrokeWidth = 4, IsAntialias = true, Color = SkinColors.Ink.ToSkia().WithAlpha(90) };
            for (var x = 180f; x < size.X; x += 190)
                canvas.DrawLine(x, 170, x, size.Y, seam);
        });
        canvas.Outline(board, SkinColors.Ink, 9);
        canvas.Fill(board, Color.Hex(0xC98A58), Color.Hex(0xA5663F));
        using var grain =
            Sketch.Path($"M30 44Q{size.X / 2} 62 {size.X - 40} 40M120 96Q{size.X / 2} 82 {size.X - 90} 104M40 146H{size.X - 300}");
        canvas.Outline(grain, Color.Hex(0x6B3C2A, 0.4f), 3);
    })
    { Bleed = 40 };

    public static readonly Artwork Till = new DrawnArtwork(new Vector2(560, 480), (canvas, size) =>
    {
        using var box = Sketch.Crooked(new Rect(20, 180, 520, 290), 26, 5, seed: 4);
        using var display = Sketch.Crooked(new Rect(130, 10, 300, 110), 16, 5, seed: 6);
        using var neck = Sketch.Polygon(new(230, 110), new(330, 110), new(350, 190), new(210, 190));
        using var keys = Sketch.Polygon(new(60, 200), new(500, 200), new(520, 330), new(40, 330));
        using var drawer = Sketch.Crooked(new Rect(30, 350, 500, 130), 12, 4, seed: 9);
        using var knob = Sketch.Circle(new Vector2(280, 415), 17);
        canvas.Shadow(box, 10, 12);
        foreach (var part in new[] { neck, box, display })
        {
            canvas.Outline(part, SkinColors.Ink, 9);
            canvas.Fill(part, Brass.Lighter(0.3f), Brass, Brass.Darker(0.3f));
        }

        using var glass = Sketch.Crooked(new Rect(154, 30, 252, 70), 8, 3, seed: 6);
        canvas.Fill(glass, SkinColors.Ink);
        canvas.Fill(keys, Brass.Darker(0.45f));
        for (var i = 0; i < 21; i++)
        {
            using var key = Sketch.Circle(new Vector2(92 + i % 7 * 63, 226 + i / 7 * 38), 15);
            canvas.Fill(key, i % 7 == 6 ? SkinColors.Berry : SkinColors.Cream);
            canvas.Outline(key, SkinColors.Ink, 4);
        }

        canvas.Outline(drawer, SkinColors.Ink, 8);
        canvas.Fill(drawer, Brass.Lighter(0.15f), Brass.Darker(0.2f));
        canvas.Fill(knob, SkinColors.Cream);
        canvas.Outline(knob, SkinColors.Ink, 5);
    })
    { Bleed = 30 };
}
