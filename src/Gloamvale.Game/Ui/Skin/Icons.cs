/*
 * Draws the icons of the interface from path data. Sign makes white ones from lines and filled
 * shapes, Painted makes shaded ones in colour, and both hand their drawing to OnGrid, which fits
 * the grid into whatever size is asked for. The fields keep one artwork for each icon, and other
 * classes call Sign and Painted for icons of their own.
 */
using SkiaSharp;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>Signs drawn on a grid of 24. All but the currencies are white, to be coloured by their image.</summary>
public static class Icons
{
    /// <summary>
    /// The path data and the line widths count in these units; only OnGrid deals with the real
    /// size.
    /// </summary>
    private const float Grid = 24;
    private const string StarShape = "M12.3 2.5 15 8.8 21.7 9.6 16.6 14.1 17.9 21 11.8 17.4 5.8 20.6 7.3 13.9 2.4 9.1 9.2 8.6Z";
    /// <summary>
    /// The notch at 12, 7.2 lies just under the lower end of LeafShape at 12.2, 6.6, so move the
    /// two together.
    /// </summary>
    private const string AppleShape =
        "M12 7.2C7 4 2.2 7.6 2.8 13.4C3.4 19 7.6 23.4 12 21.4C16.6 23.4 20.8 18.6 21.2 13C21.6 7.4 16.8 4.2 12 7.2Z";
    private const string LeafShape = "M12.2 6.6C12 3 14.8 1 19 1.6C18.6 5 16 6.8 12.2 6.6Z";
    private const string Speaker = "M3 9.5H6.5L11.5 5V19L6.5 14.7H3Z";

