using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// One file that holds all saves as the end of a whole frame left them, and is forced onto the disk. The saves themselves are not, so a
/// power cut can empty every version of a record, or take back half a minute. A safe version of each would not do: key, lock and task
/// would come back from different moments.
/// </summary>
internal sealed class SaveCopy(string root, string folder, Runtime runtime)
{
    /// <summary>It lies among the saves, so that it goes with them when others take their place.</summary>
    public const string FileName = "safe.journal";

    private const double SecondsBetween = 10;

    // A disk with room for nothing but the saves, or an earlier version, can have left it behind by weeks.
    private static readonly TimeSpan MostBehind = TimeSpan.FromMinutes(2);

    private readonly string _path = folder + FileName;
    private readonly Lock _writing = new();
    private readonly Dictionary<string, SaveNote> _saves = [];
    private readonly HashSet<string> _changed = [];
    private SaveNote[]? _unwritten;
    private volatile bool _mustWrite;
    private double _nextWrite;

    private bool IsBehind => _changed.Count > 0 || _mustWrite;

    public static void Write(string folder, IEnumerable<SaveNote> saves) => SafeFile.Write(
        folder + FileName, Encoding.UTF8.GetBytes(string.Concat(saves.Select(save => Json.Write(save) + "\n"))), forceDisk: true);

    /// <summary>Takes the place of all saves when it is the newer whole. To be called before any is read.</summary>
    /// <exception cref="IOException">The disk is full. Once there is room, the next start does it.</exception>
    public bool TryTakePlace(bool isFrameTorn = false)
    {
        for (var triesLeft = 4; ; triesLeft--)
        {
            try
            {
                if (!File.Exists(_path) || Read() is not { } saves || !IsNewerWhole(saves, isFrameTorn))
                    return false;

                runtime.Log.Info("After a power cut, all saves go back to the last safe copy.");
                SaveSwap.Stage(root, saves);
                return SaveSwap.Finish(root);
            }
            catch (Exception error) when (SafeFile.IsDiskFull(error))
            {
                throw new IOException(runtime.Texts.Get("POP_TEXT_NO_SPACE_PHONE"), error);
            }
            catch (Exception error) when (SafeFile.IsDiskError(error))
            {
                if (triesLeft > 0)
                {
                    // A virus scanner may hold what has only just been written.
                    Thread.Sleep(100);
                    continue;
                }

                // The game starts with what it has, and would soon overwrite the copy.
                runtime.Log.Error($"The saves can't go back to the last safe copy: {error.Message}");
                runtime.Log.Guard(this, static copy => copy.SetAside());
                return false;
            }
        }
    }

    /// <summary>Begins to follow the saves, as they are now. One that can't be read is left out, or there would never be a copy.</summary>
    public void Begin()
    {
        foreach (var path in LocalDataProvider.FindSaves(folder))
            TryRead(path);
        _mustWrite = true;
    }

    /// <summary>To be called at the end of a whole frame, with what has been written since the one before.</summary>
    public void Follow(HashSet<string> changed)
    {
        if (changed.Count > 0)
            _changed.UnionWith(changed);
        if (!IsBehind || runtime.Clock.RealTime < _nextWrite)
            return;

        _nextWrite = runtime.Clock.RealTime + SecondsBetween;
        if (TryCollect())
            runtime.Scheduler.InBackground(Write).Forget(runtime.Log);
    }

    /// <param name="isWhole">Whether the run ends with a whole frame.</param>
    public void Finish(bool isWhole)
    {
        if (isWhole && IsBehind)
            TryCollect();
        Write();
    }

    private static bool IsBlank(ReadOnlySpan<byte> bytes) => !bytes.ContainsAnyExcept((byte)0);

    private static bool IsEmpty(string path)
    {
        try
        {
            return IsBlank(File.ReadAllBytes(path));
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }

    /// <summary>Null when it is damaged.</summary>
    private List<SaveNote>? Read()
    {
        var notes = File.ReadLines(_path).Select(SaveNote.Parse).ToList();
        List<SaveNote> saves = [.. notes.OfType<SaveNote>().Where(note => !IsBlank(note.Bytes))];
        var isSound = !notes.Contains(null) && saves.TrueForAll(save => save.PathIn(folder).StartsWith(folder, StringComparison.Ordinal));
        return isSound && saves.Count > 0 ? saves : null;
    }

    /// <summary>Compares newest with newest: after a restore, the version before may be younger than the current one.</summary>
    private bool IsNewerWhole(List<SaveNote> saves, bool isFrameTorn)
    {
        // What the copy says was saved later than itself was saved while the clock was ahead, and would stay the newest on both sides.
        var copiedAt = File.GetLastWriteTimeUtc(_path).Ticks;
        var ahead = saves.Where(save => save.WrittenAt > copiedAt).Select(save => (save.PathIn(folder), save.WrittenAt)).ToHashSet();

        var files = LocalDataProvider.FindSaves(folder);
        var copied = Newest(saves.Select(save => (save.PathIn(folder), save.WrittenAt)));
        var saved = Newest(files.Select(path => (path, File.GetLastWriteTimeUtc(path).Ticks)));
        return files.Length == 0
            || copied > saved
            || saved - copied < MostBehind.Ticks && (isFrameTorn
                || files.Any(IsEmpty) || saves.Any(save => !File.Exists(save.PathIn(folder))));

        long Newest(IEnumerable<(string Path, long WrittenAt)> versions) =>
            versions.Where(version => !ahead.Contains(version)).Select(version => version.WrittenAt).DefaultIfEmpty().Max();
    }

    private void SetAside()
    {
        SaveSwap.GiveUp(root);
        SaveSwap.SetAside(root, _path);
    }

    private bool TryRead(string path)
    {
        try
        {
            // The game never deletes a save. One that was taken from under it stays in the copy as it last was.
            if (SaveNote.Of(path, folder) is { Bytes: not null } save)
                _saves[path] = save;
            return true;
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }

    /// <summary>False when the disk withholds a save for now. A copy that lacks it would take it away.</summary>
    private bool TryCollect()
    {
        _changed.RemoveWhere(TryRead);
        if (_changed.Count > 0)
            return false;

        _mustWrite = false;
        _unwritten = [.. _saves.Values];
        return true;
    }

    private void Write()
    {
        // Also makes the end of the run wait for a write that is under way.
        lock (_writing)
        {
            if (Interlocked.Exchange(ref _unwritten, null) is not { } saves)
                return;

            try
            {
                Write(folder, saves);
            }
            catch (Exception error) when (SafeFile.IsDiskError(error))
            {
                runtime.Log.ErrorOnce(error.Message);
                _mustWrite = true;

                // The last room belongs to the saves.
                if (File.Exists(_path + SafeFile.DraftExtension))
                    File.Delete(_path + SafeFile.DraftExtension);
            }
        }
    }
}
