/*
 * Turns the level's collision boxes into flat, textured quads for the minimap camera. The
 * constructor collects the boxes and the rectangle around them all, and Add lays one quad of that
 * size at a given height. Paint colours each box by its height against that floor, from the lowest
 * top to the highest, so that higher boxes cover lower ones.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Skin;
using SkiaSharp;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <summary>Draws a level's map from its collision boxes, so that the map can't differ from the place.</summary>
public sealed class MinimapPlates
{
    /// <summary>
    /// Also the background of the minimap camera, so the edge of a plate doesn't show against what
    /// lies beyond it.
    /// </summary>
    public static readonly Color Nothing = SkinColors.Night;

    /// <summary>
    /// The picture is square whatever the level's shape. Paint stretches the level to fill it, and
    /// the quad, sized to the extent, undoes the stretch.
    /// </summary>
    private const int Pixels = 1024;
    private const float EyeHeight = 1.7f;

    private readonly List<Box> _boxes;
    private readonly SKRect _extent;

    public MinimapPlates(LevelModel level)
    {
        // Paint relies on this order, as later boxes are drawn over earlier ones.
        _boxes = [.. level.All("Col_").Where(node => !node.Extras.Has("of") && !node.Extras.Flag("ceiling"))
            .Select(Box.Of).OrderBy(box => box.Top)];
        var corners = _boxes.SelectMany(box => box.Outline).ToList();
        // Min and Max throw on an empty list, so the level needs at least one box that passes the
        // filter. Y is north here, so Bottom is the northern edge.
        _extent = new SKRect(corners.Min(at => at.X), corners.Min(at => at.Y), corners.Max(at => at.X), corners.Max(at => at.Y));
    }

    /// <summary>Adds the plate of the floor at that height, or with <paramref name="fromAbove"/> one that shows the roofs.</summary>
    public SceneObject Add(SceneObject parent, float height, bool fromAbove = false)
    {
        var plate = parent.AddChild("MinimapPlate", new Vector3(_extent.MidX, height, _extent.MidY));
        (plate.Layer, plate.Angles) = (Layers.MiniMapRender, new Vector3(90, 0, 0));
        var picture = Picture.Sketch(Pixels, Pixels, canvas => Paint(canvas, height, fromAbove));
        var material = new Material(Shading.Unlit) { Picture = picture };
        plate.Add(new MeshRenderer(Shapes.Quad(_extent.Width, _extent.Height), material) { CastsShadow = false });
        return plate;
    }

    private static Color ColorOf(string surface) => Color.Hex(surface switch
    {
        "Grass" => 0x39584Fu,
        "Gravel" => 0x6C5C62u,
        "Wood" => 0x7A5648u,
        "Water" => 0x3F69A8u,
        "Tiles" => 0x6F6C94u,
        _ => 0x565078u,
    });

    private void Paint(SKCanvas canvas, float floor, bool fromAbove)
    {
        canvas.Clear(Nothing.ToSkia());
        canvas.Scale(Pixels / _extent.Width, -Pixels / _extent.Height);
        // Points are shifted first and scaled after. With north at 50 and south at 0, north comes
        // to row 0 and south to -50 * -20.48 = 1024.
        canvas.Translate(-_extent.Left, -_extent.Bottom);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 0.12f };
        // Boxes that begin at eye height or above would hide the floor, so only a plate seen from
        // above has them.
        foreach (var box in _boxes.Where(box => fromAbove || box.Bottom < floor + EyeHeight))
        {
            var rise = box.Top - floor;
            // On a floor at 0, a top at 2 is a wall, at 0.9 a lighter piece of furniture height,
            // at 0 plain ground and at -2 darkened. Stairs are tested first, as their tops would
            // otherwise pass for walls.
            var color = box.IsStairs && !fromAbove ? ColorOf(box.Surface).Lighter(0.12f)
                : rise > EyeHeight - 0.3f ? fromAbove && box.Bottom > floor + EyeHeight ? Color.Hex(0x8E6FA8) : SkinColors.Lilac
                : rise > 0.4f ? ColorOf(box.Surface).Lighter(0.22f)
                : ColorOf(box.Surface).Darker(rise < -1.5f ? 0.45f : 0);
            paint.Color = color.ToSkia();
            using var outline = Sketch.Polygon(box.Outline);
            canvas.DrawPath(outline, paint);
        }
    }

    /// <param name="Outline">As seen from above: x east, y north.</param>
    private readonly record struct Box(SKPoint[] Outline, float Bottom, float Top, string Surface, bool IsStairs)
    {
        public static Box Of(LevelNode node)
        {
            var (box, center) = (node.Object, node.Object.Position);

            // The two sides that lie flattest span the outline, however the box is turned.
            var sides = new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ }.Select(axis => box.ToWorld(axis) - center)
                .OrderBy(side => MathF.Abs(side.Y) / side.Length()).ToArray();
            // The three half sides add up their heights, which gives the half height of a tilted
            // box too.
            var half = sides.Sum(side => MathF.Abs(side.Y));
            Vector3[] corners = [sides[0] + sides[1], sides[0] - sides[1], -sides[0] - sides[1], sides[1] - sides[0]];
            SKPoint[] outline = [.. corners.Select(corner => new SKPoint(center.X + corner.X, center.Z + corner.Z))];
            // The sides are sorted by steepness, so the second is the steeper of the flat two. A
            // slope above about 6 degrees counts as stairs.
            var isStairs = MathF.Abs(sides[1].Y) > 0.1f * sides[1].Length();
            return new Box(outline, center.Y - half, center.Y + half, node.Extras.Text("surface") ?? "", isStairs);
        }
    }
}