    public static readonly Artwork Close = Sign("M5.5 5Q12 11 18.5 19M18.8 5.5Q11.5 11.5 5.2 18.6", width: 3.8f);
    public static readonly Artwork Check = Sign("M4.5 13 9.5 18.5Q13.5 11 20 5.5", width: 3.8f);
    public static readonly Artwork Plus = Sign("M12.2 4.5 11.8 19.5M4.5 12.2 19.5 11.8", width: 3.8f);
    public static readonly Artwork Left = Sign("M15 4.5 7.5 12.2 15.4 19.5", width: 3.8f);
    public static readonly Artwork Right = Sign("M9 4.5 16.5 11.8 8.6 19.5", width: 3.8f);
    public static readonly Artwork TurnLeft = Sign("M20.5 7Q21 16.5 12 16.8Q7 16.8 4.2 13M9.8 11.8 3.6 11.6 3.4 18.2", width: 3);
    /// <summary>
    /// TurnLeft in a mirror: each x is 24 less the other's, as 20.5 becomes 3.5. A change to one
    /// belongs in both.
    /// </summary>
    public static readonly Artwork TurnRight = Sign("M3.5 7Q3 16.5 12 16.8Q17 16.8 19.8 13M14.2 11.8 20.4 11.6 20.6 18.2", width: 3);
    public static readonly Artwork Down = Sign("M5 8.5 12.2 16 19 8.2", width: 3.8f);
    public static readonly Artwork Play = Sign("", "M7 4 20 12.2 6.5 20Z");
    public static readonly Artwork Pause = Sign("M8.2 5 7.8 19M16 5 16.3 19", width: 4.6f);
    public static readonly Artwork Star = Sign("", StarShape);
    /// <summary>
    /// The doorway is part of the outline of the walls, not a hole. It is 5 wide, from 9.6 to 14.6,
    /// and the outline of 1.6 that Sign adds takes 0.8 from either side, which leaves 3.4 open.
    /// </summary>
    public static readonly Artwork Home =
        Sign("M2.5 12 12.6 3 21.5 11.4M17.5 7.5 17.9 3.6", "M6 12.8 12.5 7.3 18.3 12.6 18 20.5H14.6V14.6H9.6V20.5H6.4Z");
    public static readonly Artwork Lock = Sign("M8 10.5V7.5A4 4 0 0 1 16 7.3V10.5", "M5 11 19 10.6 18.6 20.8H5.5Z");
    public static readonly Artwork Sound = Sign("M15.3 9Q17.2 12 15.3 15M18.4 6Q23 12 18.4 18", Speaker);
    public static readonly Artwork Music =
        Sign("M9 17.5V5.5L19.5 3.5V15.5M9 9 19.5 7", "M3.6 18A2.6 2.4 0 1 1 3.6 18.1ZM14.1 16A2.6 2.4 0 1 1 14.1 16.1Z");
    public static readonly Artwork Cloud = Sign("", "M6.5 18.5A4.2 4.2 0 0 1 6.3 10.2A5.8 5.8 0 0 1 17.4 9.2A4.7 4.7 0 0 1 17.3 18.5Z");
    public static readonly Artwork Clock = Sign("M3 12A9 9 0 1 1 3 12.1ZM12 6.8V12.3L15.8 14.4");
    public static readonly Artwork Globe = Sign("M3 12A9 9 0 1 1 3 12.1ZM3 12H21M12 3Q5 12 12 21Q19 12 12 3", width: 2);
    public static readonly Artwork Copy = Sign("M9 8.8 20 8.5V20.5H9.2ZM4.5 15.5 4.2 3.8 15 3.5");
    /// <summary>
    /// The dot is a line only 0.1 long, so its size comes from the stroke's width. Other signs make
    /// their dots in the same way.
    /// </summary>
    public static readonly Artwork Info = Sign("M12 11 11.8 19.5M12.2 5V5.1", width: 4.2f);
    public static readonly Artwork Question =
        Sign("M7.5 8Q8 3.6 12.4 3.8Q17.6 4.4 16.4 9Q15.8 10.6 13.4 11.8Q12 12.6 12 14.8M12 20V20.1", width: 3.4f);
    public static readonly Artwork Warning = Sign("M12.4 3 22 20.2 2.2 20.6ZM12.2 9.8 12.1 13.8M12.1 17.2V17.3", width: 2.3f);
    public static readonly Artwork Video = Sign("M3 5.6 21 5V18.8L3.3 19Z", "M10.4 9.6 14.6 12 10.4 14.5Z", width: 2.3f);
    public static readonly Artwork Chat = Sign("M3.5 5 20.5 4.4 20.2 16H11.5L6.6 20.6 7 16H3.8ZM8 10.3H8.1M12 10.2H12.1M16 10.1H16.1");
    public static readonly Artwork Photo = Sign("M3 8H7.4L9 5H15L16.6 7.8H21L20.7 19.5H3.3ZM8.6 13.2A3.4 3.4 0 1 1 8.6 13.3Z", width: 2.3f);
    /// <summary>
    /// The two strings become one path. No space is needed between them, as the M that opens the
    /// second starts a new line by itself.
    /// </summary>
    public static readonly Artwork Gift = Sign(
        "M3.5 8.5H20.5V12.5H3.5ZM5.3 12.5 5.6 21H18.4L18.7 12.5M12 8.5V21"
        + "M12 8Q4.5 7.5 7 3.6Q10.6 2 12 8Q13.6 2 17 3.4Q19.5 7.5 12 8", width: 2.1f);
    /// <summary>
    /// The handle's control point lies above the grid at -1.5, but the curve goes only halfway to
    /// it from 10 and peaks at 4.25.
    /// </summary>
    public static readonly Artwork Basket =
        Sign("M2.8 10.2 21.2 10M4.6 10.5 6.8 20.3H17.4L19.4 10.3M7.8 10Q12 -1.5 16.2 10M10 14V17M14 14V17", width: 2.3f);
    public static readonly Artwork Door = Sign("M13 7.5V3.5L4.3 3.8 4.6 20.5H13V16.5M10 12H21M17.5 8.3 21.2 12 17.5 15.7");
    public static readonly Artwork Hanger = Sign("M12 9.5Q11.8 7.6 13.4 6.8Q15 5.2 13.2 3.8Q11 3 9.9 5.2M12 9.5 21.8 17.6 2.3 17.9Z");
    /// <summary>
    /// The two short lines are given as solids although they enclose nothing: filling them shows
    /// nothing, and the outline draws them at 1.6, thinner than the 2.3 of the rest.
    /// </summary>
    public static readonly Artwork Television =
        Sign("M3 8.6 21 8.2V18.4L3.3 18.6ZM8 3.4 12 8.4 16.4 3M7 18.6 6 21.6M17 18.4 18.2 21.6", "M8.4 12.4V13.4M15.4 12.2V13.2", 2.3f);
    public static readonly Artwork Calendar =
        Sign("M3.6 6 20.4 5.6V20.5L3.8 20.7ZM3.7 10.6 20.4 10.3M8.2 3.2V7.6M15.8 3V7.4M8.4 15.6 11 18 16 13.2", width: 2.3f);
    public static readonly Artwork Offline = Sign("M2.5 9Q12 0.8 21.5 9M6.3 13.2Q12 8.2 17.7 13.2M12 18.4V18.5M4.5 21 19.5 2.8");

