using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Later;

// Each record has its final name, which is that of its file. The fields come with the feature that writes them.

public struct Level3ProgressData
{
    public bool isLianHintUsed;
    public bool isTabletTaken;
}

public struct EnergyCellContainerDto;

public struct KingToyDuckContainer;

public struct BatteriesSpawnStatuses;

public struct ItemDataContainer;

public struct InventoryDto;

public sealed class Level3ProgressDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<Level3ProgressData>(files, hashes);

public sealed class EnergyCellDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<EnergyCellContainerDto>(files, hashes);

public sealed class KingToyDuckSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<KingToyDuckContainer>(files, hashes);

public sealed class BatteriesSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<BatteriesSpawnStatuses>(files, hashes);

public sealed class ItemDataSaverHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<ItemDataContainer>(files, hashes);

public sealed class InventoryDataHolder(ILocalDataProvider files, FilenameHashProvider hashes) : PerModeStore<InventoryDto>(files, hashes);

public sealed class LevelStoresInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<InventoryDataHolder>().Eager();
        container.Bind<BatteriesSpawnHolder>().Eager();
        container.Bind<KingToyDuckSpawnHolder>().Eager();
        container.Bind<ItemDataSaverHolder>().Eager();
        container.Bind<Level3ProgressDataHolder>().Eager();
        container.Bind<EnergyCellDataHolder>().Eager();
    }
}
