using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Rewards.Television;

public struct VexelTvDto : IHasBookkeeping
{
    public int amountWatchedVideos; // On the day of the last one.
    public long lastWatchedVideoAds; // Milliseconds of the game's clock.
    public string? trap; // The kind that the day's random trap turned out to be.

    public readonly object? GetProgress() => amountWatchedVideos > 0 ? amountWatchedVideos : null;
}

/// <summary>How far the player has climbed today's ladder of clips. A new day begins at the bottom.</summary>
public sealed class VexelTvDataHolder(
    ILocalDataProvider files, IHoldersRegistry registry, Configs.IConfigHolder configs, TimeHelper time, Log log)
    : DataHolder<VexelTvDto>(files, registry)
{
    /// <summary>A clip was rewarded.</summary>
    public event Action? VexelTvDataChanged;

    /// <summary>The ladder; empty until the record has been read.</summary>
    public IReadOnlyList<ItemData> Items => configs.VexelTvSettings.items ?? [];

    public int AmountWatchedVideos => IsNewDay ? 0 : Data.amountWatchedVideos;

    /// <summary>There is nothing more to be had today.</summary>
    public bool IsMaxAmountRewards => AmountWatchedVideos >= Items.Count;

    /// <summary>In seconds; 0 when the next clip may be watched.</summary>
    public int TimeToEnable =>
        (int)Math.Max(0, configs.AdsConfig.adsWatchCountDownSec - (time.NowMilliseconds - LastWatched) / 1000);

    public string? Trap => IsNewDay ? null : Data.trap;

    private bool IsNewDay => DayOf(LastWatched) < DayOf(time.NowMilliseconds);

    /// <summary>The clock may have been set back since: then it was watched just now, and nobody waits longer than usual.</summary>
    private long LastWatched => Data.lastWatchedVideoAds = Math.Min(Data.lastWatchedVideoAds, time.NowMilliseconds);

    /// <param name="trap">What the rung's random trap is.</param>
    public void WatchedVideos(string? trap)
    {
        Data = new VexelTvDto
        {
            amountWatchedVideos = AmountWatchedVideos + 1,
            lastWatchedVideoAds = time.NowMilliseconds,
            trap = trap ?? Trap,
        };
        log.Raise(VexelTvDataChanged);
    }

    private static long DayOf(long milliseconds) => milliseconds / TimeHelper.HoursToMilli(24);
}
