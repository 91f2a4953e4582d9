/*
 * Registers what the real town needs in the container: the base level services first, then
 * analytics, season pass, offers and skins, and last the level's own loader, tutorial, mini-games
 * and sound. Level1Loader is injected with the TutorialData and the mini-game controller bound
 * here, so those bindings must stay with it.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Ui.Town;

namespace Gloamvale.Game.Levels.Level1;

public sealed class Level1Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints, TutorialData tutorialData) : IInstaller
{
    /// <summary>
    /// Level1MinecraftInstaller passes this too, so a new path changes the music of both towns.
    /// </summary>
    public const string Theme = "event:/Themes/Level1/TownTheme";

    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints));
        container.Install(new Level1AnalyticInstaller());
        container.Install(new VexelPassInstaller(isLevel: true));
        container.Install(new BaseLevelOfferPlacesInstaller());
        container.Install(new CitySkinInstaller(isLevel: true, player.Object));
        container.Install(new CitySkinUiInstaller());
        container.Bind<HouseSkinLoader>().Eager();
        container.Bind<Level1Loader>().AndInterfaces().Eager();
        container.BindInstance(tutorialData);
        container.Bind<LevelAsMiniGameController>();
        container.Bind<LevelSound>().AndInterfaces().WithArguments(Theme);
    }
}
