using Gloamvale.Game.Ads;
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot.Start;

public sealed class StartScene : SceneDefinition
{
    public override string Name => Scenes.StartScene;

    /// <summary>The menu's models take longest. They may still have to be downloaded for an app bundle.</summary>
    public override void ReadAhead(Runtime runtime)
    {
        if (!BuildInfo.Get().isAppBundle)
            MainMenuScene.PreloadAsync(runtime.Content).Forget(runtime.Log);
    }

    /// <summary>It is read at the window's size, so not before that is open.</summary>
    public static Task ReadPicture(ContentCatalog content) => content.Has<Picture>(LoadingScreen.DefaultPicture)
        ? content.GetAsync<Picture>(LoadingScreen.DefaultPicture)
        : Task.CompletedTask;

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => ReadPicture(runtime.Content);

    public override void Build(Scene scene)
    {
        scene.Add(nameof(SleepTimeoutInit)).Add<SleepTimeoutInit>();
        scene.Add(nameof(QualitySetter)).Add<QualitySetter>();
        scene.Container.Install(new StartInstaller());
    }
}

public sealed class StartInstaller : IInstaller
{
    public void Install(Container container)
    {
        // The queue pauses after three popups. The one for a full disk ends the game, so the other three always fit.
        container.Install(new UiScenarioInstallerWrapper(
            new WindowQueueSettings(WindowType.ErrorPopup, 40, WindowQueueCondition.NoFreeSpace, SkipOtherWindows: true),
            new WindowQueueSettings(WindowType.PrivacyPolicy, 30, WindowQueueCondition.PrivacyPolicyToShow),
            new WindowQueueSettings(WindowType.Requirements, 20, WindowQueueCondition.DeviceSuitability),
            new WindowQueueSettings(WindowType.NoInternetRestriction, 10, WindowQueueCondition.NoInternet)));

        // The start has no events of its own, but the cloud sync reports from here.
        container.Bind<AnalyticEventSourceHolder>().Eager();
        container.BindInterfaces<PreloaderLoader>();
        container.Bind<StoreInAppUpdate>();
        container.Bind<SelectAdModeProvider>();
        container.Bind<StartRoad>();
    }
}

public sealed class PreloaderLoader(IWindowHandler windows) : IInitializable
{
    public void Initialize() => windows.OpenWindow(WindowType.Preloader, false);
}
