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
/// <param name="player">Whoever hears what is in the air. In a gallery there is nobody, and only the decorations sound.</param>
public sealed class CitySkinInstaller(bool isLevel, SceneObject? player = null) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<CitySkinFacade>();
        if (!isLevel)
            return;

        var sounds = DecorationVoices.SoundsOf(container.Resolve<CitySkinDataHolder>());
        if (player is not null)
        {
            container.Install(new SeasonalEventInstaller(sounds, player));
            container.Bind<GingerbreadWitch>().AndInterfaces();
        }
        else
        {
            container.BindInstance(sounds);
            container.Bind<ProximitySoundController>();
        }

        container.Bind<CitySkinSpawner>().As<IDisposable>();
        container.Bind<TownDress>().As<IDisposable>();
        container.Bind<CitySkinSpawnHandler>().AndInterfaces().Eager();
    }
}
