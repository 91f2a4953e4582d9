using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// Makes the writes of one frame count together or not at all. Before a save file changes, what it held is noted in a journal,
/// which is deleted when the frame is whole. A start that finds one puts those files back.
/// </summary>
public sealed class SaveJournal : IDisposable
{
    /// <summary>It lies among the saves, so that it goes with them when the cloud's take their place.</summary>
    public const string FileName = "undo.journal";

    private readonly HashSet<string> _noted = [];
    private readonly string _folder;
    private readonly string _journal;
    private readonly SaveCopy _copy;
    private bool _hasBegun;
    private bool _isWritten;
    private long _length;

    /// <exception cref="IOException">
    /// Not every file can be put back, and there is no safe copy. The notes stay, and would undo at the next start whatever was played
    /// until then.
    /// </exception>
    public SaveJournal(StorageRoots roots, Runtime runtime)
    {
        _folder = Path.GetFullPath(Path.Combine(roots.DataFolder, LocalDataProvider.PathFolder)) + Path.DirectorySeparatorChar;
        _journal = _folder + FileName;
        _copy = new SaveCopy(roots.DataFolder, _folder, runtime);
        Exception? refusal = null;
        try
        {
            if (File.Exists(_journal) && !(IsTorn() && _copy.TryTakePlace(isFrameTorn: true)))
            {
                runtime.Log.Info("The last run ended while it was saving. Its last frame is taken back.");
                RollBack();
            }
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            refusal = error;
        }

        if (!_copy.TryTakePlace() && refusal is not null)
            throw new IOException($"The saves can't be put in order: {refusal.Message}", refusal);
        LastSavedUtc = LocalDataProvider.LastSavedUtc(_folder);
    }

    /// <summary>When the run before this one last saved.</summary>
    public DateTime? LastSavedUtc { get; }

    /// <summary>To be called before the file is written, moved or deleted, which must not be done if this fails.</summary>
    public void Note(string path)
    {
        var file = new FileInfo(path);

        // Migrations run before the first frame, and rely on each write at once: they delete what they have carried over.
        if (!_hasBegun || !IsSave(file.FullName) || _noted.Contains(file.FullName))
            return;

        byte[] line = [(byte)'\n', .. Json.WriteBytes(SaveNote.Of(file.FullName, _folder)), (byte)'\n'];
        Directory.CreateDirectory(_folder);
        _isWritten = true;

        if (_length == 0)
        {
            // Renamed, so that a kill never leaves an empty journal.
            line = [.. Json.WriteBytes(SaveNote.OfBeginning()), .. line];
            SafeFile.Write(_journal, line);
        }
        else
        {
            // Overwrites the rest of an entry for which there was no room.
            using var journal = File.OpenHandle(_journal, FileMode.Open, FileAccess.Write);
            RandomAccess.Write(journal, line, _length);
        }

        _length += line.Length;
        _noted.Add(file.FullName);
    }

    /// <param name="isWhole">What has been written so far stands. Otherwise the next frame counts together with it.</param>
    public void EndFrame(bool isWhole)
    {
        if (!_hasBegun)
            _copy.Begin();
        _hasBegun = true;
        if (!isWhole || _isWritten && !TryDelete())
            return;

        _copy.Follow(_noted);
        _isWritten = false;
        _length = 0;
        _noted.Clear();
    }

    public void Dispose() => _copy.Finish(isWhole: _noted.Count == 0);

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

    /// <summary>A line that was cut off is about a file that had not been touched yet.</summary>
    private List<SaveNote> ReadNotes() => [.. File.ReadLines(_journal).Select(SaveNote.Parse).OfType<SaveNote>()];

    /// <summary>A power cut in the middle of a frame can take notes and leave what was saved after them.</summary>
    private bool IsTorn()
    {
        var notes = ReadNotes();
        var noted = notes.Select(note => note.PathIn(_folder)).ToHashSet();
        return notes.Count == 0 || notes[0].Name == "" && LocalDataProvider.FindSaves(_folder).Except(noted)
            .Select(path => File.GetLastWriteTimeUtc(path).Ticks)
            .Any(saved => saved >= notes[0].WrittenAt && saved <= SaveNote.Now); // Later than now: the clock was ahead.
    }

    private void RollBack()
    {
        var changed = ReadNotes().Where(note => IsSave(note.PathIn(_folder)) && !note.IsTrueIn(_folder)).ToList();

        // The disk may be full. What the old files need is the room of the newer ones, and of drafts.
        var drafts = Directory.GetFiles(_folder, "*" + SafeFile.DraftExtension, SearchOption.AllDirectories);
        foreach (var file in changed.Select(note => note.PathIn(_folder)).Where(File.Exists).Concat(drafts))
            File.Delete(file);
        changed.ForEach(note => note.PutBack(_folder));
        File.Delete(_journal);
    }
}
