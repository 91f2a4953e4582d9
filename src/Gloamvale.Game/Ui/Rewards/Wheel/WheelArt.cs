/*
 * Paints the artwork of the wheel window in code: the brick wall with its pipes, the valve wheel
 * and its hub, a riveted plate, and the duck, drop, puff and bucket. The fields hold ready Artwork
 * for others to place, and the larger ones point to a private Draw method that gets a canvas and a
 * size. PipeHeight and WheelPlace tie the painting to the layout, because WheelOfFortuneView puts
 * the live wheel where DrawWall lets the two pipes meet. DrawWall and DrawValve read the Size of
 * their own field, so they can run only once that field is set.
 */
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Rewards.Wheel;

/// <summary>A valve wheel on the pipes behind the neighbour's house, and the duck that sits on it.</summary>
internal static class WheelArt
{
    /// <summary>
    /// The centre line of the level pipe, measured from the top in units of the 1920 by 1080 wall.
    /// WheelPlace is that of the upright pipe, from the left. The view anchors the wheel to both,
    /// so painting and control move together.
    /// </summary>
    public const float PipeHeight = 610;
    public const float WheelPlace = 770;

    public static readonly Artwork Wall = new DrawnArtwork(new Vector2(1920, 1080), DrawWall);

    public static readonly Artwork Valve = new DrawnArtwork(new Vector2(700), DrawValve) { Bleed = 14 };

    /// <summary>
    /// The circle takes up the full 150, so half of its 8 wide outline lies outside the size. Keep
    /// Bleed in step when the outline grows.
    /// </summary>
    public static readonly Artwork Hub = new DrawnArtwork(new Vector2(150), DrawHub) { Bleed = 8 };

    public static readonly Artwork Plate = new DrawnArtwork(new Vector2(176, 186), DrawPlate) { Bleed = 14 };

    public static readonly Artwork Duck = Icons.Painted(
        ("M4.4 13.4C0.8 12.4 0.6 17.6 3.6 20.4L7 19.6Z", Amber.Darker(0.08f)),
        ("M19.6 13.4C23.2 12.4 23.4 17.6 20.4 20.4L17 19.6Z", Amber.Darker(0.08f)),
        ("M12 11.4C17.4 11 21 14 20.4 18.2C20 21.6 16.6 23 12 23C7.4 23 4 21.6 3.6 18.2C3 14 6.6 11 12 11.4Z", Amber));

    /// <summary>It nods by itself.</summary>
    public static readonly Artwork DuckHead = Icons.Painted(
        ("M10.6 3.4 10.2 0.8 12 2 13.6 0.6 13.6 3.4Z", Amber),
        ("M12 2.6C17.6 2.6 20.4 6.4 20.2 11C20 16.2 16.8 19.4 12 19.4C7.2 19.4 4 16.2 3.8 11C3.6 6.4 6.4 2.6 12 2.6Z", Amber),
        ("M9 6.6A2.1 2.6 0 1 1 8.9 6.6ZM15.1 6.6A2.1 2.6 0 1 1 15 6.6Z", Color.White),
        ("M9.4 8.4A0.8 1.1 0 1 1 9.3 8.4ZM14.7 8.4A0.8 1.1 0 1 1 14.6 8.4Z", Ink),
        ("M7.4 13Q12 10.4 16.6 13Q16.4 15.4 13.6 17.2L12 21.6 10.4 17.2Q7.6 15.4 7.4 13Z", Ember));

    public static readonly Artwork Drop = Icons.Painted(("M12 2C15 8 18 11 18 15.6A6 6 0 0 1 6 15.6C6 11 9 8 12 2Z", Color.Hex(0x6CB8E8)));

    public static readonly Artwork Puff = new DrawnArtwork(new Vector2(160), (canvas, size) =>
    {
        // At 160 the circle has a radius of 20.8 and its outline a width of 44.8. Half of that is
        // more than the radius, so the ring closes into a soft disc without a hole.
        using var cloud = Sketch.Circle(size / 2, size.X * 0.13f);
        canvas.Outline(cloud, Cream with { A = 0.55f }, size.X * 0.28f, blur: size.X * 0.09f);
    });

    public static readonly Artwork Bucket = Icons.Painted(
        ("M3.2 7.4Q12 -4 20.8 7.4L19.6 7.8Q12 -1.6 4.4 7.8Z", Lilac.Darker(0.4f)),
        ("M3.4 7.6 20.6 7.2 18.2 22.4 6 22.6Z", Color.Hex(0x8A93B8)),
        ("M2.6 6.8Q12 4.4 21.4 6.6L21 9.2Q12 11 3 9.4Z", Color.Hex(0x5C86B8)));

