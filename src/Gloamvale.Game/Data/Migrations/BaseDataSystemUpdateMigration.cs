/*
 * Leaves everything alone if slot 0 exists or nothing loads; the file without postfix is tried
 * before slot 2.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>Carries a record from a single file without slot digit into its holder's slots.</summary>
public class BaseDataSystemUpdateMigration<T>(ILocalDataProvider files, RegistryHolder registry) : IDataMigrate
    where T : struct
{
    public void Migrate()
    {
        if (files.Exist(typeof(T), PathType.Persistent, "0") || !(TryLoad(null, out var record) || TryLoad("2", out record)))
            return;

        // Fetched only after the old record is read, since a new holder may write a default at
        // once.
        var holder = registry.GetHolder<T>();
        holder.Data = record;
        holder.SaveCarried();
    }

    private bool TryLoad(string? postfix, out T record) => files.TryLoad(out record, PathType.Persistent, postfix) == LoadResult.Loaded;
}
