using System.Text.RegularExpressions;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>
/// Between the save folder and a snapshot. The files can't be replaced under a running game, whose holders would write their own
/// records back, so a snapshot is staged beside them and swapped in at the next start.
/// </summary>
public sealed partial class SaveSnapshotStorage(StorageRoots roots, IRawDataParser parser, Log log)
{
    public const int SchemaVersion = 1;
    public const string DataFolderName = LocalDataProvider.PathFolder;
    public const string StagedFolderName = "AppData.staged";
    public const string ReadyMarkerName = "AppData.staged-ready";
    public const string ReplacedFolderName = "AppData.replaced";

    public bool HasStagedSnapshot => File.Exists(Path.Combine(roots.DataFolder, ReadyMarkerName));

    /// <summary>Swaps a complete staged copy in. True when one was waiting.</summary>
    public static bool ApplyStaged(string root)
    {
        var marker = Path.Combine(root, ReadyMarkerName);
        var staged = Path.Combine(root, StagedFolderName);
        if (!File.Exists(marker))
        {
            DeleteFolder(staged);
            return false;
        }

        if (Directory.Exists(staged))
            Swap(staged, Path.Combine(root, DataFolderName), Path.Combine(root, ReplacedFolderName));
        File.Delete(marker);
        return true;
    }

    /// <summary>Deletes the old saves once the swap is over. While it isn't, they may be the only ones.</summary>
    public static void DeleteReplaced(string root) => DeleteFolder(Path.Combine(root, ReplacedFolderName));

    /// <summary>Names that only Windows would misread are refused everywhere, since a snapshot travels.</summary>
    public static void ValidateRelativePath(string? path)
    {
        if (string.IsNullOrEmpty(path) || path.StartsWith('/') || path.AsSpan().ContainsAny('\\', ':'))
            throw new ArgumentException($"Snapshot file path \"{path}\" must be relative with '/' separators.");
        if (path.Split('/').Any(InvalidSegment().IsMatch))
            throw new ArgumentException($"Snapshot file path \"{path}\" has an invalid segment.");
    }

    /// <summary>Fails when no file of some record can be read: such a snapshot would wipe that record on the other devices.</summary>
    public SaveSnapshot Export()
    {
        var folder = Path.Combine(roots.DataFolder, DataFolderName);
        var files = LocalDataProvider.FindSaves(folder)
            .Where(path => !Path.GetFileName(path).StartsWith('.'))
            .Order(StringComparer.Ordinal)
            .Select(path => new SaveSnapshotFile { path = Path.GetRelativePath(folder, path).Replace('\\', '/'), json = TryRead(path) })
            .ToArray();

        var lost = files.GroupBy(file => file.Record).FirstOrDefault(versions => versions.All(file => file.json is null));
        return lost is null
            ? new SaveSnapshot { schemaVersion = SchemaVersion, files = Array.FindAll(files, file => file.json is not null) }
            : throw new IOException($"No file of the record {lost.Key} can be read.");
    }

    public void Stage(SaveSnapshot snapshot)
    {
        if (snapshot.schemaVersion != SchemaVersion)
        {
            throw new ArgumentException(
                $"Snapshot schema version {snapshot.schemaVersion} is not supported, expected {SchemaVersion}.", nameof(snapshot));
        }

        var files = snapshot.files ?? [];
        foreach (var file in files)
            ValidateRelativePath(file.path);

        var marker = Path.Combine(roots.DataFolder, ReadyMarkerName);
        var staged = Path.Combine(roots.DataFolder, StagedFolderName);
        File.Delete(marker);
        DeleteFolder(staged);
        Directory.CreateDirectory(staged);

        // All slots are new at once, so none covers for another: here the disk is forced, before the marker vouches for them.
        foreach (var file in files)
            SafeFile.Write(Path.Combine(staged, file.path!), parser.FromJson(file.json ?? ""), forceDisk: true);
        SafeFile.Write(marker, [], forceDisk: true);
    }

    /// <summary>Without its marker, what was staged is thrown away at the next start.</summary>
    public void Unstage() => File.Delete(Path.Combine(roots.DataFolder, ReadyMarkerName));

    private static void Swap(string staged, string live, string replaced)
    {
        var hasLive = Directory.Exists(live);
        if (hasLive)
        {
            DeleteFolder(replaced);
            Directory.Move(live, replaced);
        }

        try
        {
            Directory.Move(staged, live);
        }
        catch when (hasLive)
        {
            Directory.Move(replaced, live);
            throw;
        }
    }

    private static void DeleteFolder(string folder)
    {
        if (Directory.Exists(folder))
            IoHelper.DeleteDirectory(folder);
    }

    // Windows drops dots and spaces at the end of a name, and takes some names for devices whatever their extension.
    [GeneratedRegex(@"^$|[. ]$|[\x00-\x1F]|^(CON|PRN|AUX|NUL|CONIN\$|CONOUT\$|(COM|LPT)[\d¹²³]) *(\.|$)",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex InvalidSegment();

    private string? TryRead(string path)
    {
        try
        {
            return parser.ToJson(File.ReadAllBytes(path), path);
        }
        catch (Exception error)
        {
            log.Warning($"SaveSnapshot: {path} can't be read: {error.Message}");
            return null;
        }
    }
}
