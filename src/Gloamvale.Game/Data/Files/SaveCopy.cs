using System.Text;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// One file that holds all saves as the end of a whole frame left them, and is forced onto the disk. The saves themselves are not, so a
/// power cut can empty every version of a record. A safe version of each would not do: key, lock and task would come back from different
/// moments.
/// </summary>
internal sealed class SaveCopy(string folder, Runtime runtime)
{
    /// <summary>It lies among the saves, so that it goes with them when the cloud's take their place.</summary>
    public const string FileName = "safe.journal";

    private const double SecondsBetween = 10;

    // When the saves have been played on without it, by an older version of the game or on a full disk, it would take back too much.
    private static readonly TimeSpan MostBehind = TimeSpan.FromMinutes(2);

    private readonly string _path = folder + FileName;
    private readonly Lock _writing = new();
    private readonly Dictionary<string, SaveNote> _saves = [];
    private readonly HashSet<string> _changed = [];
    private SaveNote[]? _unwritten;
    private volatile bool _hasFailed;
    private double _nextWrite;

    private bool IsBehind => _changed.Count > 0 || _hasFailed;

    /// <summary>
    /// When a power cut has emptied saves, the copy becomes a journal that puts back all of them and takes away what came later.
    /// </summary>
    public bool TryBecome(string journal)
    {
        if (!File.Exists(_path) || !LocalDataProvider.FindSaves(folder).Any(IsEmpty))
            return false;

        var lines = File.ReadAllLines(_path);
        var notes = lines.Select(SaveNote.Parse).OfType<SaveNote>().ToList();
        if (notes.Count == 0 || notes.Count < lines.Length)
            return false;

        var later = LocalDataProvider.FindSaves(folder).Except(notes.Select(PathOf))
            .Select(path => new SaveNote(path[folder.Length..], WrittenAt: 0, Bytes: null))
            .ToList();
        var changed = notes.Concat(later).Where(note => !note.IsTrueIn(folder)).Select(PathOf).Where(File.Exists).ToList();
        if (!changed.Any(IsEmpty) || changed.Max(File.GetLastWriteTimeUtc) - File.GetLastWriteTimeUtc(_path) > MostBehind)
            return false;

        runtime.Log.Info("A power cut has emptied saves. All of them go back to the last safe copy.");

        // What the emptied ones held may be left in the cloud alone.
        runtime.Settings.Mark(SaveTroubles.LostRecordSetting, isSet: true);
        runtime.Settings.Flush();

        // The disk may be full, and these lines need room.
        File.Delete(folder + SaveReserve.FileName);
        File.AppendAllLines(_path, later.Select(Json.Write));
        File.Move(_path, journal);
        return true;

        string PathOf(SaveNote note) => note.PathIn(folder);
    }

    /// <summary>Begins to follow the saves, as they are now.</summary>
    public void Begin() => _changed.UnionWith(LocalDataProvider.FindSaves(folder));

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

    private static bool IsEmpty(string path)
    {
        try
        {
            return !File.ReadAllBytes(path).AsSpan().ContainsAnyExcept((byte)0);
        }
        catch (Exception error) when (SafeFile.IsDiskError(error))
        {
            return false;
        }
    }

    private bool TryRead(string path)
    {
        try
        {
            _saves[path] = SaveNote.Of(path, folder);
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

        _hasFailed = false;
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
                var lines = string.Concat(saves.Select(save => Json.Write(save) + "\n"));
                SafeFile.Write(_path, Encoding.UTF8.GetBytes(lines), forceDisk: true);
            }
            catch (Exception error) when (SafeFile.IsDiskError(error))
            {
                runtime.Log.ErrorOnce(error.Message);
                _hasFailed = true;

                // The last room belongs to the saves.
                if (File.Exists(_path + SafeFile.DraftExtension))
                    File.Delete(_path + SafeFile.DraftExtension);
            }
        }
    }
}
