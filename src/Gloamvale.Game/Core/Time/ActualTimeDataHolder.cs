using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Core.Time;

public struct ActualTimeData : IHasBookkeeping
{
    /// <summary>Whole hours.</summary>
    public int offsetTimeZone;

    /// <summary>What some zones have beyond the hours, with their sign.</summary>
    public int offsetTimeZoneMinutes;

    /// <summary>Server time minus the computer's time, in seconds.</summary>
    public long offsetUnixTime;

    public long lastUpdateOffsetTimeZone;

    public readonly object? GetProgress() => null;
}

public sealed class ActualTimeDataHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<ActualTimeData>(files, registry);
