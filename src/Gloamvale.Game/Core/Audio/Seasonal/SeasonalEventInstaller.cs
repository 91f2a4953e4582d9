namespace Gloamvale.Game.Core.Audio.Seasonal;

/// <param name="player">Whoever hears what is in the air. Where there is nobody, only things sound.</param>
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
