using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Records;

/// <summary>What a level remembers of single things, each known by its uid: a list for Ghost mode, and one for all other modes.</summary>
public abstract class PerModeList<TRecord, TEntry>(ILocalDataProvider files, FilenameHashProvider hashes)
    : PerModeStore<TRecord>(files, hashes), ILevelStore
    where TRecord : struct
    where TEntry : struct
{
    protected TEntry? Find(string uid, DifficultyMode mode) =>
        EntriesOf(mode) is var entries && IndexOf(uid, entries) is >= 0 and var index ? entries[index] : null;

    protected List<TEntry> EntriesOf(DifficultyMode mode) => ListIn(Load(mode)) ?? [];

    /// <summary>In place of the one with the same uid.</summary>
    protected void Put(TEntry entry, DifficultyMode mode)
    {
        var entries = EntriesOf(mode);
        var index = IndexOf(UidOf(entry), entries);
        if (index < 0)
            entries.Add(entry);
        else if (entries[index].Equals(entry))
            return;
        else
            entries[index] = entry;
        Save(RecordOf(entries), mode);
    }

    protected abstract List<TEntry>? ListIn(TRecord record);

    protected abstract TRecord RecordOf(List<TEntry> entries);

    protected abstract string UidOf(TEntry entry);

    protected override TRecord CreateDefault() => RecordOf([]);

    private int IndexOf(string uid, List<TEntry> entries) => entries.FindIndex(entry => UidOf(entry) == uid);
}
