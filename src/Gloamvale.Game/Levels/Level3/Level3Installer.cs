/*
 * Binds what level 3 needs on top of the common level installer, which receives the player, the
 * spawn points and this level's own HUD loader. Level3Scene creates it. The set-ups bind the
 * matching scene data, such as ShipChargingControllerData, as instances of their own.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.Ui.Level.Tablet;

namespace Gloamvale.Game.Levels.Level3;

public sealed class Level3Installer(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new BaseLevelInstaller(player, playerSpawnPoints) { Hud = new HudInstaller<HudLoaderLevel3>() });
        container.Install(new Level3AnalyticInstaller());
        container.Install(new VexelPassInstaller(isLevel: true));
        // The loader is the one binding marked Eager here, as its constructor has work to do: it
        // makes level 3 available.
        container.Bind<Level3Loader>().AndInterfaces().Eager();
        container.Bind<EnergyCellModel>();
        container.Bind<EnergyCellSpawner>().AndInterfaces();
        container.Bind<ShipChargingStationDataHolder>();
        container.Bind<ShipChargingStationController>().AndInterfaces();
        container.Bind<ActivateSpaceShipPanelController>().AndInterfaces();
        container.Bind<ChestInventoryController>().AndInterfaces();
        container.Bind<LianController>().AndInterfaces();
        container.Bind<AlienTabletController>();
        container.Bind<Level3AudioManager>().AndInterfaces();
    }
}
