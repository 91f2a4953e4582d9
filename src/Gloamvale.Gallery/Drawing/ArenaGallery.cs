using Gloamvale.Game.Core;
using Gloamvale.Game.Levels.Arenas;
using Gloamvale.Game.Levels.Level2;
using Gloamvale.Game.Story.Mars;

namespace Gloamvale.Gallery.Drawing;

/// <summary>The model of an online match's place, to fly through. </summary>
public abstract class ArenaGallery(string arena, Atmosphere atmosphere) : SceneDefinition
{
    private readonly string _models = $"Models/Arenas/{arena}";

    public override string Name => $"Gallery/Arena{arena}";

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) =>
        LevelModel.PreloadAsync(runtime.Content, runtime.Content.Keys<Model>(_models));

    public override void Build(Scene scene)
    {
        var content = scene.Runtime.Content;
        scene.Runtime.Drawing.Atmosphere = atmosphere;
        scene.Container.BindInstance(new LevelModel(scene.Add("Level"), content.Keys<Model>(_models).Select(key => content.Require<Model>(key))));
        Layers.LimitDistances(FreeCamera.AddTo(scene, new Vector3(-33, 5, 16), new Vector3(0, 2, 0)));
    }
}

public sealed class CityArenaGallery() : ArenaGallery("City", ArenaSkies.AppleNight);

public sealed class CellarArenaGallery() : ArenaGallery("Cellar", Level2Scene.Underground);

public sealed class GreenhousesArenaGallery() : ArenaGallery("Greenhouses", MarsSkies.BlueDawn with { ShadowDistance = 0 });

public sealed class CopyArenaGallery() : ArenaGallery("Copy", MarsSkies.BlueDawn with { ShadowDistance = 0 });
