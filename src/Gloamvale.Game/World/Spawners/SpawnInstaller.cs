using Gloamvale.Game.Core.Spawn;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Adds spawn lists to a scene. Several may feed the same group.</summary>
public sealed class SpawnInstaller(params SpawnData[] spawnConfig) : IInstaller, ISpawnConfigHolder
{
    public SpawnData[] SpawnConfig => spawnConfig;

    public void Install(Container container)
    {
        container.BindInstance<ISpawnConfigHolder>(this);
        if (!container.Has<SpawnProvider>())
            container.Bind<SpawnProvider>();
    }
}
