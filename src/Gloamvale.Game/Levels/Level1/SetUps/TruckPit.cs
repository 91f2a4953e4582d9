using Gloamvale.Game.Story.Town;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The hole in the garage's floor. Its truck is modelled tipped into it.</summary>
internal static class TruckPit
{
    /// <returns>What holds the truck up.</returns>
    public static SceneObject Close(LevelBuilder level)
    {
        var parked = level.Node("Pt_TruckParked").Position;
        level.Node("Vis_Truck").SetPose(parked, Rotations.FromAngles(0, 90));
        return level.Scene.Add("TruckLift", parked - Vector3.UnitY * 3.75f).AsProp("TruckLift");
    }
}
