namespace Gloamvale.Game.Minigames.Pipes;

public static class GridUtil
{
    /// <summary>
    /// The cells that are joined to one, through openings that face each other. It is itself among them once it has a neighbour.
    /// </summary>
    public static HashSet<int> FindNetwork(IReadOnlyList<Sides> cells, int fromIndex, int columns)
    {
        HashSet<int> reached = [];
        Queue<int> queue = new([fromIndex]);
        while (queue.TryDequeue(out var index))
        {
            var column = index % columns;
            Reach(index, Sides.Right, column < columns - 1 ? index + 1 : -1);
            Reach(index, Sides.Left, column > 0 ? index - 1 : -1);
            Reach(index, Sides.Top, index - columns);
            Reach(index, Sides.Bottom, index + columns);
        }
        return reached;

        void Reach(int from, Sides side, int to)
        {
            if (to >= 0 && to < cells.Count && cells[from].HasFlag(side) && cells[to].HasFlag(side.Turned().Turned()) && reached.Add(to))
                queue.Enqueue(to);
        }
    }
}
