using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Rewards.Wheel;

/// <summary>Times are milliseconds of the game's clock.</summary>
public struct FortuneData : IHasBookkeeping
{
    public long restEnd;
    public long lastSpeedUpTime; // Of a spin too: the first speed-up has to wait as well.
    public int[]? bundles;
    public List<int>? winSectors; // Won and not paid yet.
    public bool areSpinsPaid; // From here on, a sector with spins pays its additional bundle.

    /// <summary>The menu draws the sectors by itself, and what a spin has won is counted where it went.</summary>
    public readonly object? GetProgress() => winSectors is [_, ..] ? winSectors : null;
}

public sealed class FortuneDataHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<FortuneData>(files, registry);
