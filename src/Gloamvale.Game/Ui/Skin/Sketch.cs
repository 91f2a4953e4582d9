/*
 * Builds Skia paths and paints them on a canvas for the skin's artwork. Crooked, Path, Polygon and
 * Circle return a new path that the caller has to dispose, and the canvas extensions paint such
 * paths. Whatever looks random comes from a seeded generator, so the same input gives the same
 * picture, and the order of the random draws is part of the result. Methods that move or clip the
 * canvas restore it before they return.
 */
using SkiaSharp;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The few strokes that all of the skin's artwork is made of.</summary>
public static class Sketch
{
    /// <summary>A rounded box as if cut out by hand: corners off by up to the slant, sides bowed. One seed, one shape.</summary>
    public static SKPath Crooked(Rect box, float radius, float slant, int seed)
    {
        var random = new Random(seed);
        // Clockwise from the top left, with y pointing down; the direction of the bow below relies
        // on this order.
        Vector2[] corners = [box.Position, new(box.End.X, box.Y), box.End, new(box.X, box.End.Y)];
        for (var i = 0; i < corners.Length; i++)
        {
            var inwards = Vector2.CopySign(Vector2.One, box.Center - corners[i]);
            // Corners move only inwards. Sideways it is by up to a full slant, up or down only at
            // every other corner, so an upright side loses height at one end alone.
            corners[i] += inwards * slant * new Vector2(random.NextSingle(), (i + seed) % 2 == 0 ? random.Between(0.6f, 1) : 0);
        }

        // Keeps the curves at both ends of an upright side from overlapping: a box 40 high with a
        // slant of 4 may lose 4 of its height, so each curve gets at most 18.
        radius = Math.Min(radius, Math.Min(box.Width, box.Height) / 2 - slant / 2);
        using var path = new SKPathBuilder();
        path.MoveTo(Towards(0, 1));
        for (var from = 0; from < corners.Length; from++)
        {
            var to = (from + 1) % corners.Length;
            var side = corners[to] - corners[from];
            // The side turned by a quarter points out of the box. This shifts a control point, so
            // the curve bulges by half of it: a side of 180 with a slant of 3 gets 0.6 to 2, and
            // bulges by 0.3 to 1.
            var bow = new Vector2(side.Y, -side.X) / side.Length() * Math.Min(slant * random.Between(0.2f, 0.9f), side.Length() / 90);
            // One curve runs to a radius before the next corner, the second rounds that corner, so
            // the last turn ends where MoveTo began.
            path.QuadTo((corners[from] + corners[to]) / 2 + bow, Towards(to, from));
            path.QuadTo(corners[to], Towards(to, (to + 1) % corners.Length));
        }

        path.Close();
        return path.Detach();

        SKPoint Towards(int from, int to) => corners[from] + Vector2.Normalize(corners[to] - corners[from]) * radius;
    }

