using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Inventory;

public sealed class Level3ProgressDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<Level3ProgressData>(files, hashes);

public sealed class EnergyCellDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<EnergyCellContainerDto>(files, hashes)
{
    protected override EnergyCellContainerDto CreateDefault() => new() { EnergyCellsDto = [] };
}

public sealed class KingToyDuckSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<KingToyDuckContainer>(files, hashes)
{
    protected override KingToyDuckContainer CreateDefault() => new() { Data = [] };
}

public sealed class BatteriesSpawnHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<BatteriesSpawnStatuses>(files, hashes)
{
    protected override BatteriesSpawnStatuses CreateDefault() => new() { statuses = [] };
}

public sealed class LevelStoresInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<BatteriesSpawnHolder>().Eager();
        container.Bind<KingToyDuckSpawnHolder>().Eager();
        container.Bind<Level3ProgressDataHolder>().Eager();
        container.Bind<EnergyCellDataHolder>().Eager();
    }
}
