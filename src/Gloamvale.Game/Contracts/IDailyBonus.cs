using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Contracts;

/// <summary>What the rest of the game asks of the daily bonus.</summary>
public interface IDailyBonus
{
    /// <param name="day">From 0.</param>
    bool IsClaimed(int day);
}

/// <summary>A day's gift has been paid.</summary>
public interface IClaimedDailyReward : IEvent<IClaimedDailyReward>;
