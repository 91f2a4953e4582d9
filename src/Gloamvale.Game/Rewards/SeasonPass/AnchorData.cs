using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.SeasonPass;

public enum VexelPassRewardStatus
{
    /// <summary>Not reached, or golden and without the golden pass.</summary>
    Locked = 0,

    Unlocked = 1,
    Claimed = 2,
}

/// <summary>A step of the running season, and what the player has of it.</summary>
/// <param name="passPoints">All that it takes to reach the step, from the season's beginning.</param>
public sealed class AnchorData(int index, PassAnchorConfig config, int passPoints)
{
    public int Index => index;
    public int PassPoints => passPoints;
    public PassAnchorConfig Config => config;
    public ProductPayout[]? FreePassRewards => config.freePassRewards;
    public ProductPayout[]? GoldenPassRewards => config.goldenPassRewards;
    public VexelPassRewardStatus FreePassRewardsStatus { get; internal set; }
    public VexelPassRewardStatus GoldenPassRewardsStatus { get; internal set; }
}
