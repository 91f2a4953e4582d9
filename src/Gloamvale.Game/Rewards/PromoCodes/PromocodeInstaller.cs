/*
 * Registers the store of used codes and the controller that reads and fills it.
 */
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Rewards.PromoCodes;

public sealed class PromocodeInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<PromocodesSaveHolder, PromocodesSaveData>();
        container.Bind<PromocodeController>();
    }
}
