namespace Gloamvale.Game.Contracts;

/// <summary>What a task of the season pass can count of online matches. Records name them.</summary>
public enum PvPTaskStat
{
    None = 0,
    Play = 1,
    Win = 2,

    /// <summary>Never frozen in a match that was won.</summary>
    FlawlessWin = 3,
    Freeze = 4,
    Score = 5,
}

/// <summary>The player's online matches in numbers that only grow.</summary>
public interface IPvPTaskStats
{
    int Get(PvPTaskStat stat);
}
