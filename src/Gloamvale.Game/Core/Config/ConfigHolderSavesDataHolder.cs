using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Core.Config;

public struct ConfigHolderSavesData : IHasBookkeeping
{
    /// <summary>The version of the game that last fetched past the cache.</summary>
    public string? lastVersion;

    public readonly object? GetProgress() => null;
}

public sealed class ConfigHolderSavesDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<ConfigHolderSavesData>(files, registry);
