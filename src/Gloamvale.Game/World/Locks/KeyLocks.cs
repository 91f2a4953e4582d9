/*
 * Locks that open by key or, where allowed, by a shocker bullet. Both ways mark the lock as open
 * and save it at once through LockBase.Open, then run the Opening routine, which ends the wait of
 * the guarded target by calling OpeningComplete. A lock restored as open skips the routine:
 * SetUnlocked goes straight to HideOpenedLock for the final look. The derived kinds replace the
 * animation or add lamps, and leave the handling of the key alone.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.World.Locks;

/// <summary>Opens for a player who carries its key, and then disappears.</summary>
public class LockKey : LockBase, IBulletDamageable
{
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    /// <summary>With none it needs no key.</summary>
    public ItemType KeyType { get; init; }

    /// <summary>Otherwise the key only comes into the hand.</summary>
    public bool ConsumeKey { get; init; }

    /// <summary>Otherwise only its collider goes.</summary>
    public bool HidesOpenedLock { get; init; } = true;

    public bool OpenWithShocker { get; init; }

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    /// <summary>
    /// Governs the shaking and shrinking in Opening, while HideOpenedLock goes by HidesOpenedLock
    /// itself.
    /// </summary>
    protected virtual bool Vanishes => HidesOpenedLock;

    public override void UpdateHud() =>
        Offer(!IsLocked ? SpecialButtonStates.Inactive
            : CheckCanInteractWithLock() ? SpecialButtonStates.UseKey : SpecialButtonStates.Locked);

    public override void Open()
    {
        // Unlocks and saves before the key is dealt with, which may take several frames. Interact
        // ignores further presses meanwhile.
        base.Open();
        UseKeyAndOpen().Forget(Log);
    }

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // Neither the key nor the player's side is asked for. IsLocked keeps a second bullet from
        // starting the opening again.
        if (OpenWithShocker && IsLocked && attributes.HasAttribute(BulletAttribute.OpenAlienLock))
            HandleBulletInteraction();
    }

    /// <summary>
    /// Interact and UpdateHud share this answer, so the button shown agrees with what a press will
    /// do.
    /// </summary>
    protected override bool CheckCanInteractWithLock() =>
        base.CheckCanInteractWithLock() && (KeyType == ItemType.None || _items.CanTakeFromInventory(KeyType));

    protected override void SetUnlocked()
    {
        base.SetUnlocked();
        HideOpenedLock();
    }

    protected virtual void HandleBulletInteraction()
    {
        // Calls the base on purpose: this class's own Open would go on to use up or draw the key.
        base.Open();
        Routines.Start(Opening());
    }

    protected virtual IEnumerator<Wait> Opening()
    {
        // The shake fits into the first 0.5 s, then the target opens. The shrinking takes 0.3 s of
        // the next 1.5 s, so the lock is switched off 2 s after the start.
        if (Vanishes)
            Object.Shake(0.015f, 0.45f);
        yield return Wait.Seconds(0.5f);
        OpeningComplete();

        // The lock disappears, as it would hang in the open doorway.
        if (Vanishes)
            Object.ScaleTo(0.01f, 0.3f).Eased(Ease.InQuad);
        yield return Wait.Seconds(1.5f);
        HideOpenedLock();
    }

    protected virtual void HideOpenedLock()
    {
        if (HidesOpenedLock)
            Object.IsActive = false;
        else
            Object.Get<Collider>()?.Enabled = false;
    }

    private async Task UseKeyAndOpen()
    {
        try
        {
            // Open can be called without the check in Interact, so the key may be absent. The
            // finally block runs after this return as well.
            if (KeyType == ItemType.None || !_items.CanTakeFromInventory(KeyType, out var key))
                return;

            await (ConsumeKey ? _references.RemoveFromInventoryAndDestroy(key) : _hands.SwapToItem(key, hideIfSame: false));
        }
        finally
        {
            // The lock is saved as open by now, so its door must open whatever became of the key.
            Routines.Start(Opening());
        }
    }
}

/// <summary>Its parts fall off and turn as it opens.</summary>
public sealed class LockKeyWithPhysics : LockKey
{
    /// <summary>Kinematic until then.</summary>
    public IReadOnlyList<Body> PhysicsParts { get; init; } = [];

    public IReadOnlyList<(SceneObject Target, Vector3 EndRotation)> RotatingParts { get; init; } = [];

    protected override IEnumerator<Wait> Opening()
    {
        // Parts drop one after another: with three, they fall at 0, 0.5 and 1 s, the turning
        // starts at 1.5 s and the target opens at 2 s, while the 2 s turn is still going on.
        foreach (var part in PhysicsParts)
        {
            part.IsKinematic = false;
            yield return Wait.Seconds(0.5f);
        }

        foreach (var (target, end) in RotatingParts)
            target.RotateLocalTo(end, 2).Eased(Ease.OutBounce);
        yield return Wait.Seconds(0.5f);
        OpeningComplete();
        HideFallenParts();
    }

    protected override void HideOpenedLock()
    {
        base.HideOpenedLock();
        HideFallenParts();
        // Sets the end pose outright, since a restored lock has not run Opening.
        foreach (var (target, end) in RotatingParts)
            target.LocalAngles = end;
    }

    private void HideFallenParts()
    {
        foreach (var part in PhysicsParts)
            part.Object.IsActive = false;
    }
}

/// <summary>A card reader, whose two lamps follow its door.</summary>
public sealed class LockElectronic(SceneObject lampGreenLight, SceneObject lampRedLight) : LockKey
{
    /// <summary>
    /// Null when the target is no door. The lamps then stay on red.
    /// </summary>
    private DoorBase? Door => LockTarget as DoorBase;

    protected override void OnEnable()
    {
        // The door may have moved while this was disabled and not listening, so its state is read
        // afresh.
        Show(isOpen: Door is { IsOpened: true });
        Door?.DoorOpen += ShowOpen;
        Door?.DoorClosed += ShowClosed;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Door?.DoorOpen -= ShowOpen;
        Door?.DoorClosed -= ShowClosed;
    }

    private void ShowOpen() => Show(isOpen: true);

    private void ShowClosed() => Show(isOpen: false);

    private void Show(bool isOpen) => (lampGreenLight.IsActive, lampRedLight.IsActive) = (isOpen, !isOpen);
}
