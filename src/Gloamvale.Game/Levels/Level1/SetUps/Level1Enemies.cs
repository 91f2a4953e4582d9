using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Who walks the level, and where.</summary>
internal sealed class Level1Enemies : ILevelSetUp
{
    public void SetUp(LevelBuilder level) => level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
}
