using Gloamvale.Game.Core;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Levels.Level1;

namespace Gloamvale.Game.Boot.Menu;

public sealed class MainMenuScene : SceneDefinition
{
    public override string Name => Scenes.MenuScene;

    public static Task PreloadAsync(ContentCatalog content) => LevelModel.PreloadAsync(content, Level1Scene.Models);

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => PreloadAsync(runtime.Content);

    public override void Build(Scene scene)
    {
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere;
        var models = Level1Scene.Models.Select(key => scene.Runtime.Content.Get<Model>(key)).OfType<Model>();
        MenuBackdrop.AddTo(scene, new LevelModel(scene.Add("Level"), models));
        scene.Container.Install(new MainMenuInstaller());
    }
}
