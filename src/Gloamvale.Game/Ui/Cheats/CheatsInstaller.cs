using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Cheats;

/// <summary>The game's clock, and what the cheat panel keeps for the whole of a developer's run.</summary>
public sealed class CheatsProjectInstaller(Runtime runtime) : IInstaller
{
    public void Install(Container container)
    {
        if (!runtime.IsDeveloper)
        {
            container.Bind<TimeHelper>();
            return;
        }

        container.BindDataHolder<CheatsSaveDataHolder, CheatData>();
        container.Bind<TimeHelper, TimeHelperWrapper>();
        container.Bind<DebugLogReceiverHolder>();
    }
}

/// <summary>Gives a scene the cheat panel, in a run with --developer.</summary>
public sealed class CheatsInstaller : IInstaller
{
    public void Install(Container container)
    {
        if (!container.Resolve<Runtime>().IsDeveloper)
            return;

        container.Bind<TabController>().Transient();
        container.BindInterfaces<CheatPanelActivator>();
    }
}

public sealed class CheatPanelActivator(IWindowHandler windows) : IInitializable
{
    public void Initialize() => windows.OpenWindow(WindowType.CheatPanel);
}
