using Gloamvale.Game.Story.Town;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The hole in the garage's floor. Its truck is modelled tipped into it.</summary>
internal static class TruckPit
{
    public static void ParkTruck(LevelBuilder level) =>
        level.Node("Vis_Truck").SetPose(level.Node("Pt_TruckParked").Position, Rotations.FromAngles(0, 90));

    /// <summary>Holds the parked truck up.</summary>
    public static SceneObject AddLift(LevelBuilder level) =>
        level.Scene.Add("TruckLift", level.Node("Pt_TruckParked").Position - Vector3.UnitY * 3.75f).AsProp("TruckLift");
}
