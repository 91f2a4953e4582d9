using Gloamvale.Game.Ui.Level.Hud.Minimap;

namespace Gloamvale.Game.Levels;

/// <summary>Gives a level its minimap, with a plate at the height of each "Pt_MiniMap_" anchor. Only the ground's must exist.</summary>
/// <param name="showsRoofs">Outdoors a house is its roof; under ground there are no roofs to show.</param>
public sealed class MinimapSetUp(bool showsRoofs) : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        var (plates, root) = (new MinimapPlates(level.Model), level.Scene.Add("MinimapPlates"));
        List<SceneObject> floors = [];
        foreach (var name in new[] { "First", "Second", "Third" })
            floors.Add(level.Model.Find($"Pt_MiniMap_{name}") is { } at ? plates.Add(root, at.Object.Position.Y) : root.AddChild(name));
        level.With("Pt_MiniMap_Ground", at => floors.Add(plates.Add(root, at.Position.Y, showsRoofs)));
        level.Container.BindInstance(level.Scene.Add("MinimapCamera").Add(new MinimapCameraController(floors)));
    }
}
