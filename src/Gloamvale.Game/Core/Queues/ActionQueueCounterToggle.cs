namespace Gloamvale.Game.Core.Queues;

/// <summary>A switch that is on while at least one locker holds it.</summary>
public sealed class ActionQueueCounterToggle(Runtime runtime) : BaseLockerQueue(runtime)
{
    private readonly Log _log = runtime.Log;
    private bool _isAnnouncing;

    /// <summary>Raised with the new state, while <see cref="IsToggled"/> still shows the old one.</summary>
    public event Action<bool>? ToggleChange;

    public bool IsToggled { get; private set; }

    public void Enable(object locker) => Lock(locker);

    public void Disable(object locker) => Unlock(locker);

    public void SetToggle(bool isToggle, object locker)
    {
        if (isToggle)
            Lock(locker);
        else
            Unlock(locker);
    }

    public override void QueueCompleted()
    {
        // A handler may lock or unlock; its change is announced after the one that it was told about.
        while (!_isAnnouncing && IsToggled != IsLocked)
            Announce(IsLocked);
    }

    public override void Dispose()
    {
        base.Dispose();
        ToggleChange = null;
    }

    private void Announce(bool state)
    {
        _isAnnouncing = true;
        _log.Raise(ToggleChange, state);
        (IsToggled, _isAnnouncing) = (state, false);
    }
}
