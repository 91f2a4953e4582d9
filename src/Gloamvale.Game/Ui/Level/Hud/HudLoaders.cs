using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Pockets;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Ui.Level.Hud;

/// <summary>Opens a level's bars as a step of its start, over as many frames as that takes.</summary>
public abstract class HudLoaderBase : IProcess, IHudLoader
{
    protected static readonly WindowType[] BaseWindows =
    [
        WindowType.HudCenterBar, WindowType.TouchPad, WindowType.HudMinimapBar, WindowType.HudTopBar, WindowType.HudSettingsBar,
        WindowType.HudControlBar, WindowType.BeltView,
    ];

    private readonly IWindowHandler _windows;
    private readonly Scene _scene;

    protected HudLoaderBase(IWindowHandler windows, ProcessController processes, Scene scene)
    {
        (_windows, _scene) = (windows, scene);
        processes.AddProcess(this);
    }

    public virtual IReadOnlyList<WindowType> Windows => BaseWindows;

    public int ProcessPriority => 0;

    public Task PreProcess() => Task.CompletedTask;

    public async Task Process()
    {
        // Not one of the windows that dialogs wait for, as the jumping course closes it.
        _windows.OpenWindow(WindowType.HudRentBar);
        foreach (var window in Windows)
        {
            _windows.OpenWindow(window);
            if (_scene.Runtime.Clock.SpentInFrame >= GlobalConst.MaxDeltaTime)
                await _scene.Runtime.Scheduler.NextFrame(_scene.Token);
        }
    }
}

public sealed class HudLoaderLevel1(IWindowHandler windows, ProcessController processes, Scene scene)
    : HudLoaderBase(windows, processes, scene);

public sealed class HudLoaderLevel2(IWindowHandler windows, ProcessController processes, Scene scene)
    : HudLoaderBase(windows, processes, scene);

public sealed class HudLoaderSpaceArcade(IWindowHandler windows, ProcessController processes, Scene scene)
    : HudLoaderBase(windows, processes, scene)
{
    public override IReadOnlyList<WindowType> Windows { get; } = [WindowType.HudSpaceshipControls, WindowType.SpaceArcadeHudTopBar];
}

public sealed class HudInstaller<TLoader> : IInstaller where TLoader : HudLoaderBase
{
    public void Install(Container container)
    {
        container.Bind<HudHandler>().As<IHudHandler>();
        container.Bind<InventoryServices>();
        container.Bind<TLoader>().As<HudLoaderBase>().As<IHudLoader>().Eager();
    }
}
