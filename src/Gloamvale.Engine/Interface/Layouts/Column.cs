/*
 * Stacks children downwards in two passes: the first stores each child's Wanted size and sums up
 * spare height and shares, the second turns these into rooms from top to bottom.
 */
namespace Gloamvale.Engine.Interface.Layouts;

/// <summary>Children below each other. Those without a width of their own are as wide as the column, unless it doesn't stretch.</summary>
public sealed record Column(float Spacing = 0, bool Stretches = true) : Layout
{
    internal override Vector2 Measure(ShownChildren children, float widthLimit)
    {
        // The first child's spacing cancels this, so two children get one gap.
        var total = new Vector2(0, -Spacing);
        foreach (var child in children)
        {
            var size = child.Measure(widthLimit);
            total = new Vector2(Math.Max(total.X, size.X), total.Y + Spacing + size.Y);
        }

        return Vector2.Max(total, Vector2.Zero);
    }

    internal override void Arrange(ShownChildren children, Rect room)
    {
        var (spare, shares) = (room.Height + Spacing, 0f);
        foreach (var child in children)
        {
            child.Wanted = child.Measure(room.Width);
            // A growing child takes only its spacing here: in a height of 100 with Spacing 4, a
            // child of 20 and a growing one leave 104 - 24 - 4 = 76.
            spare -= Spacing + (child.Grow > 0 ? 0 : child.Wanted.Y);
            shares += child.Grow;
        }

        var y = room.Y + (shares > 0 ? 0 : spare * Alignment.Y);
        foreach (var child in children)
        {
            var size = child.Wanted;
            var width = Stretches ? child.Width ?? room.Width : size.X;
            var height = child.Grow > 0 ? Math.Max(child.MinSize.Y, spare * child.Grow / shares) : size.Y;
            child.Arrange(new Rect(room.X + (room.Width - width) * Alignment.X, y, width, height));
            y += height + Spacing;
        }
    }
}
