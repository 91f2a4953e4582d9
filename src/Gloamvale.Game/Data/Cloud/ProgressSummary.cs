namespace Gloamvale.Game.Data.Cloud;

/// <summary>The three numbers by which a player tells two states of the game apart.</summary>
public record struct ProgressSummary
{
    public int availableLevels;
    public int apples;
    public int gems;

    public override readonly string ToString() => $"levels {availableLevels}, apples {apples}, gems {gems}";
}
