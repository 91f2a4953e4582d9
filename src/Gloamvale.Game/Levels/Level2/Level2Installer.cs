using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Services.Analytics.Sources;

namespace Gloamvale.Game.Levels.Level2;

public sealed class Level2Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints));
        container.Install(new Level2AnalyticInstaller());
        container.Bind<Level2Loader>().AndInterfaces().Eager();
    }
}
