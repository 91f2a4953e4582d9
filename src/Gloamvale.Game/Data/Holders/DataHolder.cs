using System.Globalization;
using Gloamvale.Game.Data.Files;
using static Gloamvale.Engine.Storage.Records;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Owns one saved record, which it writes to its backup slots in turn, so that the two versions before are always there.</summary>
public class DataHolder<T> : IDataHolder where T : struct
{
    private readonly ILocalDataProvider _localDataProvider;
    private readonly IHoldersRegistry _registryHolder;
    private readonly List<IDataObserver<T>> _observers = [];
    private int _backupsIndex;
    private T _data;
    private T? _lastSavedData;
    private bool _mustNotWrite;

    public DataHolder(ILocalDataProvider localDataProvider, IHoldersRegistry registryHolder, string? folder = null)
    {
        _localDataProvider = localDataProvider;
        _registryHolder = registryHolder;
        Folder = folder;
        if (BlockLoad)
            _data = CreateDefault();
        else
            Load();
    }

    public string? Folder { get; }

    public virtual string TypeName { get; } = typeof(T).FormattedName();

    /// <summary>The record, to be changed in place. Whatever has changed is saved as the frame ends, so don't keep the reference.</summary>
    public ref T Data
    {
        get
        {
            if (!BlockSave)
                _registryHolder.ScheduleSave(this);
            return ref _data;
        }
    }

    /// <summary>Whether this run found no record and began with the default.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Whether the disk holds the record as it is now.</summary>
    public bool IsSaved => _lastSavedData is { } saved && Equal(saved, _data);

    /// <summary>Keeps the record in memory only.</summary>
    protected virtual bool BlockSave => false;

    protected virtual bool BlockLoad => BlockSave;

    protected virtual int MaxBackups => 3;

    /// <summary>The observer hears of the record now and whenever it is written.</summary>
    public void Attach(IDataObserver<T> observer)
    {
        _observers.Add(observer);
        observer.Update(Data);
    }

    public void Detach(IDataObserver<T> observer)
    {
        _observers.Remove(observer);
        observer.Update(Data);
    }

    public virtual void Save()
    {
        if (BlockSave || IsSaved)
            return;

        // Nothing but nulls would be taken for damage at the next start, and the version before would come back.
        var record = IsBlank(_data) ? CreateDefault() : _data;
        var slot = NextSlot();
        if (!_mustNotWrite && _localDataProvider.Save(record, PathType.Persistent, Postfix(slot), Folder))
        {
            _lastSavedData = _localDataProvider.Clone(_data);
            SaveBackupIndex(slot);
        }
        else
        {
            _registryHolder.Troubles.RetryLater(Save);
        }

        foreach (var observer in _observers.ToArray())
            observer.Update(_data);
    }

    public virtual void Clear() => Data = CreateDefault();

    public virtual void Dispose()
    {
        _observers.Clear();
        Save();
        _registryHolder.Remove(this);
    }

    /// <summary>Called by the constructor, before that of the subclass has run.</summary>
    protected virtual T CreateDefault() => default;

    private static string Postfix(int slot) => slot.ToString(CultureInfo.InvariantCulture);

    private void Load()
    {
        var current = _registryHolder.Add(this);
        var (wasRefused, wasThere) = (false, current is not null);
        foreach (var slot in SlotsNewestFirst(current))
        {
            var result = _localDataProvider.TryLoad(out _data, PathType.Persistent, Postfix(slot), Folder, CreateDefault);
            wasRefused |= result == LoadResult.Refused;
            wasThere |= result == LoadResult.Damaged;
            if (result != LoadResult.Loaded)
                continue;

            _lastSavedData = _localDataProvider.Clone(_data);
            _backupsIndex = slot;
            if (slot != current)
                SaveBackupIndex(slot);
            return;
        }

        // Progress that is only out of reach for now must still be there at the next start, and not lie behind a default.
        _mustNotWrite = wasRefused;
        IsNew = !wasRefused;
        if (IsNew && wasThere)
            _registryHolder.Troubles.HasLostRecord = true;
        _data = CreateDefault();
        Save();
    }

    private int NextSlot() => Enumerable.Range(_backupsIndex + 1, MaxBackups - 1)
        .Select(slot => slot % MaxBackups)
        .FirstOrDefault(slot => !_localDataProvider.IsBlocked<T>(PathType.Persistent, Postfix(slot), Folder), _backupsIndex);

    private IEnumerable<int> SlotsNewestFirst(int? current)
    {
        var slots = Enumerable.Range(0, MaxBackups);
        return current is { } newest
            ? slots.OrderBy(slot => (newest - slot + MaxBackups) % MaxBackups)
            : slots.OrderByDescending(slot => _localDataProvider.LastWriteUtc<T>(PathType.Persistent, Postfix(slot), Folder));
    }

    private void SaveBackupIndex(int index)
    {
        _backupsIndex = index;
        _registryHolder.SaveIndex(this, index);
    }
}
