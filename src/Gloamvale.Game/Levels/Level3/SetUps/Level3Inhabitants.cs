using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>Who walks the level, and where.</summary>
internal sealed class Level3Inhabitants : ILevelSetUp
{
    public void SetUp(LevelBuilder level) => level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
}
