using System.Text.RegularExpressions;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Cloud;

/// <summary>
/// Between the save folder and a snapshot. The files can't be replaced under a running game, whose holders would write their own
/// records back, so a snapshot is staged beside them and swapped in at the next start.
/// </summary>
public sealed partial class SaveSnapshotStorage(StorageRoots roots, IRawDataParser parser, Log log)
{
    public const int SchemaVersion = 1;

    public bool HasStagedSnapshot => SaveSwap.IsStaged(roots.DataFolder);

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
        var folder = Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder);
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

        SaveSwap.Stage(roots.DataFolder, files.Select(file => new SaveNote(file.path!, WrittenAt: 0, parser.FromJson(file.json ?? ""))));
    }

    public void GiveUp() => SaveSwap.GiveUp(roots.DataFolder);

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
