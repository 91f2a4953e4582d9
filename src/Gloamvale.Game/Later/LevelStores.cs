/*
 * Defines the stores that keep level progress and energy cells separately per difficulty mode, and
 * the installer that binds both eagerly to the container.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Inventory;

public sealed class Level3ProgressDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<Level3ProgressData>(files, hashes);

public sealed class EnergyCellDataHolder(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<EnergyCellContainerDto>(files, hashes)
{
    /// <summary>
    /// A default struct would have a null list, so a new record starts with an empty one.
    /// </summary>
    protected override EnergyCellContainerDto CreateDefault() => new() { EnergyCellsDto = [] };
}

public sealed class LevelStoresInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<Level3ProgressDataHolder>().Eager();
        container.Bind<EnergyCellDataHolder>().Eager();
    }
}
