/*
 * Fills the main menu scene's container, partly with single bindings and partly through nested
 * installers. MainMenuScene installs it at the end of its Build, after the backdrop has been
 * added. From there MainMenuLoader drives much of what is bound here: it settles the reward and
 * the levels while the menu is covered, and starts the entrance and the popups afterwards.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Boot.Cinematics;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Player;
using Gloamvale.Game.Rewards;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Ui.Battle.Menu;
using Gloamvale.Game.Ui.Cheats;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Game.Ui.Menu.Starting;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Ui.Rewards;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Game.Ui.Rewards.Wheel;
using Gloamvale.Game.Ui.Town;

namespace Gloamvale.Game.Boot.Menu;

public sealed class MainMenuInstaller(params IEnumerable<MenuCinematic> menuCinematics) : IInstaller
{
    public void Install(Container container)
    {
        // The queue's one entry here is the daily bonus, under its own condition. MenuPopups fills
        // and opens the queue later.
        container.Install(new UiScenarioInstallerWrapper(
            new WindowQueueSettings(WindowType.DailyBonusPopup, Priority: 1, WindowQueueCondition.DailyBonus)));
        container.Install(new MainMenuAnalyticInstaller());
        container.Install(new PlayerInstaller(null));
        // Eager because the constructor itself has work to do: it counts the menu load and adds
        // the loader to the process chain.
        container.Bind<MainMenuLoader>().AndInterfaces().Eager();
        container.Bind<InputSystem>();
        container.Bind<HudHandler>().As<IHudHandler>();
        // Bound one by one under ICinematic. MainMenuScene passes none, and then the loop binds
        // nothing.
        foreach (var cinematic in menuCinematics)
            container.BindInstance<ICinematic>(cinematic);
        container.BindInterfaces<InternetCheckerUiLoader>();
        container.Bind<ResourcesPreloader>().AndInterfaces().Eager();
        container.Bind<SpritesHolder>().As<IDisposable>();
        container.Bind<UiCoinsUpdater>();
        container.Bind<AddedEffectManager>();
        container.BindInterfaces<AndroidBackButtonHandler>();
        container.Install(new ProcessInstaller());
        // Needed under its own type as well, since MenuPopups takes the presenter directly to ask
        // about a pending conflict and to wait on IsShowing.
        container.Bind<CloudSaveConflictPresenter>().AndInterfaces();
        container.BindInterfaces<SceneBanks>();
        // Bound as IDisposable too, because it may still be waiting for the config event when the
        // menu is left.
        container.Bind<FirstEntryReward>().As<IDisposable>();
        container.Bind<AvailableLevelsRepair>();
        container.Bind<MenuEntrance>();
        container.Bind<MenuPopups>();
        container.Bind<StoryStart>();
        container.Bind<ReviewPopupController>().AndInterfaces();
        container.Install(new BattleMenuInstaller());
        container.Install(new ShopInstaller());
        container.Install(new PastimesMenuInstaller());
        container.Bind<PrizeShow>().AndInterfaces();
        container.Bind<WheelPrizes>().AndInterfaces();
        container.BindInterfaces<ChestNotice>();
        container.Install(new VexelPassInstaller(isLevel: false));
        container.Install(new MainMenuOfferPlacesInstaller());
        container.Install(new CitySkinInstaller(isLevel: false));
        container.Install(new CitySkinUiInstaller());
        container.Install(new NotificationsMenuInstaller());
        container.Install(new CheatsInstaller());
    }
}
