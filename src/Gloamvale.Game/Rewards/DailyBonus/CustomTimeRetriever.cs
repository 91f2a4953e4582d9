using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>The calendar's clock: the game's own, unless a developer has moved it or makes it run faster. Unix seconds.</summary>
public sealed class CustomTimeRetriever(TimeHelper time)
{
    private long _accumulatedTimeOffset;
    private float _timeMultiplier = 1;

    public long StartTime { get; private set; } = time.NowSeconds;

    public long LastUpdateTime { get; private set; } = time.NowSeconds;

    public long GetTime()
    {
        var now = time.NowSeconds;
        _accumulatedTimeOffset += (long)((double)_timeMultiplier * (now - LastUpdateTime));
        LastUpdateTime = now;
        return StartTime + _accumulatedTimeOffset;
    }

    public void AddSeconds(int seconds) => StartTime += seconds;

    public void SetTimeMultiplier(float value)
    {
        GetTime();
        _timeMultiplier = Math.Max(1, value);
    }

    /// <summary>Goes on from where an earlier run's clock stood.</summary>
    public void InitDebug(long startTime, long lastUpdateTime) =>
        (StartTime, LastUpdateTime, _accumulatedTimeOffset) = (startTime, lastUpdateTime, 0);
}
