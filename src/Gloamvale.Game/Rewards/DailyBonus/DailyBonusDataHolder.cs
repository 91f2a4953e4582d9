using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.DailyBonus;

public struct DailyBonusSaveData
{
    public List<EarnedReward>? rewards; // Of the running cycle, oldest first.
}

/// <summary>Times are Unix seconds of the game's clock.</summary>
public struct EarnedReward
{
    public const int Claimed = 2;

    public int _rewardStatus; // Not read.
    public long _claimedAt;
    public long availableAt; // Not read.
    public string? dailyRewardName; // Not read.
    public int rewardCount; // Not read.
}

/// <summary>The gifts of every day, and which of them the player has had.</summary>
public sealed class DailyBonusDataHolder : DataHolder<DailyBonusSaveData>, IConfigObserver<DailyBonusConfig>
{
    private readonly IConfigHolder _configs;

    public DailyBonusDataHolder(ILocalDataProvider files, IHoldersRegistry registry, IConfigHolder configs)
        : base(files, registry)
    {
        _configs = configs;
        configs.Attach(this);
    }

    public DailyBonusConfig Config1 { get; set; }

    public bool IsInit => Config1.correctParseMarker;

    public List<EarnedReward> Rewards => Data.rewards ??= [];

    public override void Dispose()
    {
        _configs.Detach(this);
        base.Dispose();
    }

    protected override DailyBonusSaveData CreateDefault() => new() { rewards = [] };
}
