using System.Text.Json;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// Makes the writes of one frame count together or not at all. Before a save file changes, what it held is noted in a journal,
/// which is deleted when the frame is whole. A start that finds one puts those files back.
/// </summary>
public sealed class SaveJournal
{
    /// <summary>It lies among the saves, so that it goes with them when the cloud's take their place.</summary>
    public const string FileName = "undo.journal";

    private readonly HashSet<string> _noted = [];
    private readonly string _folder;
    private readonly string _journal;
    private bool _hasBegun;
    private bool _isWritten;
    private long _length;

    /// <exception cref="IOException">
    /// Not every file can be put back. The notes stay, and would undo at the next start whatever was played until then.
    /// </exception>
    public SaveJournal(StorageRoots roots, Log log)
    {
        _folder = Path.GetFullPath(Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder)) + Path.DirectorySeparatorChar;
        _journal = _folder + FileName;
        if (!File.Exists(_journal))
            return;

        log.Info("The last run ended while it was saving. Its last frame is taken back.");
        try
        {
            RollBack();
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            throw new IOException($"The saves can't be put in order: {error.Message}", error);
        }
    }

    /// <summary>To be called before the file is written, moved or deleted, which must not be done if this fails.</summary>
    public void Note(string path)
    {
        var file = new FileInfo(path);

        // Migrations run before the first frame, and rely on each write at once: they delete what they have carried over.
        if (!_hasBegun || !IsSave(file.FullName) || _noted.Contains(file.FullName))
            return;

        var before = new Entry(file.FullName[_folder.Length..], file.LastWriteTimeUtc.Ticks, file.Exists ? File.ReadAllBytes(path) : null);
        byte[] line = [(byte)'\n', .. Json.WriteBytes(before), (byte)'\n'];
        Directory.CreateDirectory(_folder);
        _isWritten = true;

        // Overwrites the rest of an entry for which there was no room.
        using (var journal = File.OpenHandle(_journal, FileMode.OpenOrCreate, FileAccess.Write))
            RandomAccess.Write(journal, line, _length);
        _length += line.Length;
        _noted.Add(file.FullName);
    }

    /// <param name="isWhole">What has been written so far stands. Otherwise the next frame counts together with it.</param>
    public void EndFrame(bool isWhole)
    {
        _hasBegun = true;
        if (!isWhole || _isWritten && !TryDelete())
            return;

        _isWritten = false;
        _length = 0;
        _noted.Clear();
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

    private bool TryDelete()
    {
        try
        {
            if (File.Exists(_journal))
                File.Delete(_journal);
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }

    private void RollBack()
    {
        var notes = File.ReadLines(_journal).Select(Parse).OfType<Entry>();
        var changed = notes.Where(note => IsSave(PathOf(note)) && !IsAsNoted(note)).ToList();

        // The disk may be full. What the old files need is the room of the newer ones, and of drafts.
        var drafts = Directory.GetFiles(_folder, "*" + SafeFile.DraftExtension, SearchOption.AllDirectories);
        foreach (var file in changed.Select(PathOf).Where(File.Exists).Concat(drafts))
            File.Delete(file);
        foreach (var entry in changed.Where(entry => entry.Bytes is not null))
        {
            // Without the registry, the time tells which slot is the newest.
            SafeFile.Write(PathOf(entry), entry.Bytes);
            File.SetLastWriteTimeUtc(PathOf(entry), new DateTime(entry.WrittenAt, DateTimeKind.Utc));
        }

        File.Delete(_journal);
    }

    private string PathOf(Entry entry) => Path.GetFullPath(_folder + entry.Name);

    private bool IsAsNoted(Entry entry) =>
        File.Exists(PathOf(entry)) ? entry.Bytes?.AsSpan().SequenceEqual(File.ReadAllBytes(PathOf(entry))) == true : entry.Bytes is null;

    /// <param name="Bytes">Null when there was no such file.</param>
    private sealed record Entry(string Name, long WrittenAt, byte[]? Bytes);
}
