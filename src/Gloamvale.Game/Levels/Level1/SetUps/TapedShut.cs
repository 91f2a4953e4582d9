using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The cardboard town has nothing under its streets, so every way down is closed. The culvert's door is bolted anyway.</summary>
internal sealed class TapedShut : ILevelSetUp
{
    private static readonly (string Name, Vector3 Middle, Vector3 Size)[] Lids =
    [
        ("Shaft", new(-12, -0.1f, -20), new(2.9f, 0.2f, 2.9f)),
        ("Drain", new(-7, -2.35f, 0), new(1.7f, 2.3f, 0.2f)),
        ("Pit", new(15, -3.6f, 2.5f), new(4.2f, 0.2f, 7.2f)),
        ("Shed", new(-45, 1.25f, 32), new(2.3f, 2.5f, 0.2f)),
    ];

    public void SetUp(LevelBuilder level)
    {
        TruckPit.Close(level);
        foreach (var (name, middle, size) in Lids)
        {
            var lid = level.Scene.Add($"Taped{name}", middle);
            lid.Add(new BoxCollider { Size = size, Surface = "Wood" });
            lid.Add(new Remark("CARD_TAPED"));
        }
    }
}
