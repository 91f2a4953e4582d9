using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Holders;

/// <summary>Owns a record that exists once for each variant, such as Ghost mode. It is written only when asked.</summary>
public abstract class MultiStorageDataHolder<T>(ILocalDataProvider localDataProvider, FilenameHashProvider filenameHashProvider)
    where T : struct
{
    // There are no slots here; the version before stays beside each file under this further postfix.
    private const string Last = ".last";

    private readonly Dictionary<string, T> _cache = [];
    private readonly HashSet<string> _outOfReach = [];

    [Inject]
    public void Initialize()
    {
        foreach (var info in GetDataStorageInfos())
            _cache[GetCacheKey(info.postfix, info.pathType)] = SafeLoad(info.postfix, info.pathType);
    }

    public T Load(PathType pathType, string? postfix = null) =>
        _cache.TryGetValue(GetCacheKey(postfix, pathType), out var record)
            ? record
            : throw new KeyNotFoundException($"No such data to load:  / {pathType} / {postfix}");

    public void Save(T record, PathType pathType, string? postfix, bool saveToFile)
    {
        var key = GetCacheKey(postfix, pathType);
        _cache[key] = record;
        if (!saveToFile || _outOfReach.Contains(key))
            return;

        localDataProvider.Rename<T>(pathType, postfix, postfix + Last);
        localDataProvider.Save(record, pathType, postfix);
    }

    public void SaveAll()
    {
        foreach (var info in GetDataStorageInfos())
            Save(Load(info.pathType, info.postfix), info.pathType, info.postfix, saveToFile: true);
    }

    public void Delete(PathType pathType, string? postfix = null)
    {
        var key = GetCacheKey(postfix, pathType);
        _cache[key] = CreateDefault();
        _outOfReach.Remove(key);
        localDataProvider.Delete<T>(pathType, postfix + Last);
        localDataProvider.Delete<T>(pathType, postfix);
    }

    protected abstract T CreateDefault();

    protected abstract IEnumerable<DataStorageInfo> GetDataStorageInfos();

    private string GetCacheKey(string? postfix, PathType pathType) =>
        filenameHashProvider.GetHash(localDataProvider.GetPath<T>(postfix), pathType);

    private T SafeLoad(string? postfix, PathType pathType)
    {
        var newest = localDataProvider.TryLoad(out T record, pathType, postfix);
        if (newest == LoadResult.Loaded)
            return record;

        var last = localDataProvider.TryLoad(out record, pathType, postfix + Last);
        if (last == LoadResult.Loaded)
            return record;

        // Progress that the disk withholds for now must not be replaced by what grows from a default.
        if (newest == LoadResult.Refused || last == LoadResult.Refused)
            _outOfReach.Add(GetCacheKey(postfix, pathType));
        return CreateDefault();
    }
}
