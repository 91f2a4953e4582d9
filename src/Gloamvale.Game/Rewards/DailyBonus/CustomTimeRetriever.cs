using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>The calendar's clock: the game's own, unless a developer has moved it. Unix seconds.</summary>
public sealed class CustomTimeRetriever(TimeHelper time)
{
    private long _shift;

    public long GetTime() => time.NowSeconds + _shift;

    public void AddSeconds(int seconds) => _shift += seconds;

    /// <summary>Goes on from where an earlier run's clock stood.</summary>
    public void InitDebug(long startTime, long lastUpdateTime) => _shift = startTime - lastUpdateTime;
}
