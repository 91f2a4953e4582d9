using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Services.Analytics.Sources;
using Gloamvale.Game.Ui.Level.Hud;

namespace Gloamvale.Game.Levels.Level2;

public sealed class Level2Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints) { Hud = new HudInstaller<HudLoaderLevel2>() });
        container.Install(new Level2AnalyticInstaller());
        container.Bind<Level2Loader>().AndInterfaces().Eager();
    }
}
