/*
 * Holds the developer's saved clock settings and applies them to the game's time, reading them
 * anew each time the clock is asked.
 */
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Ui.Cheats;

public struct CheatData
{
    public bool useLocalTime;
    public int offset; // Milliseconds.
    public CheatDataDailyBonus debugDailyBonus;
}

/// <summary>Times are Unix seconds.</summary>
public struct CheatDataDailyBonus
{
    public bool enable;
    public long startTime;
    public long lastUpdateTime;
}

public sealed class CheatsSaveDataHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<CheatData>(files, registry);

/// <summary>The game's clock as a developer has shifted it.</summary>
public sealed class TimeHelperWrapper(ActualTime actualTime, TimeProvider deviceClock, CheatsSaveDataHolder cheats)
    : TimeHelper(actualTime, deviceClock)
{
    private readonly TimeProvider _deviceClock = deviceClock;

    /// <summary>
    /// Local time takes precedence and leaves the offset out: in a zone two hours ahead of UTC it
    /// adds 7,200,000 ms. Otherwise an offset of 60,000 puts the clock one minute ahead.
    /// </summary>
    public override long NowMilliseconds => cheats.Data.useLocalTime
        ? NowMillisecondsUTC + (long)_deviceClock.GetLocalNow().Offset.TotalMilliseconds
        : base.NowMilliseconds + cheats.Data.offset;
}
