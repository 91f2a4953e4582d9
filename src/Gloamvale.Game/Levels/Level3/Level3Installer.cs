using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Services.Analytics.Sources;

namespace Gloamvale.Game.Levels.Level3;

public sealed class Level3Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints));
        container.Install(new Level3AnalyticInstaller());
        container.Bind<Level3Loader>().AndInterfaces().Eager();
    }
}
