/*
 * Opens the older difficulty window by registering it under the type of the newer one. The
 * registration belongs to the runtime's content, not to the scene, so it is put back when the
 * scene's token is cancelled.
 */
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Starting;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Gallery.Interface;

/// <summary>The older difficulty window, put in the newer one's place for as long as this scene lasts.</summary>
public sealed class ClassicDifficultyGallery : SceneDefinition
{
    public override string Name => "Gallery/ClassicDifficulty";

    public override void Build(Scene scene)
    {
        var content = scene.Runtime.Content;
        scene.AddLawn();
        FreeCamera.AddTo(scene, new Vector3(0, 1.5f, -3), Vector3.UnitY);
        scene.Container.Install(new UiScenarioInstallerWrapper());
        scene.Container.Bind<StoryStart>();
        scene.Container.Bind<SkinsPool>().As<IDisposable>();
        scene.Runtime.Routines.Start(Show());

        IEnumerator<Wait> Show()
        {
            yield return Wait.NextFrame;
            // The scene may end during the frame waited for. Leaving here keeps the shared
            // registration untouched.
            if (scene.Token.IsCancellationRequested)
                yield break;

            // Has to come before OpenWindow, which finds the window by its type.
            content.AddWindow(WindowType.Difficulty, () => new DifficultyView(), WindowAttribute.Modal);
            scene.Token.Register(() => content.AddWindow(WindowType.Difficulty, () => new DifficultyViewV2(), WindowAttribute.Modal));
            scene.Container.Resolve<IWindowHandler>().OpenWindow(WindowType.Difficulty);
        }
    }
}
