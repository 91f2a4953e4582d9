using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Doors;

/// <summary>What a lock locks. It may be told before it has been injected, since locks are restored first.</summary>
public interface ILockTarget
{
    LockBase? Lock { get; set; }

    void SetLocked();

    void SetUnlocked();

    void Open();
}
