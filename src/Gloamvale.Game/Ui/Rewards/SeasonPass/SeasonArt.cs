using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>What the season's notebook is made of besides paper.</summary>
internal static class SeasonArt
{
    public const float PegHeight = 46;

    public static readonly Artwork Badge = Icons.Sign(
        "M12 2.4 14.6 5 18.2 4.6 18.6 8.2 21.4 10.6 19.5 13.7 20 17.3 16.5 18 14.5 21 12 19.6 9.5 21 7.5 18 4 17.3 4.5 13.7 2.6 10.6"
        + " 5.4 8.2 5.8 4.6 9.4 5Z"
        + "M6.8 11.4Q12 6.6 17.2 11.4Q12 16.2 6.8 11.4Z",
        "M12 9.5A1.9 1.9 0 1 1 11.9 9.5Z",
        width: 1.9f);

    public static readonly Artwork Peg = new DrawnArtwork(new Vector2(18, PegHeight), (canvas, size) =>
    {
        using var wood = Sketch.Crooked(new Rect(default, size), 6, 2, seed: 3);
        using var spring = Sketch.Path($"M-2 {size.Y * 0.46f}H{size.X + 2}");
        canvas.Fill(wood, Color.Hex(0xF0C98E), Color.Hex(0xC78F52));
        canvas.Outline(wood, SkinColors.Ink, 3);
        canvas.Outline(spring, SkinColors.Ink, 7);
        canvas.Outline(spring, Color.Hex(0xC0C5D4), 3);
    })
    { Bleed = 6 };

    /// <summary>A board that the neighbour has nailed up.</summary>
    public static readonly Artwork Sign = new DrawnArtwork(new Vector2(700, 250), (canvas, size) =>
    {
        using var board = Sketch.Crooked(new Rect(default, size), 6, 7, seed: 6);
        canvas.Fill(board, new Vector2(4, 7), Color.Hex(0x3A2418, 0.3f));
        canvas.Fill(board, Color.Hex(0x9A6640), Color.Hex(0x70452C));
        canvas.Within(board, () =>
        {
            for (var y = size.Y / 3; y < size.Y - 9; y += size.Y / 3)
            {
                using var gap = Sketch.Path($"M0 {y}Q{size.X / 2} {y + 5} {size.X} {y - 2}");
                using var grain = Sketch.Path($"M{size.X * 0.2f} {y - 30}Q{size.X / 2} {y - 20} {size.X * 0.9f} {y - 32}");
                canvas.Outline(gap, Color.Hex(0x4D2E20), 4);
                canvas.Outline(grain, Color.Hex(0x7A4A2C, 0.5f), 2);
            }
        });
        foreach (var corner in (Vector2[])[new(18, 18), new(size.X - 18, 18), new(18, size.Y - 18), new(size.X - 18, size.Y - 18)])
        {
            using var nail = Sketch.Circle(corner, 5);
            canvas.Fill(nail, Color.Hex(0x4A4A63));
        }

        canvas.Outline(board, SkinColors.Ink, 4);
    })
    { Bleed = 16 };

    private static readonly Artwork Stamp = new DrawnArtwork(new Vector2(190, 74), (canvas, size) =>
    {
        using var outer = Sketch.Crooked(new Rect(new Vector2(4), size - new Vector2(8)), 14, 3, seed: 8);
        using var inner = Sketch.Crooked(new Rect(new Vector2(13), size - new Vector2(26)), 8, 2, seed: 9);
        canvas.Fill(outer, Paper.Cream with { A = 0.85f });
        canvas.Outline(outer, Paper.Green, 6);
        canvas.Outline(inner, Paper.Green, 2.5f);
    })
    { Bleed = 6 };

    /// <summary>A washing line that hangs lowest where something hangs from it: first after the offset, and then every so often.</summary>
    public static Artwork Rope(float offset, float distance) => new DrawnArtwork(new Vector2(distance, 30), (canvas, size) =>
    {
        using var line = new SKPathBuilder();
        line.MoveTo(0, 4);
        for (var x = offset; x < size.X; x += distance)
            line.QuadTo(x, size.Y, Math.Min(size.X, x + distance / 2), 4);
        using var rope = line.Detach();
        using var twist = SKPathEffect.CreateDash([9, 7], 0);
        using var strands = new SKPaint { IsStroke = true, StrokeWidth = 3, IsAntialias = true, PathEffect = twist, Color = 0xFFB98E58 };
        canvas.Outline(rope, SkinColors.Ink with { A = 0.8f }, 9);
        canvas.Outline(rope, Color.Hex(0xEBD3A4), 5);
        canvas.DrawPath(rope, strands);
    })
    { Bleed = 8 };

    /// <summary>"Done", by a rubber stamp.</summary>
    public static Image AddStamp(this Element note)
    {
        var stamp = note.AddImage("Done", Stamp).Sized(168, 66).Turned(-9);
        stamp.AddStyled("Word", "PASS_DONE", SkinText.Lettered, 34, Paper.Green).Filling(new Insets(16, 0)).Wraps = false;
        return stamp;
    }

    /// <summary>A strip of tape, as it holds a photograph.</summary>
    public static void AddTape(this Element photo, float turn) =>
        photo.AddImage("Tape", color: SkinColors.Amber with { A = 0.65f }).At(Anchor.Top, 0, -16).Sized(92, 32).Turned(turn);
}
