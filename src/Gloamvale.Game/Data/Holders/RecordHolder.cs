using System.Globalization;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;
using static Gloamvale.Engine.Storage.Records;

namespace Gloamvale.Game.Data.Holders;

/// <summary>
/// Writes a record to its backup slots in turn, so that the two versions before are always there. It knows the record only as an object:
/// generic code would be compiled for each one at every start.
/// </summary>
public abstract class RecordHolder : IDataHolder
{
    private readonly Type _type;
    private readonly ILocalDataProvider _localDataProvider;
    private readonly IHoldersRegistry _registryHolder;
    private int _backupsIndex;
    private object? _lastSavedData;
    private bool _mustNotWrite;

    private protected RecordHolder(Type type, ILocalDataProvider localDataProvider, IHoldersRegistry registryHolder, string? folder)
    {
        _type = type;
        _localDataProvider = localDataProvider;
        _registryHolder = registryHolder;
        Folder = folder;
        TypeName = type.FormattedName();
        PrepareFor(type);
        if (BlockLoad)
            Record = MakeDefault();
        else
            Load();
    }

    public string? Folder { get; }

    public virtual string TypeName { get; }

    /// <summary>Whether this run found no record and began with the default.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Whether the disk holds the record as it is now.</summary>
    public bool IsSaved => _lastSavedData is { } saved && Equal(saved, Record);

    protected Log Log => _registryHolder.Log;

    /// <summary>Keeps the record in memory only.</summary>
    protected virtual bool BlockSave => false;

    protected virtual bool BlockLoad => BlockSave;

    protected virtual int MaxBackups => 3;

    private protected object Record { get; private set; } = null!;

    public virtual void Save()
    {
        if (BlockSave || IsSaved)
            return;

        // Nothing but nulls would be taken for damage at the next start, and the version before would come back.
        var record = IsBlank(Record) ? MakeDefault() : Record;
        var slot = NextSlot();
        if (!_mustNotWrite && _localDataProvider.Save(record, PathType.Persistent, Postfix(slot), Folder))
        {
            _lastSavedData = Json.Clone(Record, _type);
            SaveBackupIndex(slot);
        }
        else
        {
            _registryHolder.Troubles.RetryLater(Save);
        }

        TellObservers();
    }

    public abstract void Clear();

    public virtual void Dispose()
    {
        Save();
        _registryHolder.Remove(this);
    }

    private protected void ScheduleSave()
    {
        if (!BlockSave)
            _registryHolder.ScheduleSave(this);
    }

    private protected abstract object MakeDefault();

    private protected abstract void TellObservers();

    private static string Postfix(int slot) => slot.ToString(CultureInfo.InvariantCulture);

    private void Load()
    {
        var current = _registryHolder.Add(this);
        var (wasRefused, wasThere) = (false, current is not null);
        foreach (var slot in SlotsNewestFirst(current))
        {
            var result = _localDataProvider.TryLoad(_type, out var record, PathType.Persistent, Postfix(slot), Folder, MakeDefault);
            wasRefused |= result == LoadResult.Refused;
            wasThere |= result == LoadResult.Damaged;
            if (result != LoadResult.Loaded)
                continue;

            Record = record;
            _lastSavedData = Json.Clone(Record, _type);
            _backupsIndex = slot;
            if (slot == current)
                return;

            // What the newest slot held may be left in the cloud alone.
            if (wasRefused || wasThere)
                _registryHolder.Troubles.HasLostRecord = true;
            SaveBackupIndex(slot);
            return;
        }

        // Progress that is only out of reach for now must still be there at the next start, and not lie behind a default.
        _mustNotWrite = wasRefused;
        IsNew = !wasRefused;
        if (IsNew && wasThere)
            _registryHolder.Troubles.HasLostRecord = true;
        Record = MakeDefault();
        Save();
    }

    private int NextSlot() => Enumerable.Range(_backupsIndex + 1, MaxBackups - 1)
        .Select(slot => slot % MaxBackups)
        .FirstOrDefault(slot => !_localDataProvider.IsBlocked(_type, PathType.Persistent, Postfix(slot), Folder), _backupsIndex);

    private IEnumerable<int> SlotsNewestFirst(int? current)
    {
        var slots = Enumerable.Range(0, MaxBackups);
        return current is { } newest
            ? slots.OrderBy(slot => (newest - slot + MaxBackups) % MaxBackups)
            : slots.OrderByDescending(slot => _localDataProvider.LastWriteUtc(_type, PathType.Persistent, Postfix(slot), Folder));
    }

    private void SaveBackupIndex(int index)
    {
        _backupsIndex = index;
        _registryHolder.SaveIndex(this, index);
    }
}
