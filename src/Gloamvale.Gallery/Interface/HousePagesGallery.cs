using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Gallery.Interface;

/// <summary>The older catalogue of houses. A record that overrides "HouseSkin" with "HouseSkinPages" puts it into the wardrobe.</summary>
public sealed class HousePagesGallery : SceneDefinition
{
    public override string Name => "Gallery/HousePages";

    public override void Build(Scene scene)
    {
        scene.AddLawn();
        FreeCamera.AddTo(scene, new Vector3(0, 1.5f, -3), Vector3.UnitY);
        scene.Container.Install(new UiScenarioInstallerWrapper());
        scene.Runtime.Routines.Start(Show());

        IEnumerator<Wait> Show()
        {
            yield return Wait.NextFrame;
            if (!scene.Token.IsCancellationRequested)
                scene.Container.Resolve<IWindowHandler>().OpenWindow(WindowType.HouseSkinPages);
        }
    }
}
