namespace Gloamvale.Engine.Interface.Layouts;

/// <summary>Children in cells of one size, row by row. Without a number of columns there are as many as fit.</summary>
public sealed record Grid(Vector2 CellSize, float Spacing = 0, int? Columns = null) : Layout
{
    /// <summary>Or it begins on the left like the others, and leaves a hole on the right.</summary>
    public bool CentersLastRow { get; init; }

    private Vector2 Step => CellSize + new Vector2(Spacing);

    internal override Vector2 Measure(ShownChildren children, float widthLimit)
    {
        var count = Count(children);
        var columns = ColumnsFor(count, widthLimit);
        return count == 0 ? default : new Vector2(columns, (count + columns - 1) / columns) * Step - new Vector2(Spacing);
    }

    internal override void Arrange(ShownChildren children, Rect room)
    {
        var count = Count(children);
        var columns = ColumnsFor(count, room.Width);
        var missing = CentersLastRow ? (columns - count % columns) % columns : 0;
        var origin = room.Position + (room.Size - Measure(children, room.Width)) * Alignment;
        var index = 0;
        foreach (var child in children)
        {
            var (row, column) = Math.DivRem(index++, columns);
            var indent = row == count / columns ? missing / 2f : 0;
            child.Arrange(new Rect(origin + new Vector2(column + indent, row) * Step, CellSize));
        }
    }

    private static int Count(ShownChildren children)
    {
        var count = 0;
        while (children.MoveNext())
            count++;
        return count;
    }

    private int ColumnsFor(int count, float width) => Math.Max(1, Columns ?? (int)Math.Min(count, (width + Spacing + 0.01f) / Step.X));
}
