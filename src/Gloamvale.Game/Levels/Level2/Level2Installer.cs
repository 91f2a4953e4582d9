using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Levels.Level2;

public sealed class Level2Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    public const string Theme = "event:/Themes/Level2/BasementTheme";

    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints) { Hud = new HudInstaller<HudLoaderLevel2>() });
        container.Install(new Level2AnalyticInstaller());
        container.Install(new VexelPassInstaller(isLevel: true));
        container.Bind<Level2Loader>().AndInterfaces().Eager();
        container.Bind<Level2NeighborCaller>().AndInterfaces().Eager();
        container.Bind<KeyFilms>();
        container.Bind<ElevatorsHolder>();
        container.Bind<ElevatorsController>().AndInterfaces();
        container.Bind<SaveComponentModel>().Eager();
        container.Bind<LevelSound>().AndInterfaces().WithArguments(Theme);
    }
}
