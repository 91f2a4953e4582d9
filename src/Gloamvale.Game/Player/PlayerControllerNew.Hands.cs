using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Player;

// What the game and the buttons ask of the player's hands.
public sealed partial class PlayerControllerNew
{
    private const PlayerState Swapping = PlayerState.IsHidingItem | PlayerState.IsSwipingItem | PlayerState.IsTakingItemFromInventory;
    private const PlayerState Busy = Swapping | PlayerState.IsDroppingItem | PlayerState.IsThrowing | PlayerState.IsItemInUse;

    [Inject] private readonly PlayerInteractItem _itemInHands = null!;
    [Inject] private readonly PlayerThrowHelper _throwHelper = null!;
    [Inject] private readonly PlayerRaycaster _raycaster = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    private PlayerInteractSystem _hands = null!;
    private bool _isPressWaiting;

    public ItemsReferencesMediator ItemsReferencesMediator { get; private set; } = null!;

    public bool IsInteractionBusy => _state.HasAnyState(Busy);

    public bool TryInteractWithItem() => _hands.TryInteractWithItem();

    public void ThrowItem() => _hands.ThrowItem(1);

    /// <summary>The moment in the throw at which the hand lets go.</summary>
    public void ThrowEvent() => _hands.ThrowEvent();

    /// <summary>Empties the hands at once: what belongs to the inventory is put away, anything else dropped.</summary>
    public void HideItemInHand() => _hands.HideItemInHands();

    /// <summary>The same with its animation.</summary>
    public void HideItemInHandsAsync(Action? done)
    {
        if (_hands.InventoryItemInHands)
            _hands.HideInventoryItem(done);
        else if (_hands.ItemInHands is not null)
            _hands.ThrowItemAsync(done);
        else
            done?.Invoke();
    }

    public void TakeTablet() => Animation.OnTakeTablet();

    public void HideTablet() => Animation.OnHideTablet();

    // Already at injection, since what the level lays out may call on the hands before the player wakes.
    [Inject]
    internal void JoinHands(PlayerInteractSystem hands, ItemsReferencesMediator references)
    {
        (_hands, ItemsReferencesMediator) = (hands, references);
        hands.SetPlayerController(this);
        references.Initialize(hands);
    }

    private void EnableHands()
    {
        _raycaster.OnTarget += _hands.SeeTarget;
        _raycaster.OnMyHomeDoor += _hands.SeeTarget;
        _raycaster.OffTarget += _hands.LostTarget;
        _hands.Enable();
    }

    private void DisableHands()
    {
        _raycaster.OnTarget -= _hands.SeeTarget;
        _raycaster.OnMyHomeDoor -= _hands.SeeTarget;
        _raycaster.OffTarget -= _hands.LostTarget;
        _hands.Disable();
    }

    private void SubscribeHands()
    {
        InputSystem.OnThrowStart += () => _throwHelper.StartPress(InputSystem.ThrowButtonState);
        InputSystem.OnThrowEnd += () => _throwHelper.EndPress(InputSystem.ThrowButtonState);
        InputSystem.OnInteract += () => OnceInHand(InteractWith(_raycaster.FoundTarget)).Forget(Runtime.Log);
        InputSystem.OnViewInfo += ViewItemInfo;
        InputSystem.OnUseWeapon += () => OnceInHand(Swing).Forget(Runtime.Log);
        InputSystem.OnFire += () => OnceInHand(Fire).Forget(Runtime.Log);
        InputSystem.OnReloadGun += () => OnceInHand(Fire).Forget(Runtime.Log);
        InputSystem.OnReloadTrap += () => WithHeld<IRechargeableTrap>(trap => trap.Recharge());
        InputSystem.ChangeGunRegimeEvent += () => WithHeld<IMultiFireGun>(gun => gun.ChangeFireMode());
    }

    /// <summary>
    /// Whoever takes something in hand to use it presses at once. That counts when it is in his hand, unless a window, a film or an enemy
    /// has come between.
    /// </summary>
    private async Task OnceInHand(Action act)
    {
        if (_state.HasAnyState(Swapping))
        {
            if (_isPressWaiting)
                return;

            _isPressWaiting = true;
            await Scheduler.While(() => _state.HasAnyState(Swapping) && !IsGamePaused, Token);
            _isPressWaiting = false;
            if (_state.HasState(PlayerState.IsControlDisabled))
                return;
        }

        act();
    }

    /// <summary>A thing is used only while it is still looked at. A shot or blow goes wherever the player has turned.</summary>
    private Action InteractWith(SceneObject? target) => () =>
    {
        if (_raycaster.FoundTarget == target)
            TryInteractWithItem();
    };

    private void ViewItemInfo()
    {
        if (_raycaster.FoundTarget?.Get<BackpackItem>() is { } view && ItemsReferencesMediator.GetItem(view) is { } item)
            _windows.OpenWindow(WindowType.ItemDescriptionView, item);
    }

    private void Swing() => Attack<IMeleeWeapon>(weapon => weapon.ItemId, weapon => weapon.Use());

    private void Fire() => Attack<IGunItem>(gun => gun.ItemId, gun => gun.Fire());

    private void Attack<T>(Func<T, string> idOf, Action<T> use) where T : class
    {
        if (_state.HasAnyState(Busy | PlayerState.IsCaught))
            return;

        WithHeld<T>(weapon =>
        {
            _analytics.GetEvent<IActiveItemDesignAe>().Publish(true, SubEventId.GameWindow, idOf(weapon));
            use(weapon);
        });
    }

    private void WithHeld<T>(Action<T> act) where T : class
    {
        if (_hands.ItemInHands?.Get<T>() is { } held)
            act(held);
        _hands.UpdateHud();
    }
}
