/*
 * Keeps running totals of a player's matches in a saved struct: AddMatch counts one match into it
 * and saves, and Get picks the total that belongs to a stat, or 0 for an unknown one.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Battle.Progress;

public struct PvPTaskStats
{
    public int matchesPlayed;
    public int matchesWon;
    public int flawlessWins;
    public int freezesDealt;
    public int pointsScored;

    public readonly int Get(PvPTaskStat stat) => stat switch
    {
        PvPTaskStat.Play => matchesPlayed,
        PvPTaskStat.Win => matchesWon,
        PvPTaskStat.FlawlessWin => flawlessWins,
        PvPTaskStat.Freeze => freezesDealt,
        PvPTaskStat.Score => pointsScored,
        _ => 0,
    };
}

public sealed class PvPTaskStatsHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<PvPTaskStats>(files, registry), IPvPTaskStats
{
    private const int MostInAMatch = 1000;

    public int Get(PvPTaskStat stat) => Data.Get(stat);

    /// <summary>Counts a match that was played to its end, by what its host has told: no honest one comes near the most.</summary>
    public void AddMatch(bool won, int freezesDealt, int freezesTaken, int pointsScored)
    {
        // Taken by reference, because counts added to a copy of the struct would be lost to Save.
        ref var stats = ref Data;
        stats.matchesPlayed++;
        stats.matchesWon += won ? 1 : 0;
        stats.flawlessWins += won && freezesTaken == 0 ? 1 : 0;
        Add(ref stats.freezesDealt, freezesDealt);
        Add(ref stats.pointsScored, pointsScored);
        Save();
    }

    /// <summary>
    /// Clamping the old total first leaves room for the largest step, so the sum can't overflow. A
    /// match that reports 1500 adds 1000, and one that reports -5 adds 0.
    /// </summary>
    private static void Add(ref int total, int more) =>
        total = Math.Clamp(total, 0, int.MaxValue - MostInAMatch) + Math.Clamp(more, 0, MostInAMatch);
}
