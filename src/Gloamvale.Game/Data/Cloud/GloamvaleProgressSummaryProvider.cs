using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Data.Cloud;

public interface IProgressSummaryProvider
{
    bool IsFreshInstall { get; }

    ProgressSummary GetSummary();
}

public sealed class GloamvaleProgressSummaryProvider(
    PlayerDataHolder player, IApplesHolder apples, GemsHolder gems, GlobalDataHolder global) : IProgressSummaryProvider
{
    // This launch has been counted by the time the cloud is asked.
    public bool IsFreshInstall => global.Data.gameLaunchCount < 2;

    public ProgressSummary GetSummary() =>
        new() { availableLevels = player.Data.availableLevelsCount, apples = apples.GetGoldenApplesCount(), gems = gems.GemsCount };
}
