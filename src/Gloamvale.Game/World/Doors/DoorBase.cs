using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Doors;

/// <summary>Any door. Two things keep it shut, each by itself: a locked <see cref="Lock"/>, and its <see cref="Bars"/>.</summary>
public abstract class DoorBase : UsableObject, ILockTarget
{
    private LockBase? _lockHolder;

    public event Action? DoorOpen;
    public event Action? DoorClosed;

    /// <summary>True when it begins to open, false when it is shut again.</summary>
    public event Action<bool>? OnCulled;

    public bool IsOpened { get; protected set; }

    /// <summary>It is moving, either way.</summary>
    public bool IsProcessOpen { get; protected set; }

    /// <summary>Stands in the doorway while agents can't open the door.</summary>
    public NavObstacle? NavMeshObstacle { get; init; }

    public string DoorName { get; init; } = "Door";

    public DoorBars Bars { get; private set; }

    public bool CustomLocked
    {
        get => Bars.HasFlag(DoorBars.Quest);
        set => Bar(DoorBars.Quest, value);
    }

    public LockBase? Lock { get; set; }

    /// <summary>Its lock lets enemies pass, and holds again behind them.</summary>
    public bool EnemiesHaveKey { get; set; }

    public bool OpensForEnemies => !CustomLocked && (Lock is null || EnemiesHaveKey);

    public SpecialButtonStates CustomSpecialButtonState { get; set; } = SpecialButtonStates.Locked;

    public bool UseCustomSpecialButtonState { get; set; }

    public bool HideLockedMessage { get; set; }

    public string LockedMessageKey { get; set; } = "USE_LOCKED";

    /// <summary>Whom it opens for. None means the player.</summary>
    public IInteractingEntity? InteractingEntity { get; private set; }

    [Inject]
    protected PlayerAction PlayerAction { get; private set; } = null!;

    [Inject]
    protected PlayerControllerNew PlayerController { get; private set; } = null!;

    protected override bool EnableHighlight => false;

    protected bool IsBarredToPlayerOnly => (Bars & DoorBars.AgainstPlayerOnly) != 0;

    /// <summary>A door that is barred only to the player can still be shut by him.</summary>
    private bool RefusesPlayer => CustomLocked || (IsBarredToPlayerOnly && !IsOpened);

    public static void UnlockAllDoors(Scene scene) =>
        scene.Root.GetAllInChildren<DoorBase>(includeInactive: true).ForEach(door => door.ForceUnlock());

    public override void Interact()
    {
        ReportUse(false, DoorName);
        Log.Raise(PlayerAction.DoorClick);
        if (CustomLocked)
        {
            if (!HideLockedMessage)
                Say(LockedMessageKey);
            InvokeInteractEvent();
            PlayHere(WorldSounds.LockedDoor);
            return;
        }

        DoInteract();
        InvokeInteractEvent();
        if (Lock is not { IsLocked: true })
            ReportUse(true, DoorName);
    }

    public override void UpdateHud()
    {
        if (UseCustomSpecialButtonState)
            Offer(CustomSpecialButtonState);
        else if (RefusesPlayer)
            Offer(SpecialButtonStates.Locked);
        else if (Lock is { IsLocked: true })
            Lock.UpdateHud();
        else
            OfferUse();
    }

    public virtual void EnableNavMeshObstacle() => NavMeshObstacle?.Enabled = true;

    public virtual void DisableNavMeshObstacle() => NavMeshObstacle?.Enabled = false;

    public virtual void SetLocked()
    {
    }

    public virtual void SetUnlocked() => (_lockHolder, Lock) = (Lock ?? _lockHolder, null);

    public abstract void Open();

    public abstract void Close();

    /// <summary>At once.</summary>
    public virtual void ForceClose()
    {
    }

    /// <summary>At once.</summary>
    public virtual void SetOpen()
    {
    }

    public virtual void ForceUnlock()
    {
        if (Lock is { IsLocked: true })
            Lock.Open();
        SetUnlocked();
    }

    /// <summary>A door that never had a lock stays as it is.</summary>
    public void ForceLock() => (Lock ??= _lockHolder)?.SetLocked();

    public void ForceUnlockAndOpen()
    {
        ForceUnlock();
        Open();
    }

    public void ForceLockAndClose()
    {
        ForceLock();
        Close();
    }

    public void SetInteractingEntity(IInteractingEntity? entity) => InteractingEntity = entity;

    protected void Bar(DoorBars by, bool isShut) => Bars = isShut ? Bars | by : Bars & ~by;

    /// <summary>The button of a door that is free to be used.</summary>
    protected virtual void OfferUse() => base.UpdateHud();

    /// <summary>What a press does unless a quest bars the door.</summary>
    protected virtual void DoInteract() => Lock?.Interact();

    protected void RaiseOpen() => Log.Raise(DoorOpen);

    protected void RaiseClosed() => Log.Raise(DoorClosed);

    protected void RaiseCulled(bool isVisible) => Log.Raise(OnCulled, isVisible);
}

public sealed record DoorBaseSceneObject : SceneObject<DoorBase>;
