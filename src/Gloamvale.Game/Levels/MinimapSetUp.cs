using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Level.Hud.Minimap;

namespace Gloamvale.Game.Levels;

/// <summary>Gives a level its minimap, with a plate at the height of each "Pt_MiniMap_" anchor. Only the ground's must exist.</summary>
/// <param name="showsRoofs">Outdoors a house is its roof; under ground there are no roofs to show.</param>
/// <param name="cellars">The heights of the floors below the ground, from the highest to the deepest.</param>
public sealed class MinimapSetUp(bool showsRoofs, params float[] cellars) : ILevelSetUp
{
    private const float AboveTheHouse = 30;

    public void SetUp(LevelBuilder level)
    {
        var (plates, root) = (new MinimapPlates(level.Model), level.Scene.Add("MinimapPlates"));
        List<SceneObject> floors = [];
        foreach (var name in new[] { "First", "Second", "Third" })
            floors.Add(level.Model.Find($"Pt_MiniMap_{name}") is { } at ? plates.Add(root, at.Object.Position.Y) : root.AddChild(name));
        level.With("Pt_MiniMap_Ground", at => floors.Add(plates.Add(root, at.Position.Y, showsRoofs)));
        var below = cellars.Select(height => (AddCellar(height), height)).ToList();
        level.Container.BindInstance(level.Scene.Add("MinimapCamera").Add(new MinimapCameraController(floors, below))).As<IFloorPlan>();

        SceneObject AddCellar(float height)
        {
            var plate = plates.Add(root, height);
            plate.Position += Vector3.UnitY * AboveTheHouse;
            plate.IsActive = false;
            return plate;
        }
    }
}
