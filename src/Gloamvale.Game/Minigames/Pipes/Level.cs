namespace Gloamvale.Game.Minigames.Pipes;

/// <summary>One board: its pieces row by row, and the pairs of cells that have to be joined.</summary>
public sealed record Level(char[] Cells, List<Level.Path> Paths)
{
    /// <summary>Each "╶" is a source and each "╴" a destination. They pair up from the top; the last source feeds the rest.</summary>
    public static Level Parse(params string[] rows)
    {
        char[] cells = [.. string.Concat(rows)];
        var sources = IndicesOf('╶');
        return new(cells, [.. IndicesOf('╴').Select((destination, i) => new Path(sources[Math.Min(i, sources.Count - 1)], destination))]);

        List<int> IndicesOf(char piece) => [.. Enumerable.Range(0, cells.Length).Where(index => cells[index] == piece)];
    }

    public readonly record struct Path(int SourceIndex, int DestinationIndex);
}

/// <summary>The boards of one window, which all have one size.</summary>
public sealed class LevelsManager(int numberOfRows, int numberOfCols)
{
    public int NumberOfRows => numberOfRows;

    public int NumberOfCols => numberOfCols;

    public List<Level> Levels { get; init; } = [];
}

/// <summary>For boards that are made by code.</summary>
public static class LevelsManagerUtil
{
    public static Level CreateNewLevel(this LevelsManager manager)
    {
        manager.Levels.Add(new Level([.. new string(' ', manager.NumberOfRows * manager.NumberOfCols)], [default]));
        return manager.Levels[^1];
    }

    public static void RemoveLevels(this LevelsManager manager) => manager.Levels.Clear();

    public static void RemoveLevel(this LevelsManager manager, int index)
    {
        if (index >= 0 && index < manager.Levels.Count)
            manager.Levels.RemoveAt(index);
    }
}
