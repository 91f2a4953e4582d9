using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What is only scenery in the cardboard town: every way down, for there is nothing under its streets, and the machines.</summary>
internal sealed class CardboardScenery : ILevelSetUp
{
    private static readonly (string Name, Vector3 Middle, Vector3 Size)[] Lids =
    [
        ("Shaft", new(-12, -0.1f, -20), new(2.9f, 0.2f, 2.9f)),
        ("Drain", new(-7, -2.35f, 0), new(1.7f, 2.3f, 0.2f)),
        ("Pit", new(15, -3.6f, 2.5f), new(4.2f, 0.2f, 7.2f)),
        ("Shed", new(-45, 1.25f, 32), new(2.3f, 2.5f, 0.2f)),
    ];

    private static readonly string[] Machines =
    [
        "Vis_MiniGameFakeCatapult", "Vis_NeighborServerLever", "Vis_TruckLeverHandle", "Vis_CrabGunInteractable", "Vis_AgathaBridgeSwitch",
        "Vis_AgathaCameraControl", "Vis_AgathaGenerator", "Vis_AgathaComputer",
    ];

    public void SetUp(LevelBuilder level)
    {
        // The truck stands on a taped lid, and needs no lift below it.
        TruckPit.ParkTruck(level);
        Level1Inventions.RaiseBridge(level);
        foreach (var (name, middle, size) in Lids)
        {
            var lid = level.Scene.Add($"Taped{name}", middle);
            lid.Add(new BoxCollider { Size = size, Surface = "Wood" });
            lid.Add(new Remark("CARD_TAPED"));
        }

        var culvert = level.Node("Vis_Door_Culvert").Require<DoorBase>();
        (culvert.CustomLocked, culvert.LockedMessageKey) = (true, "CARD_TAPED");
        foreach (var name in Machines)
            level.Node(name).Boxed(margin: 0.05f).Add(new Remark("CARD_MACHINE"));
        level.Node("Pt_PoliceVanConsole").AimedAt(new Vector3(1.4f, 1.1f, 0.7f), Vector3.UnitY * 0.3f).Add(new Remark("CARD_MACHINE"));
    }
}
