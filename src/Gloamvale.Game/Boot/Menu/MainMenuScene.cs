using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Story.Mars;

namespace Gloamvale.Game.Boot.Menu;

public sealed class MainMenuScene : SceneDefinition
{
    // Under the ground, behind lit blinds, or behind the viewer on the widest screen.
    private static readonly string[] Unseen = ["Cellar", "Sewers", "FirstFloor", "Attic", "SouthEast"];

    private static readonly IReadOnlyList<string> Models =
        [.. Level1Scene.Models.Where(model => !Unseen.Contains(Path.GetFileName(model)))];

    public override string Name => Scenes.MenuScene;

    public static Task PreloadAsync(ContentCatalog content) =>
        LevelModel.PreloadAsync(content, [.. Models, MenuBackdrop.NeighborModel]);

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        // The levels' models stay loaded, as the player may go back into the level from which he comes.
        string[] cardTown = runtime.Project.Resolve<HouseSkinSavesHolder>().IsCardboardChosen ? [PlaceModels.CardTown] : [];
        PlaceModels.KeepOnly(runtime.Content, [.. PlaceModels.Town, .. cardTown, Scenes.Level2, Scenes.Level3], []);

        // Only the window behind "Play" shows them, so the menu doesn't wait.
        foreach (var face in runtime.Content.Keys<Picture>("Pictures/Faces/"))
            runtime.Content.GetAsync<Picture>(face).Forget(runtime.Log);

        var guests = runtime.Project.Resolve<QuestStatusHolder>().IsStoryOver ? MenuBackdrop.AfterTheStory : [];
        var costume = runtime.Project.Resolve<SkinsController>().GetSelectedSkin(NpcType.Neighbor).Model;
        return Task.WhenAll(PreloadAsync(runtime.Content), LevelModel.PreloadAsync(runtime.Content, [costume, .. guests]));
    }

    public override void Build(Scene scene)
    {
        var isStoryOver = scene.Container.Resolve<QuestStatusHolder>().IsStoryOver;
        scene.Runtime.Drawing.Atmosphere = isStoryOver ? MarsSkies.ValleyMorning : Dusk.Atmosphere;

        // The menu is where a broken level leads, so it makes do with what there is.
        var models = Models.Select(key => scene.Runtime.Content.Require<Model>(key)).Where(model => !model.IsStandIn);
        MenuBackdrop.AddTo(scene, new LevelModel(scene.Add("Level"), models, isSolid: false), isStoryOver);
        scene.Container.Install(new MainMenuInstaller());
    }
}
