/*
 * Gives the one-time golden apples as soon as the common config is known: at once if it is there
 * already, otherwise when its event fires. The flag in the global record keeps a later call or
 * event from paying again.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>The golden apples that every player gets once.</summary>
public sealed class FirstEntryReward(IConfigHolder configs, GlobalDataHolder global,
    IApplesHolder apples, Settlement settlement) : IDisposable
{
    public void GrantWhenKnown()
    {
        if (configs.IsInit)
            AddFreeApples(configs.CommonConfig);
        else
            configs.CommonConfigEvent += AddFreeApples;
    }

    /// <summary>
    /// Removing a handler that was not added does nothing, so this suits both branches of
    /// GrantWhenKnown.
    /// </summary>
    public void Dispose() => configs.CommonConfigEvent -= AddFreeApples;

    // A broken record says 0, which must not use the reward up.
    private void AddFreeApples(CommonConfig config)
    {
        if (!config.correctParseMarker || global.Data.firstEntryRewardReceived)
            return;

        settlement.Settle(
            () => global.Data.firstEntryRewardReceived = true,
            () => apples.AddGoldenApples(config.firstEnterReward, ResourceItemType.Play, ItemId.StartReward));
    }
}
