using Gloamvale.Game.Core.Audio.Seasonal;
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
        container.Bind<CitySkinFacade>();
        if (!isLevel)
            return;

        container.BindInstance(DecorationVoices.Sounds);
        container.Bind<ProximitySoundController>().Eager();
        container.Bind<CitySkinSpawner>().As<IDisposable>();
        container.Bind<TownDress>().As<IDisposable>();
        container.Bind<CitySkinSpawnHandler>().AndInterfaces().Eager();
    }
}
