using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Story.Mars;

/// <summary>Knows which cells are in the station already. Each counts once, however often it is reported.</summary>
public sealed class EnergyCellModel(Scene scene, EnergyCellDataHolder saved, DifficultyDataHolder difficulty)
{
    private readonly HashSet<string> _collectedCells =
        [.. (saved.Load(difficulty.GetCurrentDifficultyMode).EnergyCellsDto ?? []).Select(cell => cell.uid)];

    /// <summary>A text about the easiest cells that the station lacks.</summary>
    public string HintAtMissing =>
        Lacks(4, 5) ? "MARS_CELLS_FOUNTAIN" : Lacks(9, 10, 11) ? "MARS_CELLS_MOLEHILLS" : "MARS_CELLS_ELSEWHERE";

    /// <summary>False for a cell that is in the station already: that one leaves the level.</summary>
    public bool RegisterEnergyCell(EnergyCellView view)
    {
        if (!_collectedCells.Contains(view.Uid))
            return true;

        view.Push();
        return false;
    }

    public void SetCollectedEnergyCell(string uid)
    {
        saved.CollectEnergyCell(difficulty.GetCurrentDifficultyMode, uid);
        _collectedCells.Add(uid);
    }

    /// <summary>The station's charge.</summary>
    public int GetEnergyCellStatuses() => _collectedCells.Count;

    /// <summary>Also cells that the player has carried and dropped somewhere.</summary>
    public void ShowHighlightEnergyCells()
    {
        foreach (var cell in scene.GetAll<EnergyCellView>().Where(cell => cell.Object.IsActiveInHierarchy && !cell.IsInHands))
            cell.ShowHighlightEnergyCells();
    }

    private bool Lacks(params IEnumerable<int> cells) => cells.Any(number => !_collectedCells.Contains(EnergyCellSpawner.UidOf(number)));
}
