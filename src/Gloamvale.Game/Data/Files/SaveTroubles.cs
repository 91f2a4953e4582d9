using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>What has gone wrong with the saves: writes that are still owed, and records that were lost.</summary>
public sealed class SaveTroubles(Clock clock, StoredSettings settings, SaveJournal journal, Log log) : ITickable, IDisposable
{
    private const string LostRecordSetting = "Saves.LostRecord";
    private const float RetrySeconds = 1;
    private const int PatientRetries = 3;

    private readonly List<Action> _owed = [];
    private float _waited;
    private int _failedRetries;

    /// <summary>Whether saving has failed for longer than a virus scanner holds a file.</summary>
    public bool KeepsFailing => _failedRetries >= PatientRetries;

    /// <summary>Whether the disk has all that was saved, so that it also outlives a kill.</summary>
    public bool IsNothingOwed => _owed.Count == 0;

    /// <summary>Whether a write has failed since the last retry because the disk is full.</summary>
    public bool LacksRoom { get; set; }

    /// <summary>A record had to begin anew, so the cloud may hold the only copy. Kept across runs, until the next sync.</summary>
    public bool HasLostRecord
    {
        get => settings.Has(LostRecordSetting);
        set
        {
            settings.Mark(LostRecordSetting, value);
            settings.Flush();
        }
    }

    /// <summary>The write is called again in a second, or at quit. It asks anew if it fails again.</summary>
    public void RetryLater(Action write)
    {
        if (!_owed.Contains(write))
            _owed.Add(write);
    }

    /// <summary>
    /// To be called when a frame's writes are done. They count only together, so one that is owed holds up the others; but not for
    /// long, or a kill would take back everything since. Want of room is no matter of one file: whatever still fits would stand without
    /// the rest.
    /// </summary>
    public void CommitWhatIsWhole() => journal.EndFrame(isWhole: IsNothingOwed || KeepsFailing && !LacksRoom);

    /// <summary>True when nothing is owed any more.</summary>
    public bool RetryNow()
    {
        var writes = _owed.ToArray();
        _owed.Clear();
        LacksRoom = false;
        foreach (var write in writes)
            log.Raise(write);

        if (IsNothingOwed)
            (_waited, _failedRetries) = (0, 0);
        return IsNothingOwed;
    }

    public void Tick()
    {
        if (IsNothingOwed)
            return;

        _waited += clock.RealDelta;
        if (_waited < RetrySeconds)
            return;

        // Only these count as seconds: others try again when they like.
        _waited = 0;
        if (!RetryNow())
            _failedRetries++;
    }

    public void Dispose()
    {
        RetryNow();
        CommitWhatIsWhole();
    }
}
