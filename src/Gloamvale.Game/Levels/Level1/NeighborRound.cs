namespace Gloamvale.Game.Levels.Level1;

/// <summary>Where the neighbour makes his rounds, by the numbers of his routes.</summary>
public enum NeighborRound
{
    Everywhere = 1,
    Downstairs,
    Upstairs,
}

/// <summary>The same for the tutorial, which keeps him in his yard.</summary>
public enum TutorialRound
{
    Yard = 1,
    GreenhouseAndPool,
    UnderTheWall,
    AwayFromThePool,
}
