/*
 * Loads a list of models, puts them together as one LevelModel and adds skins, fires and a flying
 * camera. Subclasses change the result through the protected members and keep this order of work.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Gallery.Drawing;

/// <summary>The models of Level 1 in whatever the town wears, and nothing of the game, to fly through.</summary>
public class LevelGallery : SceneDefinition
{
    public override string Name => "Gallery/Level";

    protected virtual Atmosphere Atmosphere => Dusk.Atmosphere;

    protected virtual bool CanBeDressed => true;

    /// <summary>
    /// Preloads the same keys that Build later asks for with Require, so an override of Models
    /// serves both and the two lists cannot drift apart.
    /// </summary>
    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) =>
        LevelModel.PreloadAsync(runtime.Content, Models(runtime.Content));

    public override void Build(Scene scene)
    {
        var content = scene.Runtime.Content;
        scene.Runtime.Drawing.Atmosphere = Atmosphere;
        var level = new LevelModel(scene.Add("Level"), Models(content).Select(key => content.Require<Model>(key)));
        scene.Container.BindInstance(level);
        scene.Container.Install(new CitySkinInstaller(isLevel: CanBeDressed));
        foreach (var (embers, _) in level.All("Pt_Fire_"))
            Dusk.AddFire(embers);
        Layers.LimitDistances(FreeCamera.AddTo(scene, new Vector3(-24, 10, -23), new Vector3(0, 5, 5)));
    }

    /// <summary>
    /// Collects the model keys of each town place in turn.
    /// </summary>
    protected virtual IEnumerable<string> Models(ContentCatalog content) =>
        PlaceModels.Town.SelectMany(place => content.Keys<Model>($"Models/{place}"));
}
