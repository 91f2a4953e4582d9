/*
 * Keeps the table of current slots and runs the saves that holders ask for. A holder learns its
 * slot from Add while it loads, reports a new one through SaveIndex, and waits in _scheduled until
 * the frame ends. Flush then saves the waiting holders, writes the table once and commits the
 * frame, in that order. A table that could not be written stays dirty and is owed to Troubles,
 * which calls Write again.
 */
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Holders;

public sealed class RegistryHolder : IHoldersRegistry, IDisposable
{
    private readonly ILocalDataProvider _localDataProvider;
    private readonly Runtime _runtime;
    private readonly List<RegistryUnit> _units;
    private readonly List<IDataHolder> _holders = [];
    private readonly List<IDataHolder> _scheduled = [];
    /// <summary>
    /// Filled only within Flush, so a list that is not empty also means that a round of saves is
    /// under way.
    /// </summary>
    private readonly List<IDataHolder> _saving = [];
    private bool _isDirty;

    public RegistryHolder(ILocalDataProvider localDataProvider, SaveTroubles troubles, Runtime runtime)
    {
        _localDataProvider = localDataProvider;
        _runtime = runtime;
        Troubles = troubles;

        // Without a registry the whole folder may be gone, and no holder could tell.
        if (localDataProvider.TryLoad(out Registries registries, PathType.Persistent) == LoadResult.Missing)
            troubles.HasLostRecord = true;
        _units = registries.registry ?? [];
        runtime.FrameEnded += Flush;
    }

    public event Action? Flushing;

    public SaveTroubles Troubles { get; }

    public Log Log => _runtime.Log;

    public int? Add(IDataHolder holder)
    {
        if (!_holders.Contains(holder))
            _holders.Add(holder);

        var position = Find(holder.TypeName, holder.Folder);
        // With slot 1 of 3 the holder tries 1, 0, 2; with null it goes by the files' write times.
        return position < 0 ? null : _units[position].backupIndex;
    }

    public void SaveIndex(IDataHolder holder, int index)
    {
        var unit = new RegistryUnit { backupIndex = index, type = holder.TypeName, folder = holder.Folder };
        var position = Find(holder.TypeName, holder.Folder);
        if (position < 0)
            _units.Add(unit);
        else
            _units[position] = unit;

        // A save counts only once the registry names its slot. The saves of one frame share one write.
        _isDirty = true;
        // Outside a round, as when a new holder saves its default, nobody else would write the
        // table.
        if (_saving.Count == 0)
            Write();
    }

    /// <summary>
    /// The unit stays in the table, so that a later holder of the same record still finds its slot.
    /// </summary>
    public void Remove(IDataHolder holder)
    {
        _holders.Remove(holder);
        _scheduled.Remove(holder);
    }

    public IReadOnlyList<IDataHolder> GetHolderInstances(string typeName) => _holders.FindAll(holder => holder.TypeName == typeName);

    /// <summary>
    /// This is the live list: creating or disposing a holder while looping over it breaks the loop.
    /// </summary>
    public IReadOnlyList<IDataHolder> GetAllHolders() => _holders;

    /// <summary>The live holder of that record, else a new plain one.</summary>
    public DataHolder<T> GetHolder<T>(string? folder = null) where T : struct =>
        _holders.OfType<DataHolder<T>>().FirstOrDefault(holder => SameFolder(holder.Folder, folder))
        ?? new DataHolder<T>(_localDataProvider, this, folder);

    /// <summary>
    /// FindAll copies the matching units first, as a holder created on the way may change the
    /// table.
    /// </summary>
    public IEnumerable<DataHolder<T>> GetAllHolders<T>() where T : struct =>
        _units.FindAll(unit => unit.type == typeof(T).FormattedName()).Select(unit => GetHolder<T>(unit.folder));

    public bool Exist<T>(string? folder = null) => Find(typeof(T).FormattedName(), folder) >= 0;

    public void ScheduleSave(IDataHolder holder)
    {
        if (!_scheduled.Contains(holder))
            _scheduled.Add(holder);
    }

    public void Flush()
    {
        // A save or an observer may call this again; the round under way must not have its list
        // changed.
        if (_saving.Count > 0)
            return;

        _runtime.Log.Raise(Flushing);

        // Observers read records while they are told of a save; what they schedule waits for the next round.
        _saving.AddRange(_scheduled);
        _scheduled.Clear();
        foreach (var holder in _saving)
            _runtime.Log.Guard(holder, static holder => holder.Save());
        var isWritten = _saving.Count > 0;
        _saving.Clear();
        if (isWritten)
            Write();
        // Must follow the table's write, or records would be committed without the slots that lead
        // to them.
        Troubles.CommitWhatIsWhole();
    }

    public void Dispose()
    {
        _runtime.FrameEnded -= Flush;
        Flush();
    }

    private static bool SameFolder(string? a, string? b) => (a ?? "") == (b ?? "");

    private int Find(string typeName, string? folder) => _units.FindIndex(unit => unit.type == typeName && SameFolder(unit.folder, folder));

    private void Write()
    {
        // A retry that comes after another write has succeeded finds the table clean and does
        // nothing.
        if (_isDirty)
            _isDirty = !_localDataProvider.Save(new Registries { registry = _units }, PathType.Persistent);
        if (_isDirty)
            Troubles.RetryLater(Write);
    }
}
