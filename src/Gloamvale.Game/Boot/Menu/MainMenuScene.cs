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

    private static readonly IReadOnlyList<string> Models = [.. Level1Scene.Models.Where(IsSeen)];

    /// <summary>What both towns have: lamps, smoke and the viewer's place.</summary>
    private static readonly string[] Frame = ["Models/Level1/Town", "Models/Level1/House"];

    public override string Name => Scenes.MenuScene;

    public static bool IsSeen(string model) => !Unseen.Contains(Path.GetFileName(model));

    public static Task PreloadAsync(ContentCatalog content) =>
        LevelModel.PreloadAsync(content, [.. Models, MenuBackdrop.NeighborModel]);

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        // The player may go on in the level from which he comes.
        var houses = runtime.Project.Resolve<HouseSkinSavesHolder>();
        string[] cardTown = houses.IsCardboardChosen ? [PlaceModels.CardTown] : [];
        PlaceModels.KeepOnly(runtime.Content, [.. PlaceModels.Town, .. cardTown, Scenes.Level2, Scenes.Level3], []);

        // Only the window behind "Play" shows them, so the menu doesn't wait.
        foreach (var face in runtime.Content.Keys<Picture>("Pictures/Faces/"))
            runtime.Content.GetAsync<Picture>(face).Forget(runtime.Log);

        var guests = runtime.Project.Resolve<QuestStatusHolder>().IsStoryOver ? MenuBackdrop.AfterTheStory : [];
        var costume = runtime.Project.Resolve<SkinsController>().GetSelectedSkin(NpcType.Neighbor).Model;
        var looks = BackdropDress.ModelsFor(houses, runtime.Content);
        return Task.WhenAll(PreloadAsync(runtime.Content), LevelModel.PreloadAsync(runtime.Content, [costume, .. looks, .. guests]));
    }

    public override void Build(Scene scene)
    {
        var isStoryOver = scene.Container.Resolve<QuestStatusHolder>().IsStoryOver;
        scene.Runtime.Drawing.Atmosphere = isStoryOver ? MarsSkies.ValleyMorning : Dusk.Atmosphere;

        // The menu is where a broken level leads, so it makes do with what there is.
        MenuBackdrop.AddTo(scene, Build(scene, "Level", Frame), isStoryOver);
        scene.Container.BindInstance(Build(scene, "Town", Models.Except(Frame)));
        scene.Container.Install(new MainMenuInstaller());
    }

    private static LevelModel Build(Scene scene, string name, IEnumerable<string> models) =>
        new(scene.Add(name), models.Select(key => scene.Runtime.Content.Require<Model>(key)).Where(model => !model.IsStandIn), isSolid: false);
}
