using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// Makes the writes of one frame count together or not at all. Before a save file changes, what it held is noted in a journal,
/// which <see cref="Commit"/> deletes. A start that finds one puts those files back.
/// </summary>
public sealed class SaveJournal
{
    /// <summary>It lies among the saves, so that it goes with them when the cloud's take their place.</summary>
    public const string FileName = "undo.journal";

    private readonly HashSet<string> _noted = [];
    private readonly string _folder;
    private readonly string _journal;
    private readonly Log _log;
    private bool _hasBegun;
    private bool _isWritten;

    public SaveJournal(StorageRoots roots, Log log)
    {
        _folder = Path.GetFullPath(Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder)) + Path.DirectorySeparatorChar;
        (_journal, _log) = (_folder + FileName, log);
        if (File.Exists(_journal))
            RollBack();
    }

    /// <summary>To be called before the file is written, moved or deleted.</summary>
    public void Note(string path)
    {
        var file = new FileInfo(path);

        // Migrations run before the first frame, and rely on each write at once: they delete what they have carried over.
        if (!_hasBegun || !IsSave(file.FullName) || !_noted.Add(file.FullName))
            return;

        Attempt(() =>
        {
            var before = new Entry(
                file.FullName[_folder.Length..], file.LastWriteTimeUtc.Ticks, file.Exists ? File.ReadAllBytes(path) : null);
            _isWritten = true;
            File.AppendAllBytes(_journal, [(byte)'\n', .. Json.WriteBytes(before)]);
        });
    }

    /// <summary>What has been written so far stands.</summary>
    public void Commit()
    {
        _hasBegun = true;
        if (_isWritten)
            _isWritten = !Attempt(DeleteJournal);
        if (!_isWritten)
            _noted.Clear();
    }

    // A journal that the disk refuses must not keep the game from saving. The writer reports what is wrong with the disk.
    private static bool Attempt(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }

    // A line that was cut off is about a file that had not been touched yet.
    private static Entry? Parse(string line)
    {
        try
        {
            return Json.Read<Entry>(line);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool IsSave(string fullPath) => fullPath.StartsWith(_folder, StringComparison.Ordinal);

    private void DeleteJournal()
    {
        if (File.Exists(_journal))
            File.Delete(_journal);
    }

    private void RollBack()
    {
        _log.Info("The last run ended while it was saving. Its last frame is taken back.");
        string[] lines = [];
        var isWhole = Attempt(() => lines = File.ReadAllLines(_journal));
        foreach (var entry in lines.Select(Parse).OfType<Entry>().Reverse())
            isWhole &= Attempt(() => Restore(entry));
        if (!isWhole)
            _log.Error("Not every save could be put back.");
        _isWritten = !Attempt(DeleteJournal);
    }

    private void Restore(Entry entry)
    {
        var path = Path.GetFullPath(_folder + entry.Name);
        if (!IsSave(path))
            return;

        if (entry.Bytes is null)
        {
            File.Delete(path);
            return;
        }

        // Without the registry, the time tells which slot is the newest.
        SafeFile.Write(path, entry.Bytes);
        File.SetLastWriteTimeUtc(path, new DateTime(entry.WrittenAt, DateTimeKind.Utc));
    }

    /// <param name="Bytes">Null when there was no such file.</param>
    private sealed record Entry(string Name, long WrittenAt, byte[]? Bytes);
}
