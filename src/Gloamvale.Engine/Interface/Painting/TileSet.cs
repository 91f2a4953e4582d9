/*
 * Collects areas on a grid of square tiles: Mark sets each tile that an area touches, and Drain
 * cuts the marked tiles into rectangles, clearing them as it goes.
 */
namespace Gloamvale.Engine.Interface.Painting;

/// <summary>A coarse region of a surface: marked tiles, read back as a few rectangles that don't overlap.</summary>
internal sealed class TileSet(int width, int height)
{
    private const int Side = 32;

    private readonly int _columns = (width + Side - 1) / Side;
    private readonly bool[] _marked = new bool[(width + Side - 1) / Side * ((height + Side - 1) / Side)];

    private int Rows => _marked.Length / _columns;

    public void Mark(Rect area)
    {
        area = area.Intersect(new Rect(0, 0, width, height));
        if (area.IsEmpty)
            return;

        // Left rounds down and right, which is exclusive, rounds up: x from 30 to 40 marks columns
        // 0 and 1.
        var (left, right) = ((int)(area.X / Side), (int)MathF.Ceiling(Math.Min(area.End.X, width) / Side));
        for (var row = (int)(area.Y / Side); row < Rows && row * Side < area.End.Y; row++)
            Tiles(row, left, right).Fill(true);
    }

    /// <summary>Puts the marked region into the list and leaves nothing marked.</summary>
    public void Drain(List<Rect> into)
    {
        into.Clear();
        for (var first = Array.IndexOf(_marked, true); first >= 0; first = Array.IndexOf(_marked, true, first))
        {
            var (top, left) = Math.DivRem(first, _columns);
            var gap = Tiles(top, left, _columns).IndexOf(false);
            var right = gap < 0 ? _columns : left + gap;
            var bottom = top;
            // The top row is full up to right, so at least one tile is cleared and the search can
            // go on from first.
            while (bottom < Rows && !Tiles(bottom, left, right).Contains(false))
                Tiles(bottom++, left, right).Clear();
            // Whole tiles come out, so a rectangle can pass the surface's edge: a width of 100 has
            // 4 columns, reaching 128.
            into.Add(new Rect(left * Side, top * Side, (right - left) * Side, (bottom - top) * Side));
        }
    }

    private Span<bool> Tiles(int row, int left, int right) => _marked.AsSpan(row * _columns + left, right - left);
}
