namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <param name="player">Sounds in the air are placed around him. Without a player there are only those of things.</param>
public sealed class SeasonalEventInstaller(EnvironmentSoundsData soundsData, SceneObject? player) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<ProximitySoundController>();
        container.BindInstance(soundsData);
        if (player is not null)
            container.Bind<EnvironmentSoundController>().AndInterfaces().WithArguments(player);
    }
}
