using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Minigames.Pipes;

/// <summary>In clockwise order.</summary>
[Flags]
public enum Sides
{
    None = 0,
    Top = 1,
    Right = 2,
    Bottom = 4,
    Left = 8,
}

/// <summary>One kind of piece. Without a sprite it can't be seen, and turns all the same.</summary>
public sealed record PipeData(char Identifier, Sides Openings, Artwork? Sprite, Artwork? ConnectSprite);

/// <summary>The kinds of piece, each named by the line-drawing character that looks like it.</summary>
public static class PipesManager
{
    // A character's place is the sum of its open sides.
    private const string Identifiers = " ╵╶└╷│┌├╴┘─┴┐┤┬┼";

    public static readonly IReadOnlyList<PipeData> Pipes =
    [
        .. Identifiers
            .Select((identifier, sides) => new PipeData(identifier, (Sides)sides, Wire((Sides)sides, false), Wire((Sides)sides, true)))
            .Skip(1),
    ];

    /// <summary>Whatever names no kind is an empty cell.</summary>
    public static PipeData? GetPipeByIdentifier(char identifier) => Pipes.FirstOrDefault(kind => kind.Identifier == identifier);

    /// <summary>A quarter turn clockwise.</summary>
    public static Sides Turned(this Sides sides) => (Sides)(((int)sides << 1 | (int)sides >> 3) & 15);

    private static DrawnArtwork Wire(Sides sides, bool isLive) => new(new Vector2(100), (canvas, size) =>
    {
        canvas.Scale(size.X / 100, size.Y / 100);
        (Sides Side, string Point)[] all = [(Sides.Top, "50 0"), (Sides.Right, "100 50"), (Sides.Bottom, "50 100"), (Sides.Left, "0 50")];
        var ends = all.Where(end => sides.HasFlag(end.Side)).Select(end => end.Point).ToList();
        using var wire = SKPath.ParseSvgPathData(
            ends is [var from, var to] ? $"M{from}C50 50 50 50 {to}" : string.Concat(ends.Select(end => $"M50 50L{end}")));
        var color = isLive ? SkinColors.Amber : Color.Hex(0x8E86BC);
        canvas.ClipRect(new SKRect(0, 0, 100, 100));
        if (isLive)
            canvas.Outline(wire, SkinColors.Ember with { A = 0.8f }, 34, blur: 6);
        canvas.Outline(wire, SkinColors.Ink, 25);
        canvas.Outline(wire, color.Darker(0.2f), 18);
        canvas.Outline(wire, color.Lighter(isLive ? 0.8f : 0.25f), 7, blur: 2);
        if (ends.Count < 3)
            return;

        using var joint = Sketch.Circle(new Vector2(50), 18);
        canvas.Fill(joint, color.Lighter(0.5f), color);
        canvas.Outline(joint, SkinColors.Ink, 4);
    });
}
