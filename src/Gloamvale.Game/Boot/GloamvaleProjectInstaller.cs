/*
 * Puts together the container of services that outlive single scenes, partly by its own bindings
 * and partly by the installers of each area. A staged cloud snapshot is applied and the content is
 * registered first, before anything is bound. After that the order matters mainly for the eager
 * services, since moving one of their lines, or an installer that holds one, changes when it is
 * created. Services that are not eager can depend on bindings further down.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Analytics;
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Battle;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Online;
using Gloamvale.Game.Online.Cloud;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Rewards;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Rewards.PromoCodes;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Store;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Cheats;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Game.Ui.Popups;
using Gloamvale.Game.Ui.Popups.Error;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Boot;

/// <summary>The services that live for the whole run. Eager ones are created in the order in which they stand here.</summary>
public sealed class GloamvaleProjectInstaller(Runtime runtime) : IInstaller
{
    public void Install(Container container)
    {
        // Comes before the data installers, so that whatever reads the data folder is created
        // after the snapshot has been applied. The result is kept for CloudSaveInstaller below.
        var isJustRestored = CloudSaveBootstrap.ApplyStagedSnapshot(runtime.DataFolder, runtime.Log);
        // Only the assembly of this class is handed over here and in the next line, so templates
        // and windows kept in another one would need calls of their own.
        runtime.Content.AddTemplates(GetType().Assembly);
        runtime.Content.AddWindows(GetType().Assembly);

        container.BindInterfaces<ExceptionsHandler>();
        container.Bind<IDeviceInfo, DeviceInfo>();
        container.Bind<IWebClient, HttpWebClient>();
        container.Bind<ServiceAddresses>();
        container.Bind<UrlHelper>();

        container.Install(new DataSystemInstaller());
        container.Install(new DataMigrationInstaller());
        container.Bind<IAnalyticsBackend, LocalAnalyticsLog>();
        container.Install(new ProjectAnalyticEventSource());
        container.Bind<IRemoteConfig, RemoteConfigDocument>();
        container.Bind<BackendServicesFacade>();
        container.Bind<AssetProvider>().Eager();
        container.Bind<PreloadedAssets>();
        container.Bind<TemplateNames>();
        container.Bind<WindowHandlerGlobal>().As<IWindowHandler>();
        container.Bind<InternetCheckerController>().As<IInternetStatus>();
        // Unlike the type bindings around it, this creates the object at once, during Install, and
        // binds the finished component.
        container.BindInstance(runtime.CreateObject(nameof(GlobalAsyncProcessor)).Add<GlobalAsyncProcessor>());

        container.Install(new DataSystemProjectInstaller());
        container.Install(new CitySkinProjectInstaller());
        container.Install(new LevelStoresInstaller());
        container.Install(new WorldProjectInstaller());
        container.Install(new CamerasProjectInstaller());
        container.BindDataHolder<ActualTimeDataHolder, ActualTimeData>();
        container.BindDataHolder<ConfigHolderSavesDataHolder, ConfigHolderSavesData>();
        // Two interfaces are called IConfigHolder, one in Core.Config and one in Configs. Both
        // namespaces are imported, so the bare name would be ambiguous and would not compile;
        // check which of the two a class imports before changing either binding.
        container.Bind<ConfigHolderRemote>().As<Core.Config.IConfigHolder>().Eager();
        container.Bind<Configs.IConfigHolder, ConfigHolder>().Eager();
        container.Bind<DifficultyDataHolder>().Eager();
        container.Install(new InventoryInstaller());
        container.Install(new SoftCoinInstaller());

        container.Bind<AnalyticProvider>();
        container.Bind<LaunchAnalytics>().AndInterfaces();
        container.Bind<IdFactory>();
        container.Bind<TimeManager>().Eager();
        container.Bind<AudioEventSystem>().AndInterfaces().Eager();
        container.Install(new AdInstaller());
        // The eager LoadRecovery in here takes the SceneController that is bound further down. So
        // that controller is created along with it at the latest, ahead of its own place in the
        // list.
        container.Install(new BootProjectInstaller(runtime));

        container.Install(new OnlineInstaller());
        // One of the two cloud installers goes in, never both. The settings are read here once, so
        // a later change does not swap the services of the running game.
        container.Install(OnlineCloudInstaller.IsWanted(runtime.Settings) ? new OnlineCloudInstaller() : new FolderCloudInstaller());
        container.Install(new CloudSaveInstaller(isJustRestored));
        container.BindInterfaces<CloudSaveRestartPresenter>();
        container.Bind<CloudSaveRestNotice>();
        container.BindInterfaces<SaveFailureNotice>();
        container.Bind<StoryStores>();
        container.Bind<GameProgressCtrl>().As<IPublisher>().Eager();
        container.Bind<ActualTime>().Eager();
        container.Install(new CheatsProjectInstaller(runtime));
        // Whoever asks for SceneController, as LoadRecovery and the loading window do, gets this
        // story mode wrapper. Binding the plain class instead would pass the wrapper by without
        // any error from the compiler.
        container.Bind<SceneControllerStoryModeWrapper>().As<SceneController>().As<ISceneController>().Eager();
        container.Bind<ResolutionManager>();
        // The font map is handed over by hand, as an argument for this one service, and is not
        // bound for others to inject.
        container.Bind<LocalizationFontAssetManager>().AndInterfaces().WithArguments(Const.LocalizationFontAssetMap);
        container.Install(new SkinsProjectInstaller());
        container.Bind<SkinsControllerStoryModeWrapper>().As<SkinsController>().As<IDisposable>();
        container.Install(new InventoryRentInstaller());
        container.Install(new StoreConcreteInstaller());
        container.Install(new PastimesProjectInstaller());
        container.Install(new DailyBonusInstaller());
        container.Install(new PromocodeInstaller());
        container.Bind<InputManagerBase>().As<ITickable>();
        container.Install(new QuestHolderInstaller());
        container.Install(new BattleProjectInstaller());
        container.Install(new NotificationsInstaller());
        container.Install(new VexelPassProjectInstaller());
    }
}
