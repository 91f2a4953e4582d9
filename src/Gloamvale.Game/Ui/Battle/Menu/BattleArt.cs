/*
 * Supplies the menu's battle pictures: an emblem for a mode, the resource key of a map's picture,
 * and a drawing of the two teams for a team size. The emblems are painted from vector paths, while
 * the team drawings are built once by DrawTeams for sizes 1 to 4 and then handed out by Teams.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>What battles look like in the menu.</summary>
public static class BattleArt
{
    private static readonly Artwork Core = Icons.Painted(
        ("M8 6.5Q12 8.5 16 6.5Q15.6 10 14.2 11.5Q13.4 13.3 14.3 15Q16 16.5 16.6 20Q12 22 7.4 20Q8 16.5 9.7 "
        + "15Q10.6 13.3 9.8 11.5Q8.4 10 8 6.5Z",
            SkinColors.Cream),
        ("M6.8 5Q12 8.4 17.2 5Q16.8 7.8 15.6 9.4Q12 10.8 8.4 9.4Q7.2 7.8 6.8 5Z", SkinColors.Amber),
        ("M8.4 17Q12 15.4 15.6 17Q17 18.4 17.4 20.6Q12 23 6.6 20.6Q7 18.4 8.4 17Z", SkinColors.Amber),
        ("M12.2 6.4C12 3 14.4 1.2 18 1.8C17.2 4.8 15.4 6.6 12.2 6.4Z", SkinColors.Moss.Lighter(0.2f)));

    private static readonly Artwork Tower = Icons.Painted(
        ("M5 21V8H3.5V3.5H7V6H10V3.5H14V6H17V3.5H20.5V8H19V21Z", SkinColors.Berry), ("M9.5 21V14Q12 10.5 14.5 14V21Z", SkinColors.Ink));

    /// <summary>
    /// Index 0 holds size 1, so Teams subtracts one; a size of 0 or 5 throws there. A larger team
    /// needs a longer range here.
    /// </summary>
    private static readonly Artwork[] Sizes = [.. Enumerable.Range(1, 4).Select(DrawTeams)];

    /// <summary>
    /// A mode with no case of its own gets the apple instead of an exception.
    /// </summary>
    public static Artwork Of(PvPModeId mode) => mode switch
    {
        PvPModeId.TeamFight => Core,
        PvPModeId.Siege => Tower,
        _ => Icons.Apple,
    };

    /// <summary>
    /// The enum's name becomes part of the key, so renaming a map value also changes which picture
    /// is looked for.
    /// </summary>
    public static string KeyOf(PvPMapId map) => $"Pictures/Arenas/{map}";

    /// <summary>Over and under, as many heads as will play there.</summary>
    public static Artwork Teams(int size) => Sizes[size - 1];

    private static DrawnArtwork DrawTeams(int size) => new(new Vector2(200, 310), (canvas, box) =>
    {
        const float Pitch = 3.3f;
        var rows = (size + 1) / 2;
        // The head is the unit of all other measures, and the tighter side of the box sets it. In
        // a box of 200 by 310, size 1 gives min(40, 40.8) = 40, and size 3 with its two rows gives
        // min(40, 21.8) = 21.8.
        var head = Math.Min(box.X / 5, box.Y / (2 * rows * Pitch + 1));
        for (var i = 0; i < 2 * size; i++)
        {
            // The first half of the heads is the upper team. With size 3, i = 5 is the lower
            // team's third head: 5 % 3 = 2, hence row 1, column 0.
            var (side, row, column) = (i < size ? -1 : 1, i % size / 2, i % size % 2);
            // An odd last head is alone in its row, and its offset from the middle then comes to
            // 0.
            var inRow = Math.Min(2, size - 2 * row);
            var line = side * (rows * Pitch / 2 + 0.5f) + (row - (rows - 1) / 2f) * Pitch;
            var place = box / 2 + head * new Vector2((column - (inRow - 1) / 2f) * 2.3f, line - 0.8f);
            using var body = Sketch.Circle(place + new Vector2(0, head * 1.25f), head * 0.95f);
            using var face = Sketch.Circle(place, head * 0.62f);
            var color = side < 0 ? SkinColors.Berry : SkinColors.Blue;
            foreach (var (shape, fill) in new[] { (body, color), (face, SkinColors.Cream) })
            {
                canvas.Outline(shape, SkinColors.Ink, 5);
                canvas.Fill(shape, fill.Lighter(0.2f), fill);
            }
        }
    });
}
