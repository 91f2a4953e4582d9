/*
 * Binds the daily gifts' record, clock and rules, and with AndInterfaces the classes that others
 * reach through contracts such as IDailyBonus, ITickable or IDailyBonusShower.
 */
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Rewards.DailyBonus;

public sealed class DailyBonusInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<DailyBonusDataHolder, DailyBonusSaveData>();
        container.Bind<CustomTimeRetriever>();
        container.Bind<DailyBonusProvider>().AndInterfaces();
        container.Bind<DailyBonusHandler>().AndInterfaces();
        container.Bind<DailyBonusShower>().AndInterfaces();
    }
}
