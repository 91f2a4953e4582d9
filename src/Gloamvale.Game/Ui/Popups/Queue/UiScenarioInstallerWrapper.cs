using Gloamvale.Game.Configs;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>What every scene of the game installs to have windows. An experiment may put one window in the place of another.</summary>
public class UiScenarioInstallerWrapper(params WindowQueueSettings[] windowQueueSettings) : UiScenarioInstaller
{
    private readonly Dictionary<WindowType, WindowType> _windowTypeOverride = [];

    public override void Install(Container container)
    {
        base.Install(container);
        container.Bind<SceneWindows>().As<IWindowHandler>().Eager();
        container.Bind<NoInternetDisablerFactory>();
        container.Bind<WindowQueueConditions>();
        container.Bind<WindowHandlerWrapper>().WithArguments(windowQueueSettings).Eager();
        container.Bind<InternetDependableWindowValidator>().As<IOpenWindowValidator>();
        container.Bind<ShopReadyWindowValidator>().As<IOpenWindowValidator>();
        container.Bind<PromptMessageWindowValidator>().As<IOpenWindowValidator>();
        container.Bind<HudDependentWindowValidator>().As<IOpenWindowValidator>();
        container.Bind<QuietMoment>();

        var scene = container.Resolve<Scene>();
        InitializeOverrides(container.Resolve<IConfigHolder>(), scene).Forget(scene.Runtime.Log);
    }

    public override WindowType StandInFor(WindowType type) => _windowTypeOverride.GetValueOrDefault(type, type);

    private async Task InitializeOverrides(IConfigHolder config, Scene scene)
    {
        await scene.Runtime.Scheduler.Until(() => config.IsInit, scene.Token);
        foreach (var entry in config.AbConfig.windowTypeOverride ?? [])
            _windowTypeOverride.TryAdd(entry.original, entry.@override);
    }
}