    private static void DrawWall(SKCanvas canvas, Vector2 size)
    {
        const float Brick = 120;
        const float Course = 54;

        // Not stretched, or the pipe wouldn't lie behind the wheel in a window of another shape.
        var scale = MathF.Min(size.X / Wall.Size.X, size.Y / Wall.Size.Y);
        canvas.Scale(scale);
        // The whole canvas in wall units. At 1920 by 1200 the scale stays 1 and the box is 1200
        // high, so bricks and pipe go on to the real lower edge.
        var box = new Rect(default, size / scale);
        using var wall = Sketch.Crooked(box.Inset(-2), 0, 0, seed: 0);
        canvas.Fill(wall, Ink, Color.Hex(0x221842), Color.Hex(0x38255C));
        // The fixed seed gives the same bricks at each redraw.
        var random = new Random(8);
        for (var row = 0; row * Course < box.Height; row++)
        {
            // Odd rows start at -60, half a brick to the left, which staggers the joints and still
            // covers the left edge.
            for (var x = row % 2 * Brick / -2; x < box.Width; x += Brick)
            {
                using var brick = Sketch.Crooked(new Rect(x + 3, row * Course + 3, Brick - 6, Course - 6), 8, 4, random.Next(99));
                canvas.Fill(brick, Color.Lerp(Color.Hex(0x4A2F63), Color.Hex(0x6B3B58), random.NextSingle()) with { A = 0.34f });
            }
        }

        // The pipe comes from the left, holds the valve, and leaves by the floor.
        DrawPipe(canvas, new Rect(-40, PipeHeight - 46, WheelPlace + 70, 92), isUpright: false);
        // It ends 90 below the floor, so its lower outline stays out of sight. Drawn second, it
        // covers the end of the level pipe, which stops at 800, short of this one's right edge at
        // 816.
        DrawPipe(canvas, new Rect(WheelPlace - 46, PipeHeight, 92, box.Height - PipeHeight + 90), isUpright: true);
        // The first ring has its centre at 173, the place the view gives to its PipeJoint. Change
        // both together.
        foreach (var joint in new[] { new Rect(150, PipeHeight - 62, 46, 124), new Rect(WheelPlace - 62, 985, 124, 46) })
        {
            using var ring = Sketch.Crooked(joint, 10, 3, seed: 5);
            canvas.Fill(ring, Color.Hex(0xE39A5E), Color.Hex(0x8A4A34));
            canvas.Outline(ring, Ink, 6);
        }
        canvas.Haze(wall, Ink, 420);
    }

    private static void DrawPipe(SKCanvas canvas, Rect place, bool isUpright)
    {
        using var pipe = Sketch.Crooked(place, 30, 2, seed: 3);
        canvas.Shadow(pipe, 14, 12);
        canvas.Fill(pipe, Color.Hex(0xC97B4B), Color.Hex(0x9A5638), Color.Hex(0x5F3030));
        // The glint is a strip 10 thick along the left or upper side, so both pipes seem lit from
        // the same corner.
        using var glint = isUpright
            ? Sketch.Crooked(new Rect(place.X + 16, place.Y, 10, place.Height), 5, 1, seed: 1)
            : Sketch.Crooked(new Rect(place.X, place.Y + 14, place.Width, 10), 5, 1, seed: 1);
        canvas.Fill(glint, Cream with { A = 0.28f });
        canvas.Outline(pipe, Ink, 7);
    }

    private static void DrawValve(SKCanvas canvas, Vector2 size)
    {
        const float Middle = 350;
        canvas.Scale(size.X / Valve.Size.X);
        using var ring = Sketch.Circle(new Vector2(Middle), 300);
        using var spokes = SKPath.ParseSvgPathData(
            "M350 350Q420 250 350 50M350 350Q450 420 650 350M350 350Q280 450 350 650M350 350Q250 280 50 350");
        using var gleam = SKPath.ParseSvgPathData("M80 240A292 292 0 0 1 250 76M620 460A292 292 0 0 1 470 616");
        // Wide ink goes first and narrower colour over it, which leaves a rim of 8 on either side:
        // 62 against 46, 52 against 36. The coloured ring comes after the spokes and hides their
        // ends.
        canvas.Outline(ring, Ink, 62);
        canvas.Outline(spokes, Ink, 52);
        canvas.Outline(spokes, Berry.Darker(0.2f), 36);
        canvas.Outline(ring, Berry, 46);
        canvas.Outline(ring, Berry.Lighter(0.22f), 12);
        canvas.Outline(gleam, Cream with { A = 0.5f }, 9);
    }

    private static void DrawHub(SKCanvas canvas, Vector2 size)
    {
        var radius = size.X / 2;
        using var plate = Sketch.Circle(size / 2, radius);
        // Six corners, 60 degrees apart, at half the radius. For a size of 150 the first lies at
        // (112.5, 75).
        using var nut = Sketch.Polygon([.. Enumerable.Range(0, 6).Select(corner =>
            (SKPoint)(size / 2 + radius * 0.5f * new Vector2(float.CosPi(corner / 3f), float.SinPi(corner / 3f))))]);
        canvas.Fill(plate, Berry.Lighter(0.2f), Berry, Berry.Darker(0.3f));
        canvas.Outline(plate, Ink, 8);
        canvas.Fill(nut, Color.Hex(0xF2C27A), Color.Hex(0xA8683A));
        canvas.Outline(nut, Ink, 6);
    }

    private static void DrawPlate(SKCanvas canvas, Vector2 size)
    {
        using var tin = Sketch.Crooked(new Rect(default, size), 26, 8, seed: 6);
        canvas.Shadow(tin, 8, 7);
        canvas.Fill(tin, Color.Hex(0xE4E8F4), Color.Hex(0xA9B2CF), Color.Hex(0x7C86AB));
        canvas.Outline(tin, Ink, 7);
        canvas.Within(tin, () => canvas.Outline(tin, Color.White with { A = 0.5f }, 14));
        // The light edge has just been laid over the inner half of the first outline, so a thinner
        // one restores the dark line.
        canvas.Outline(tin, Ink, 5);
        foreach (var corner in new[] { new Vector2(0.13f, 0.12f), new(0.87f, 0.12f), new(0.13f, 0.88f), new(0.87f, 0.88f) })
        {
            using var rivet = Sketch.Circle(corner * size, 6);
            canvas.Fill(rivet, Color.Hex(0x59618A));
        }
    }
}
