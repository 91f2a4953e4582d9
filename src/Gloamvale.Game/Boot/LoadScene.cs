/*
 * Sets up the scene between two others: LoadInstaller binds what the loading window needs, and
 * LoadLevelLoader opens that window for a real load when it is initialized.
 */
using Gloamvale.Game.Boot.Loading;
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot;

/// <summary>The small scene between any two others: nothing but the loading window.</summary>
public sealed class LoadScene : SceneDefinition
{
    public override string Name => Scenes.LoadingScene;

    public override void Build(Scene scene) => scene.Container.Install(new LoadInstaller());
}

public sealed class LoadInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new UiScenarioInstallerWrapper());
        container.BindInterfaces<LoadLevelLoader>();
        // The loading window injects this as optional; without the binding it would run its fake
        // load and never leave for the target.
        container.Bind<TargetLoading>();
    }
}

public sealed class LoadLevelLoader(IWindowHandler windows) : IInitializable
{
    public void Initialize() => windows.OpenWindow(WindowType.LoadingWindow, new LoadingWindowOpenData(IsFakeLoading: false));
}