    /// <summary>
    /// The ring's inner edge is at 5.6 less 1.8, so the hole has a radius of 3.8. Straight teeth
    /// reach 9 from the middle, and the slanting ones 6.4 both across and down, which is about 9 as
    /// well.
    /// </summary>
    public static readonly Artwork Gear = Sign(
        "M6.4 12A5.6 5.6 0 1 1 6.4 12.1ZM12 3V6M12 18V21M3 12H6M18 12H21"
        + "M5.6 5.6 7.7 7.7M16.3 16.3 18.4 18.4M18.4 5.6 16.3 7.7M7.7 16.3 5.6 18.4",
        width: 3.6f);

    public static readonly DrawnArtwork Apple = Painted(
        (AppleShape, Amber),
        (LeafShape, Moss.Lighter(0.2f)));

    /// <summary>Takes its colour from its image, as a team's apple does.</summary>
    public static readonly Artwork WhiteApple = Painted((AppleShape, Color.White), (LeafShape, Color.White));

    public static readonly Artwork Gem = Painted(
        ("M6.6 3.6 17.6 3.2 22.4 9.4 12.2 21.8 1.8 9.8Z", Color.Hex(0x5FB7F0)),
        ("M7.8 9.6 12 3.5 16.4 9.5 12.2 21.6Z", Color.Hex(0xA8E0FF)));

    public static readonly Artwork GoldStar = Painted((StarShape, Amber));

    /// <summary>A white sign from path data: lines, and shapes that are filled.</summary>
    public static Artwork Sign(string lines, string solids = "", float width = 2.6f) => OnGrid(canvas =>
    {
        // This runs when the icon is drawn, not when the field is set, so a mistake in path data
        // does not show until then.
        using var strokes = SKPath.ParseSvgPathData(lines);
        using var shapes = SKPath.ParseSvgPathData(solids);
        canvas.Outline(strokes, Color.White, width);
        canvas.Fill(shapes, Color.White);
        canvas.Outline(shapes, Color.White, 1.6f);
    });

    /// <summary>A picture in its own colours, from shapes that are shaded and outlined one over the other.</summary>
    public static DrawnArtwork Painted(params (string Shape, Color Color)[] parts) => OnGrid(canvas =>
    {
        // Later parts cover earlier ones, outlines included, so list them from back to front.
        foreach (var (data, color) in parts)
        {
            using var shape = SKPath.ParseSvgPathData(data);
            canvas.Fill(shape, color.Lighter(0.55f), color, color.Darker(0.2f));
            canvas.Outline(shape, Ink, 1.3f);
        }
    });

    private static DrawnArtwork OnGrid(Action<SKCanvas> draw) => new(new Vector2(48), (canvas, size) =>
    {
        // The shorter side decides, and the rest is shared out evenly: 96 by 48 gives a scale of 2
        // and moves the grid 24 to the right. The move has to come before the scale, as it is
        // counted in the units of the size.
        var scale = Math.Min(size.X, size.Y) / Grid;
        canvas.Translate((size - new Vector2(Grid * scale)) / 2);
        canvas.Scale(scale);
        draw(canvas);
    });
}
