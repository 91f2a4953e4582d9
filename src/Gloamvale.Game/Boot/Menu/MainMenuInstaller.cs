using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Services.Analytics;
using Gloamvale.Game.Ui.Framework.Queue;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Offline;
using Gloamvale.Game.Ui.Rewards;

namespace Gloamvale.Game.Boot.Menu;

public sealed class MainMenuInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new UiScenarioInstallerWrapper());
        container.Install(new AnalyticInstaller());
        container.Bind<MainMenuLoader>().AndInterfaces().Eager();
        container.BindInterfaces<InternetCheckerUiLoader>();
        container.Bind<ResourcesPreloader>().AndInterfaces().Eager();
        container.Bind<UiCoinsUpdater>();
        container.Bind<AddedEffectManager>();
        container.BindInterfaces<AndroidBackButtonHandler>();
        container.Install(new ProcessInstaller());
        container.BindInterfaces<SceneBanks>();
        container.Bind<FirstEntryReward>().As<IDisposable>();
        container.Bind<MenuEntrance>();
    }
}
