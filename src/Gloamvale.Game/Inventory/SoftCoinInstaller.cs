/*
 * Binds ApplesHolder to its interface IApplesHolder, and GemsHolder as the data holder for Gems.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Inventory;

public sealed class SoftCoinInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<IApplesHolder, ApplesHolder>();
        container.BindDataHolder<GemsHolder, Gems>();
    }
}
