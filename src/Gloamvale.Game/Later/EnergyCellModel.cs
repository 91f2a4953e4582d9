namespace Gloamvale.Game.Story.Mars;

/// <summary>Stands in for the energy cells of the third level, with what the hint popup needs of them. No level binds it yet.</summary>
public abstract class EnergyCellModel
{
    public abstract void ShowHighlightEnergyCells();
}
