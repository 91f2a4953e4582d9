namespace Gloamvale.Game.Core.Audio.Seasonal;

public sealed class SeasonalEventInstaller(EnvironmentSoundsData soundsData, SceneObject player) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<ProximitySoundController>();
        container.BindInstance(soundsData);
        container.Bind<EnvironmentSoundController>().AndInterfaces().WithArguments(player);
    }
}
