/*
 * Sets children side by side, dividing the width left over among those that grow. Measure and
 * Arrange both begin with Spare, which stores Wanted for the children that don't grow. Only after
 * that may Wanted be read, and growing children get their width from Share instead.
 */
namespace Gloamvale.Engine.Interface.Layouts;

/// <summary>Children side by side. When it stretches, those without a height of their own are as high as the row.</summary>
public sealed record Row(float Spacing = 0, bool Stretches = false) : Layout
{
    internal override Vector2 Measure(ShownChildren children, float widthLimit)
    {
        var (spare, shares) = Spare(children, widthLimit);
        var total = new Vector2(-Spacing, 0);
        foreach (var child in children)
        {
            var size = child.Grow > 0 ? child.Measure(Share(child, spare, shares)) : child.Wanted;
            total = new Vector2(total.X + Spacing + size.X, Math.Max(total.Y, size.Y));
        }

        return Vector2.Max(total, Vector2.Zero);
    }

    internal override void Arrange(ShownChildren children, Rect room)
    {
        var (spare, shares) = Spare(children, room.Width);
        var x = room.X + (shares > 0 ? 0 : spare * Alignment.X);
        foreach (var child in children)
        {
            var width = child.Grow > 0 ? Share(child, spare, shares) : child.Wanted.X;
            // The width is settled first, because a growing child that isn't stretched is measured
            // at it to find its height.
            var height = Stretches ? child.Height ?? room.Height : child.Grow > 0 ? child.Measure(width).Y : child.Wanted.Y;
            child.Arrange(new Rect(x, room.Y + (room.Height - height) * Alignment.Y, width, height));
            x += width + Spacing;
        }
    }

    /// <summary>
    /// With 62 to spare, a Grow of 1 in 4 shares gives 15.5. MinSize wins over a smaller or
    /// negative share, so the children can then run past the room.
    /// </summary>
    private static float Share(Element child, float spare, float shares) => Math.Max(child.MinSize.X, spare * child.Grow / shares);

    private (float Spare, float Shares) Spare(ShownChildren children, float width)
    {
        var (spare, shares) = (width + Spacing, 0f);
        foreach (var child in children)
        {
            if (child.Grow <= 0)
                child.Wanted = child.Measure(width);
            spare -= Spacing + (child.Grow > 0 ? 0 : child.Wanted.X);
            shares += child.Grow;
        }

        return (spare, shares);
    }
}
