using Gloamvale.Game.Data.Files;
using static Gloamvale.Engine.Storage.Records;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Owns a record that exists once for each variant, such as Ghost mode. It is written only when asked.</summary>
public abstract class MultiStorageDataHolder<T>(ILocalDataProvider localDataProvider, FilenameHashProvider filenameHashProvider)
    where T : struct
{
    // There are no slots here; the version before stays beside each file under this further postfix.
    private const string Last = ".last";

    private readonly Dictionary<string, object> _cache = [];
    private readonly HashSet<string> _outOfReach = [];
    private readonly HashSet<DataStorageInfo> _unwritten = [];
    private SaveTroubles _troubles = null!;

    [Inject]
    public void Initialize(SaveTroubles troubles)
    {
        _troubles = troubles;
        foreach (var info in GetDataStorageInfos())
            _cache[GetCacheKey(info.postfix, info.pathType)] = SafeLoad(info.postfix, info.pathType);
    }

    public T Load(PathType pathType, string? postfix = null) =>
        _cache.TryGetValue(GetCacheKey(postfix, pathType), out var record)
            ? (T)record
            : throw new KeyNotFoundException($"No such data to load:  / {pathType} / {postfix}");

    public void Save(T record, PathType pathType, string? postfix, bool saveToFile)
    {
        _cache[GetCacheKey(postfix, pathType)] = record;
        if (!saveToFile)
            return;

        _unwritten.Add(new DataStorageInfo(postfix, pathType: pathType));
        WriteUnwritten();
    }

    public void SaveAll()
    {
        foreach (var info in GetDataStorageInfos())
            Save(Load(info.pathType, info.postfix), info.pathType, info.postfix, saveToFile: true);
    }

    /// <summary>Writes the default. A save that is missing always means that something went wrong.</summary>
    public void Delete(PathType pathType, string? postfix = null)
    {
        _outOfReach.Remove(GetCacheKey(postfix, pathType));

        // Twice, as the version before must not come back either.
        Save(CreateDefault(), pathType, postfix, saveToFile: true);
        Save(CreateDefault(), pathType, postfix, saveToFile: true);
    }

    protected abstract T CreateDefault();

    protected abstract IEnumerable<DataStorageInfo> GetDataStorageInfos();

    private string GetCacheKey(string? postfix, PathType pathType) =>
        filenameHashProvider.GetHash(localDataProvider.GetPath(typeof(T), postfix), pathType);

    private void WriteUnwritten()
    {
        _unwritten.RemoveWhere(TryWrite);
        if (_unwritten.Count > 0)
            _troubles.RetryLater(WriteUnwritten);
    }

    private bool TryWrite(DataStorageInfo info)
    {
        var key = GetCacheKey(info.postfix, info.pathType);
        if (_outOfReach.Contains(key))
            return false;

        localDataProvider.Rename(typeof(T), info.pathType, info.postfix, info.postfix + Last);

        // Nothing but nulls would be taken for damage at the next start.
        return localDataProvider.Save(IsBlank(_cache[key]) ? CreateDefault() : _cache[key], info.pathType, info.postfix);
    }

    private object SafeLoad(string? postfix, PathType pathType)
    {
        var newest = localDataProvider.TryLoad(typeof(T), out var record, pathType, postfix, createDefault: MakeDefault);
        if (newest == LoadResult.Loaded)
            return record;

        var last = localDataProvider.TryLoad(typeof(T), out record, pathType, postfix + Last, createDefault: MakeDefault);
        if (last == LoadResult.Loaded)
        {
            // What the newest file held may be left in the cloud alone.
            _troubles.HasLostRecord = true;
            return record;
        }

        // Progress that the disk withholds for now must not be replaced by what grows from a default.
        if (newest == LoadResult.Refused || last == LoadResult.Refused)
            _outOfReach.Add(GetCacheKey(postfix, pathType));
        else if (newest == LoadResult.Damaged || last == LoadResult.Damaged)
            _troubles.HasLostRecord = true;
        return CreateDefault();
    }

    private object MakeDefault() => CreateDefault();
}
