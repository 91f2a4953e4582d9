using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player;

// What the game and the buttons ask of the player's hands.
public sealed partial class PlayerControllerNew
{
    private const PlayerState Busy = PlayerState.IsHidingItem | PlayerState.IsSwipingItem | PlayerState.IsDroppingItem
        | PlayerState.IsThrowing | PlayerState.IsTakingItemFromInventory | PlayerState.IsItemInUse;

    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly PlayerInteractItem _itemInHands = null!;
    [Inject] private readonly PlayerThrowHelper _throwHelper = null!;
    [Inject] private readonly PlayerRaycaster _raycaster = null!;

    public bool IsInteractionBusy => _state.HasAnyState(Busy);

    public bool TryInteractWithItem() => _hands.TryInteractWithItem();

    public void ThrowItem() => _hands.ThrowItem(1);

    /// <summary>The moment in the throw at which the hand lets go.</summary>
    public void ThrowEvent() => _hands.ThrowEvent();

    /// <summary>Empties the hands at once: what belongs to the inventory is put away, anything else dropped.</summary>
    public void HideItemInHand()
    {
        if (_hands.InventoryItemInHands)
            _hands.HideItemInHands();
        else if (_hands.ItemInHands is not null)
            _hands.ThrowItemNoAnim();
    }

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

    private void StartPress()
    {
        if (!IsInteractionBusy)
            _throwHelper.StartPress(InputSystem.ThrowButtonState);
    }

    private void EndPress() => _throwHelper.EndPress(InputSystem.ThrowButtonState);
}
