using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Boot.Packs;

/// <summary>
/// Delivers packs from the folder that the settings name: each folder in it is a pack, laid out like the content folder.
/// A download copies a pack into the player's folder. Without the setting all content is installed and there are no packs.
/// </summary>
public sealed class FolderAssetPackDelivery(Runtime runtime) : IAssetPackDelivery
{
    public const string SourceKey = "Address.AssetPacks";

    /// <summary>Makes the download take time, so that it can be watched.</summary>
    public const string SecondsPerFileKey = "AssetPacks.SecondsPerFile";

    /// <summary>The name of an <see cref="AssetPackFailure"/> in which every download then ends.</summary>
    public const string FailureKey = "AssetPacks.Failure";

    private readonly string _source = runtime.Settings.GetString(SourceKey) ?? "";
    private readonly string _store = Path.Combine(runtime.DataFolder, "Packs");

    public bool IsSetUp => _source.Length > 0;

    public bool IsOnLocalNetwork => true;

    private Dictionary<string, string> PacksByKey => field ??= ReadPackTable();

    public Task<string[]> ListOnDemandPacks() => Task.FromResult<string[]>([.. PacksByKey.Values.Distinct().Order(StringComparer.Ordinal)]);

    public string? PackOf(string contentKey) => PacksByKey.GetValueOrDefault(contentKey);

    public bool IsAvailable(string pack) => Directory.Exists(StoredPath(pack));

    public async Task<AssetPackDownloadStatusInfo> Download(IReadOnlyList<string> packs, Action<AssetPackDownloadStatusInfo>? statusChanged)
    {
        var missing = packs.Where(pack => PacksByKey.ContainsValue(pack) && !IsAvailable(pack)).ToList();
        var outcome = missing.Count == 0 ? default : await Fetch(missing, statusChanged);
        LoadPathCache(MakePathCache());
        return outcome;
    }

    public List<AssetPackNameToDownloadPathCache> MakePathCache() =>
        FoldersIn(_store)
            .Select(path => new AssetPackNameToDownloadPathCache { bundleName = Path.GetFileName(path), bundlePath = path })
            .ToList();

    // The list comes from a save file, so it only chooses among the packs that are really in the store.
    public void LoadPathCache(IEnumerable<AssetPackNameToDownloadPathCache> cache)
    {
        foreach (var path in FoldersIn(_store).IntersectBy(cache.Select(entry => entry.bundleName), Path.GetFileName))
            runtime.Content.AddFolder(path);
    }

    private static string[] FoldersIn(string folder) => Directory.Exists(folder) ? Directory.GetDirectories(folder) : [];

    private static FileInfo[] FilesIn(string folder) => new DirectoryInfo(folder).GetFiles("*", SearchOption.AllDirectories);

    private string StoredPath(string pack) => Path.Combine(_store, pack);

    // A pack's own name is a key too, which is how a scene finds the pack that is called after it.
    private Dictionary<string, string> ReadPackTable()
    {
        Dictionary<string, string> table = [];
        foreach (var folder in FoldersIn(_source))
        {
            var pack = Path.GetFileName(folder);
            foreach (var key in FilesIn(folder).Select(file => ContentCatalog.KeyOf(folder, file.FullName)).Append(pack))
                table.TryAdd(key, pack);
        }
        return table;
    }

    private async Task<AssetPackDownloadStatusInfo> Fetch(List<string> packs, Action<AssetPackDownloadStatusInfo>? statusChanged)
    {
        var status = new AssetPackDownloadStatusInfo(AssetPackDownloadStatus.Started);
        statusChanged?.Invoke(status);
        try
        {
            var (size, copied) = (packs.Sum(pack => FilesIn(Path.Combine(_source, pack)).Sum(file => file.Length)), 0f);
            foreach (var pack in packs)
            {
                await Copy(pack, bytes =>
                {
                    copied += bytes;
                    status = new(AssetPackDownloadStatus.Downloading, copied / Math.Max(size, 1), size);
                    statusChanged?.Invoke(status);
                });
            }
            status = status with { status = AssetPackDownloadStatus.Success, progress = 1 };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            runtime.Log.Warning($"[AssetPacks] {string.Join(", ", packs)} failed: {error.Message}");
            status = status with { status = AssetPackDownloadStatus.Failed, failure = Classify(error) };
        }
        statusChanged?.Invoke(status);
        return status;
    }

    // Copied beside the store and moved in whole, so that half a pack never counts as available.
    private async Task Copy(string pack, Action<long> copied)
    {
        var (from, partial) = (Path.Combine(_source, pack), Path.Combine(_store + ".partial", Guid.NewGuid().ToString("N")));
        Directory.CreateDirectory(partial);
        try
        {
            foreach (var file in FilesIn(from))
            {
                await runtime.Scheduler.Delay(runtime.Settings.GetInt(SecondsPerFileKey), TimeKind.Real);
                if (PretendedFailure() is { } failure)
                    throw new IOException($"The setting {FailureKey} is {failure}.");

                var target = new FileInfo(Path.Combine(partial, Path.GetRelativePath(from, file.FullName)));
                target.Directory!.Create();
                await runtime.Scheduler.InBackground(() => file.CopyTo(target.FullName));
                copied(file.Length);
            }

            // A background download of the same pack may have been faster.
            Directory.CreateDirectory(_store);
            if (!IsAvailable(pack))
                Directory.Move(partial, StoredPath(pack));
        }
        finally
        {
            if (Directory.Exists(partial))
                Directory.Delete(partial, recursive: true);
        }
    }

    private AssetPackFailure? PretendedFailure() =>
        Enum.TryParse(runtime.Settings.GetString(FailureKey), out AssetPackFailure failure) && failure != AssetPackFailure.None
            ? failure
            : null;

    private AssetPackFailure Classify(Exception error) => PretendedFailure()
        ?? (SafeFile.IsDiskFull(error) ? AssetPackFailure.InsufficientStorage
        : Directory.Exists(_source) ? AssetPackFailure.Other
        : AssetPackFailure.Network);
}
