using Gloamvale.Game.Core;
using Gloamvale.Game.Levels;

namespace Gloamvale.Game.Boot.Menu;

public sealed class MainMenuScene : SceneDefinition
{
    private static readonly string[] Models = ["Models/Level1/Town", "Models/Level1/House"];

    public override string Name => Scenes.MenuScene;

    public static Task PreloadAsync(ContentCatalog content) => LevelModel.PreloadAsync(content, Models);

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => PreloadAsync(runtime.Content);

    public override void Build(Scene scene)
    {
        scene.Runtime.Drawing.Atmosphere = Dusk.Atmosphere with { ShadowArea = new Bounds(new(-56, 0, -54), new(56, 22, 64)) };
        var models = Models.Select(key => scene.Runtime.Content.Get<Model>(key)).OfType<Model>();
        MenuBackdrop.AddTo(scene, new LevelModel(scene.Add("Level"), models));
        scene.Container.Install(new MainMenuInstaller());
    }
}
