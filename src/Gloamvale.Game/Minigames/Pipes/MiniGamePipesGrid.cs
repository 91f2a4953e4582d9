/*
 * Runs one board of the wire puzzle. BuildTheGrid picks a level at random, places one cell view
 * per character, marks the ends of each path and scrambles the rest. From then on a click on a
 * cell leads to CheckLevelComplete, which follows the openings from each source, lights the pieces
 * it reaches and, once each destination is joined, locks the cells and raises OnComplete. A cell's
 * place in _gridCells equals its index in the level, and the paths rely on that.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Pipes;

/// <summary>Lays out a board drawn by chance, scrambles it, and after each turn lights what is joined to a source.</summary>
public sealed class MiniGamePipesGrid(Element gridRoot, ViewPool viewPool, LevelsManager levels)
{
    private const int MostScrambles = 20;

    private readonly List<MinigamePipesCellView> _gridCells = [];
    private Level? _currentLevel;

    public event Action? OnComplete;

    public bool IsCurrentComplete { get; private set; }

    public async Task BuildTheGrid(CancellationToken token)
    {
        Clear();
        var level = gridRoot.Runtime.Random.Pick(levels.Levels);
        // The smaller quotient keeps the cells square and the whole board inside the root: 882 by
        // 630 with 7 columns and 5 rows gives 126 both ways.
        var side = MathF.Min(gridRoot.Width!.Value / levels.NumberOfCols, gridRoot.Height!.Value / levels.NumberOfRows);
        gridRoot.Layout = new Grid(new Vector2(side), Columns: levels.NumberOfCols);
        for (var index = 0; index < levels.NumberOfRows * levels.NumberOfCols; index++)
        {
            var cell = await viewPool.Place<MinigamePipesCellView>(nameof(MinigamePipesCellView), gridRoot, token);
            cell.Init(PipesManager.GetPipeByIdentifier(level.Cells[index]));
            cell.OnClick += CheckLevelComplete;
            _gridCells.Add(cell);
        }

        foreach (var (source, destination) in level.Paths)
        {
            _gridCells[source].MarkAsSource();
            _gridCells[destination].MarkAsDestination();
        }

        _currentLevel = level;
        // Has to follow the marking, which locks the ends so that they are not turned.
        Scramble(level);
        CheckLevelComplete();
    }

    public void Clear()
    {
        _gridCells.ForEach(cell => cell.OrNull()?.Push());
        _gridCells.Clear();
        (_currentLevel, IsCurrentComplete) = (null, false);
    }

    /// <summary>Does nothing while the board is still being laid.</summary>
    public void CheckLevelComplete()
    {
        if (_currentLevel is not { } level)
            return;
        if (level.Paths.Count == 0)
            gridRoot.Runtime.Log.Error("You need to define at least one path in level" + level);

        // A source with no joined neighbour is missing from its own network, so it stays unlit.
        var live = level.Paths.SelectMany(NetworkOf).ToHashSet();
        foreach (var (index, cell) in _gridCells.Index())
            cell.Pipe?.SetConnected(live.Contains(index));
        if (!(IsCurrentComplete = IsSolved(level)))
            return;

        // Stops further clicks, which could break the solved board or raise OnComplete again.
        _gridCells.ForEach(cell => cell.IsLockedRotation = true);
        OnComplete?.Invoke();
    }

    private void Scramble(Level level)
    {
        var tries = 0;
        // Turns the pieces at least once, and again while the board happens to be solved, for 20
        // rounds at most.
        do
        {
            foreach (var cell in _gridCells.Where(cell => !cell.IsLockedRotation))
                cell.Pipe?.RotateImmediate(gridRoot.Runtime.Random);
        }
        while (IsSolved(level) && ++tries < MostScrambles);
    }

    /// <summary>
    /// All is true for an empty list, so a level without paths needs the count to stay unsolved.
    /// </summary>
    private bool IsSolved(Level level) => level.Paths.Count > 0 && level.Paths.All(path => NetworkOf(path).Contains(path.DestinationIndex));

    /// <summary>
    /// Empty cells go in as None rather than being left out, which keeps the indexes in step.
    /// </summary>
    private HashSet<int> NetworkOf(Level.Path path) =>
        GridUtil.FindNetwork([.. _gridCells.Select(cell => cell.Pipe?.Openings ?? Sides.None)], path.SourceIndex, levels.NumberOfCols);
}
