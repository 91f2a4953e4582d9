using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Gallery.Interface;

/// <summary>The older wardrobe, whose men stand on a drum. A record without the override of "SkinsCatalog" puts it into the game.</summary>
public sealed class DrumGallery : SceneDefinition
{
    public override string Name => "Gallery/Drum";

    public override void Build(Scene scene)
    {
        scene.AddLawn();
        FreeCamera.AddTo(scene, new Vector3(0, 1.5f, -3), Vector3.UnitY);
        scene.Container.Install(new PlainWindows());
        scene.Container.Bind<SkinsPool>().As<IDisposable>();
        scene.Runtime.Routines.Start(Show());

        IEnumerator<Wait> Show()
        {
            yield return Wait.NextFrame;
            if (!scene.Token.IsCancellationRequested)
                scene.Container.Resolve<IWindowHandler>().OpenWindow(WindowType.SkinsCatalog);
        }
    }

    /// <summary>Each window under its own type.</summary>
    private sealed class PlainWindows : UiScenarioInstallerWrapper
    {
        public override WindowType StandInFor(WindowType type) => type;
    }
}
