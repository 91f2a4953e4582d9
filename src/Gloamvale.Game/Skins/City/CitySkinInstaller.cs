using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Skins.City;

public sealed class CitySkinProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<CitySkinDataHolder, Contracts.CitySkinMap>();
        container.BindDataHolder<CitySkinProductHolder, ProductStatus>();
    }
}

/// <summary>The town's looks in a scene. Only the level wears them; the menu shows the plain town.</summary>
public sealed class CitySkinInstaller(bool isLevel) : IInstaller
{
    public void Install(Container container)
    {
        var handler = container.Bind<CitySkinSpawnHandler>().As<IDisposable>();
        if (isLevel)
            handler.AndInterfaces().Eager();
        container.Bind<CitySkinFacade>();
        container.Bind<CitySkinSpawner>().As<IDisposable>();
    }
}
