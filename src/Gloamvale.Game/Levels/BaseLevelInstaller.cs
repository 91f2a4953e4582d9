/*
 * Fills a story level's container with the services that such levels share, and sets the reach and
 * the layers of the world pointer. Groups such as the player, the quests and the mini-games come
 * from installers of their own, while single services are bound directly. The level supplies the
 * player and the spawn points through the constructor and may choose its own HUD.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Store;
using Gloamvale.Game.Ui.Cheats;
using Gloamvale.Game.Ui.Level.Hud;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels;

/// <summary>What every story level binds before its own services.</summary>
public sealed class BaseLevelInstaller(PlayerControllerNew player, PlayerSpawnPoints playerSpawnPoints) : IInstaller
{
    private const float PointerReach = 2.5f;

    /// <summary>
    /// HudLoaderLevel1 is used unless the level names another installer when it creates this
    /// object; afterwards it cannot be changed.
    /// </summary>
    public IInstaller Hud { get; init; } = new HudInstaller<HudLoaderLevel1>();

    public void Install(Container container)
    {
        // The pointer is an existing object that is changed in place, so InterfaceSystem must be
        // resolvable before this installer runs.
        var pointer = container.Resolve<InterfaceSystem>().World;
        (pointer.Reach, pointer.Layers) = (PointerReach, Layers.PlayerRaycasterDefaultLayerMask);

        container.Install(new UiScenarioInstallerWrapper());
        container.Install(new SpawnInstaller());
        container.Install(new PlayerInstaller(player));
        container.Bind<LevelSpawner>();
        container.Bind<ItemsReferencesMediator>();
        container.Bind<SpritesHolder>().As<IDisposable>();
        container.Bind<BackpackItemUtils>().As<IViewInit>();
        container.BindInterfaces<InternetCheckerUiLoader>();
        container.Bind<InputSystem>();
        container.Bind<DesktopControls>().AndInterfaces();
        container.Bind<RebornHandler>().AndInterfaces();
        container.Install(new ProcessInstaller());
        // Eager, unlike its neighbours, so it does not wait until something asks for it.
        container.Bind<ResourcesPreloader>().AndInterfaces().Eager();
        container.Install(Hud);
        container.Bind<UiCoinsUpdater>();
        container.Bind<AddedEffectManager>();
        container.Bind<CrossSceneObjectsHolder>();
        container.BindInstance(playerSpawnPoints);
        container.Bind<PlayerSpawnController>();
        container.BindInterfaces<AndroidBackButtonHandler>();
        container.BindInterfaces<SceneBanks>();
        // BaseLevelLoader takes this in its constructor and reaches the player, the spawners and
        // the windows through it, so a level with such a loader depends on this binding.
        container.Bind<LevelServices>();
        container.Install(new AiInstaller());
        container.Install(new ShopInstaller());
        container.Install(new QuestConditionInstaller());
        container.Install(new QuestLevelInstaller());
        container.Bind<ReviewPopupController>().AndInterfaces();
        container.Install(new MinigamesInstaller());
        container.Install(new CheatsInstaller());
    }
}
