using Gloamvale.Game.Core.Audio.Seasonal;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Skins.City;

public sealed class CitySkinProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<CitySkinDataHolder, CitySkinMap>();
        container.BindDataHolder<CitySkinProductHolder, ProductStatus>();
    }
}

/// <summary>The town's looks in a scene. Only a level wears them; the menu shows the plain town.</summary>
/// <param name="player">Null in a gallery.</param>
public sealed class CitySkinInstaller(bool isLevel, SceneObject? player = null) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<CitySkinFacade>();
        if (!isLevel)
            return;

        container.Install(new SeasonalEventInstaller(DecorationVoices.SoundsOf(container.Resolve<CitySkinDataHolder>()), player));
        if (player is not null)
            container.Bind<GingerbreadWitch>().AndInterfaces();
        container.Bind<CitySkinSpawner>().As<IDisposable>();
        container.Bind<TownDress>().As<IDisposable>();
        container.Bind<CitySkinSpawnHandler>().AndInterfaces().Eager();
    }
}
