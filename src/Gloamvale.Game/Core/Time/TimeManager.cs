using Gloamvale.Game.Core.Queues;

namespace Gloamvale.Game.Core.Time;

/// <summary>The pause. Game time stands still while at least one locker holds it.</summary>
public sealed class TimeManager(Runtime runtime) : BaseLockerQueue(runtime)
{
    private readonly Runtime _runtime = runtime;
    private bool _isAnnouncing;

    public event Action? OnGamePause;
    public event Action? OnGameResume;

    public bool IsPaused { get; private set; } = runtime.Clock.TimeScale == 0;

    public void PauseGame(object locker) => Lock(locker);

    public void ResumeGame(object locker) => Unlock(locker);

    public override void QueueCompleted()
    {
        // A handler may pause or resume; the handlers after it must not hear of that before the change that came first.
        while (!_isAnnouncing && IsPaused != IsLocked)
        {
            IsPaused = IsLocked;
            _runtime.Clock.TimeScale = IsPaused ? 0 : 1;
            _isAnnouncing = true;
            _runtime.Log.Raise(IsPaused ? OnGamePause : OnGameResume);
            _isAnnouncing = false;
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        _runtime.Clock.TimeScale = 1;
    }
}
