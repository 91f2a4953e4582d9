using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.World.Locks;

public enum OpenAxis
{
    Forward = 0,
    Back = 1,
    Up = 2,
    Down = 3,
    Left = 4,
    Right = 5,
}

/// <summary>Guards one target. It joins it and takes its saved state when it is injected, before any door starts.</summary>
public abstract class LockBase : UsableObject
{
    [Inject] private readonly PlayerAction _playerAction = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    private LockDataHolder _saves = null!;

    public event Action? OnLockOpen;

    /// <summary>Without one it is never saved.</summary>
    public string Uid { get; init; } = "";

    public ILockTarget? LockTarget { get; set; }

    /// <summary>The side from which it opens.</summary>
    public OpenAxis OpenAxis { get; init; }

    /// <summary>Between that axis and the player's facing. 0 opens from every side.</summary>
    public float MinOpenAngle { get; set; } = 90;

    public string LockedMessageKey { get; init; } = "USE_LOCKED";

    public string OpenMessageKey { get; init; } = "";

    public string LockedSound { get; init; } = WorldSounds.LockedDoor;

    public string OpenSound { get; init; } = WorldSounds.Unlock;

    public bool IsLocked { get; private set; } = true;

    protected override bool EnableHighlight => IsLocked;

    public override void Interact()
    {
        if (!IsLocked)
            return;

        InvokeInteractEvent();
        if (CheckCanInteractWithLock())
            OpenAudibly();
        else
            Refuse(LockedMessageKey, LockedSound);
    }

    public abstract override void UpdateHud();

    /// <summary>For good. Each kind of lock goes on to open its target in its own time.</summary>
    public virtual void Open()
    {
        IsLocked = false;
        Log.Raise(OnLockOpen);
        Save();
        if (OpenMessageKey != "")
            Say(OpenMessageKey);
    }

    public void SetLocked()
    {
        IsLocked = true;
        LockTarget?.SetLocked();
    }

    public void SetMinOpenAngle(float angle) => MinOpenAngle = angle;

    /// <summary>For a lock that learns its target only after it was restored.</summary>
    public void Link(ILockTarget target)
    {
        (LockTarget, target.Lock) = (target, this);
        if (IsLocked)
            target.SetLocked();
        else
            target.SetUnlocked();
    }

    /// <summary>Without saving, and without opening the target.</summary>
    protected virtual void SetUnlocked()
    {
        IsLocked = false;
        LockTarget?.SetUnlocked();
        Log.Raise(OnLockOpen);
    }

    protected virtual bool CheckCanInteractWithLock()
    {
        var reference = OpenAxis switch
        {
            OpenAxis.Back => -Object.Forward,
            OpenAxis.Up => Object.Up,
            OpenAxis.Down => -Object.Up,
            OpenAxis.Left => -Object.Right,
            OpenAxis.Right => Object.Right,
            _ => Object.Forward,
        };
        return Rotations.Between(reference, _player.Object.Forward) >= MinOpenAngle;
    }

    protected void OpenAudibly()
    {
        Open();
        PlayHere(OpenSound);
    }

    protected void OpeningComplete()
    {
        if (LockTarget is null)
            return;

        LockTarget.SetUnlocked();
        LockTarget.Open();
        _playerAction.OnLockOpened?.Invoke(this);
    }

    protected void Save()
    {
        if (Uid != "")
            _saves.SaveLock(Uid, isUnlocked: true);
    }

    [Inject]
    internal void Restore(LockDataHolder saves)
    {
        _saves = saves;
        LockTarget?.Lock = this;
        if (Uid != "" && saves.IsUnlocked(Uid))
            SetUnlocked();
    }
}

/// <summary>On a lock that is spawned, and guards an object that the level knows by name.</summary>
public sealed class SpawnableLock(string crossSceneTargetName, LockBase? lockReference = null) : View
{
    [Inject] private readonly CrossSceneObjectsHolder _objects = null!;

    public override void OnPop()
    {
        base.OnPop();
        if (_objects.Get<SceneObject>(crossSceneTargetName)?.Get<ILockTarget>() is { } target)
            (lockReference ?? Object.Require<LockBase>()).Link(target);
        else
            Log.Error("SpawnableLock's target must have a component implementing ILockTarget");
    }
}
