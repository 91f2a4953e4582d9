namespace Gloamvale.Game.Ui.Town;

/// <summary>What the windows that dress the town are filled with.</summary>
public sealed class CitySkinUiInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<CitySkinSlotViewSpawner>();
        container.Bind<ElementProductViewSpawner>();
        container.Bind<BundleProductViewSpawner>();
        container.Bind<BundleBillElementViewSpawner>();
        container.Bind<BundleDresser>();
    }
}
