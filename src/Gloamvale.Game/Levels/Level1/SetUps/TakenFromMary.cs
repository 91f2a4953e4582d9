using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>It lies where the neighbour hides such things in each mode, once a task spawns it.</summary>
internal sealed class TakenFromMary(ItemType thing) : ILevelSetUp
{
    private static readonly SpawnType[] Modes =
        [SpawnType.GhostNeighborQuest, SpawnType.NormalNeighborQuest, SpawnType.HardNeighborQuest, SpawnType.InsaneNeighborQuest];

    public void SetUp(LevelBuilder level) => level.Container.Install(new SpawnInstaller(
        [.. Modes.Select(mode =>
            new SpawnData(mode, [ItemSpawns.Lying(thing, level.Node($"Pt_{mode}_01").Position, $"level1-{thing}", pitch: 90)]))]));
}
