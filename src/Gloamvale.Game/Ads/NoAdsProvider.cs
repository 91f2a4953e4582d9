using Gloamvale.Game.Core.Queues;

namespace Gloamvale.Game.Ads;

/// <summary>Keeps the forced ads away while any locker holds it. Nothing of it is saved.</summary>
public sealed class NoAdsProvider(Runtime runtime) : BaseLockerQueue(runtime)
{
    public event Action<bool>? OnNoAdsStatusChanged;

    public bool NoAdsEnabled { get; private set; }

    public void Enable(object locker) => Lock(locker);

    public void Disable(object locker) => Unlock(locker);

    public override void QueueCompleted()
    {
        if (NoAdsEnabled == IsLocked)
            return;
        NoAdsEnabled = IsLocked;
        OnNoAdsStatusChanged?.Invoke(NoAdsEnabled);
    }
}
