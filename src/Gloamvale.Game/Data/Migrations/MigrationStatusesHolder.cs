/*
 * Remembers by class name which migrations have run; the handler sets the mark on what GetStatus
 * returns, then saves.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Migrations;

public struct MigrationStatuses : IHasBookkeeping
{
    public MigrationStatus?[]? statuses;

    public readonly object? GetProgress() => null;
}

/// <summary>
/// Must stay a class: as a struct, the handler would mark a copy and not the record's own entry.
/// </summary>
public sealed class MigrationStatus
{
    public bool completed;
    public string? type;
}

public sealed class MigrationStatusesHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registry)
    : DataHolder<MigrationStatuses>(localDataProvider, registry)
{
    /// <summary>The status is part of the record: setting its mark changes what is saved.</summary>
    public MigrationStatus GetStatus(string typeName)
    {
        var status = Data.statuses?.FirstOrDefault(known => known?.type == typeName);
        if (status is null)
        {
            status = new MigrationStatus { type = typeName };
            Data.statuses = [.. Data.statuses ?? [], status];
        }

        return status;
    }

    /// <summary>
    /// An empty array, because a record of nothing but nulls would be taken for damage.
    /// </summary>
    protected override MigrationStatuses CreateDefault() => new() { statuses = [] };
}
