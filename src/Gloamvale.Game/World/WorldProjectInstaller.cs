/*
 * Binds the saved records of locks and item spawners, which are also reachable as
 * IResetGameProgressEvent, and the two spawn holders for batteries and toy ducks, which are
 * reachable as ILevelStore and marked Eager.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.World;

/// <summary>What the things of the levels keep between visits.</summary>
public sealed class WorldProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<LockDataHolder, LockSavedData>().As<IResetGameProgressEvent>();
        container.BindDataHolder<ConfiguredItemSpawnerDataHolder, ConfiguredItemSpawnerSavedData>().As<IResetGameProgressEvent>();
        container.Bind<BatteriesSpawnHolder>().As<ILevelStore>().Eager();
        container.Bind<KingToyDuckSpawnHolder>().As<ILevelStore>().Eager();
    }
}
