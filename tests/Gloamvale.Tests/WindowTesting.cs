using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.ExitApp;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Tests;

public static class WindowTesting
{
    /// <summary>Loads a scene with the window framework, the back key and whatever the test adds.</summary>
    public static Scene LoadWithWindows(
        this TestGame game, string name = "Test", Action<Scene>? build = null, params WindowQueueSettings[] queue) =>
        game.Test.Load(
            scene =>
            {
                scene.Container.Install(new UiScenarioInstallerWrapper(queue));
                scene.Container.Install(new MainMenuAnalyticInstaller());
                scene.Container.BindInterfaces<AndroidBackButtonHandler>();
                build?.Invoke(scene);
            },
            name);

    public static IWindowHandler Windows(this TestGame game) => game.Get<IWindowHandler>();

    /// <summary>The names of the windows that are shown above the HUD, bottom first.</summary>
    public static string ShownWindows(this TestGame game) =>
        string.Join(' ', game.Runtime.Interface.Canvases
            .Where(canvas => canvas.Order >= 0)
            .OrderBy(canvas => canvas.Order)
            .Select(canvas => canvas.Object.Name));
}
