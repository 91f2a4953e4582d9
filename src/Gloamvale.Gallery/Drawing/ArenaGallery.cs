/*
 * Shows an arena as scenery for a flying camera. Preparation goes straight to the wrapped
 * ArenaScene, while building takes only AddPlace from it. The sealed classes differ just in the
 * scene they pass in, which also gives each its name.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Levels.Arenas;

namespace Gloamvale.Gallery.Drawing;

/// <summary>The place of an online match and nothing of the match, to fly through.</summary>
public abstract class ArenaGallery(ArenaScene arena) : SceneDefinition
{
    public override string Name => $"Gallery/{arena.Name}";

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => arena.PrepareAsync(runtime, progress);

    public override void Build(Scene scene)
    {
        arena.AddPlace(scene);
        // AddTo returns the new main camera, so its drawing distances can be limited here.
        Layers.LimitDistances(FreeCamera.AddTo(scene, new Vector3(0, 6, -12), new Vector3(0, 2, 0)));
    }
}

public sealed class CityArenaGallery() : ArenaGallery(new Level1PvPScene());

public sealed class CellarArenaGallery() : ArenaGallery(new Level2PvPScene());

public sealed class GreenhousesArenaGallery() : ArenaGallery(new Level3PvPScene());

public sealed class CopyArenaGallery() : ArenaGallery(new MarsCityPvPScene());