    /// <summary>From path data with numbers in it, which the player's own decimal comma would break.</summary>
    public static SKPath Path(FormattableString data) => SKPath.ParseSvgPathData(FormattableString.Invariant(data));

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(points, true);
        return path.Detach();
    }

    public static SKPath Circle(Vector2 center, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(center.X, center.Y, radius, SKPathDirection.Clockwise);
        return path.Detach();
    }

    /// <summary>With several colours, they run from the shape's top to its bottom.</summary>
    public static void Fill(this SKCanvas canvas, SKPath shape, params Color[] colors)
    {
        var bounds = shape.Bounds;
        // Without positions Skia spaces the colours evenly: of three, the second lies at half
        // height. A single colour needs no shader.
        using var gradient = colors.Length == 1 ? null : SKShader.CreateLinearGradient(
            new SKPoint(0, bounds.Top), new SKPoint(0, bounds.Bottom), Array.ConvertAll(colors, ToSkia), SKShaderTileMode.Clamp);
        // Under a shader only the paint's alpha still counts, so opaque white leaves the gradient
        // as it is.
        using var paint =
            new SKPaint { IsAntialias = true, Color = gradient is null ? ToSkia(colors[0]) : SKColors.White, Shader = gradient };
        canvas.DrawPath(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, Vector2 offset, params Color[] colors)
    {
        canvas.Save();
        canvas.Translate(offset);
        canvas.Fill(shape, colors);
        canvas.Restore();
    }

    /// <summary>
    /// The stroke is centred on the path, so half of its width lies inside, and filling the shape
    /// afterwards hides that half.
    /// </summary>
    public static void Outline(this SKCanvas canvas, SKPath shape, Color color, float width, float blur = 0)
    {
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint =
            new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = ToSkia(color), MaskFilter = soft };
        (paint.StrokeCap, paint.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>
    /// Call it before the shape itself is painted, or the shadow lies on top.
    /// </summary>
    public static void Shadow(this SKCanvas canvas, SKPath shape, float drop, float blur)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = ToSkia(Color.Hex(0x08041A, 0.55f)), MaskFilter = soft };
        canvas.Save();
        canvas.Translate(0, drop);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>A soft band along a large shape, from ever narrower strokes: a blur would work through all of its area.</summary>
    public static void Haze(this SKCanvas canvas, SKPath shape, Color color, float width)
    {
        const int Layers = 12;
        // Layers pile up to a little less than the full alpha: 0.6 makes twelve of 0.05, together
        // about 0.46.
        using var paint = new SKPaint { IsStroke = true, Color = ToSkia(color with { A = color.A / Layers }) };
        for (var layer = Layers; layer > 0; layer--)
        {
            // The power crowds the strokes around the path: of a width of 70, layer 6 gets about
            // 25 instead of 35.
            paint.StrokeWidth = width * MathF.Pow((float)layer / Layers, 1.5f);
            canvas.DrawPath(shape, paint);
        }
    }

    /// <summary>Draws only inside the shape.</summary>
    public static void Within(this SKCanvas canvas, SKPath shape, Action draw)
    {
        // Restoring ends the clip and also undoes any move made by the callback, which raised
        // buttons rely on.
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        draw();
        canvas.Restore();
    }

    public static void Stars(this SKCanvas canvas, Rect sky, int count, Color color, int seed)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var (x, y, reach) = (sky.X + sky.Width * random.NextSingle(), sky.Y + sky.Height * random.NextSingle(), random.Between(3, 9));
            // Tips and waists take turns around the centre: with a reach of 8, the tip at 8 above
            // is followed by a point 2 right and 2 up.
            var waist = reach / 4;
            using var star = Polygon(
                new(x, y - reach), new(x + waist, y - waist), new(x + reach, y), new(x + waist, y + waist),
                new(x, y + reach), new(x - waist, y + waist), new(x - reach, y), new(x - waist, y - waist));
            canvas.Fill(star, color with { A = color.A * random.Between(0.35f, 1) });
        }
    }

    /// <summary>A row of leaning houses along the bottom of the strip, some with a light on.</summary>
    public static void Rooftops(this SKCanvas canvas, Rect strip, Color walls, Color lights, int seed)
    {
        var random = new Random(seed);
        // Everything is a share of the strip's height, which must be above zero for x to advance.
        // Eaves at most 0.62 up and a ridge at most 0.38 above them make 1, so no roof rises out
        // of the strip.
        var (unit, ground) = (strip.Height, strip.End.Y);
        using var street = Crooked(strip.Inset(new Insets(-2, unit * 0.8f, -2, -2)), 0, 0, seed);
        canvas.Fill(street, walls);
        for (var x = strip.X - unit / 4; x < strip.End.X;)
        {
            var (width, lean) = (unit * random.Between(0.42f, 0.75f), unit * random.Between(-0.06f, 0.06f));
            var eaves = ground - unit * random.Between(0.3f, 0.62f);
            var left = x + lean;
            var right = x + width + lean;
            var ridge = eaves - unit * random.Between(0.2f, 0.38f);
            var overhang = unit * 0.06f;
            using var house = Polygon(
                new(x, ground), new(left, eaves), new(left - overhang, eaves),
                new(left + width * random.Between(0.35f, 0.65f) + lean, ridge),
                new(right + overhang, eaves + lean / 2), new(right, eaves + lean / 2), new(x + width, ground));
            // The rising seed alters only the cut of chimney and window; their places still come
            // from the generator above.
            using var chimney =
                Crooked(new Rect(left + width * 0.72f, ridge + unit * 0.03f, unit * 0.08f, eaves - ridge), 0, unit / 70, seed++);
            using var window =
                Crooked(new Rect(left + width * random.Between(0.2f, 0.6f), eaves, unit * 0.09f, unit * 0.13f), 2, unit / 70, seed++);
            canvas.Fill(house, walls);
            canvas.Fill(chimney, walls);
            // Drawn for every house, lit or not, so the answer doesn't shift the houses that
            // follow. Three of five values light the window.
            if (random.Next(5) < 3)
                canvas.Fill(window, lights);
            // A step below the width overlaps the next house; a longer one leaves a gap above the
            // street.
            x += width * random.Between(0.92f, 1.1f);
        }
    }

    public static SKColor ToSkia(this Color color) => (SKColor)new SKColorF(color.R, color.G, color.B, color.A);
}
