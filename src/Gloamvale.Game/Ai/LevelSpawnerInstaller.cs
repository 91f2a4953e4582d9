/*
 * Binds the level's spawn data and, eagerly, the NpcLevelSpawner that takes it, also under
 * IPublisher and IWatchman.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ai;

public sealed class LevelSpawnerInstaller(NpcLevelSpawnData npcSpawnData) : IInstaller
{
    public void Install(Container container)
    {
        container.BindInstance(npcSpawnData);
        container.Bind<NpcLevelSpawner>().As<IPublisher>().As<IWatchman>().Eager();
    }
}
