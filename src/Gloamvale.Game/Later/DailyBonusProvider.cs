namespace Gloamvale.Game.Store;

public interface IClaimedDailyReward : Core.Events.IEvent<IClaimedDailyReward>;

/// <summary>Stands in for the daily bonus, with what the review prompt needs of it. Nothing binds it yet.</summary>
public abstract class DailyBonusProvider
{
    /// <param name="index">The day, from 0.</param>
    public abstract bool IsClaimed(int index);
}
