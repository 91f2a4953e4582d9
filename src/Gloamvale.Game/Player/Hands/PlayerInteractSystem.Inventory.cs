/*
 * Moves things between the hands and the inventory, with timers in step with the gestures. A swap
 * puts the old thing away first and takes the new one in the callback, while state flags keep a
 * second swap out and tell the HUD what is under way. The hands can change during any wait, so the
 * code looks at them, or at the inventory, again afterwards.
 */
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

// Between the hands and the inventory.
public sealed partial class PlayerInteractSystem
{
    private const float TakeOutSeconds = 0.5f;
    private const float PutAwaySeconds = 0.2f;

    /// <summary>Brings the item into the hands. What they held is put away if it belongs to the inventory, and else dropped.</summary>
    public async Task SwapToItem(Item item, bool hideIfSame)
    {
        // The same call that the release moment of the throw clip leads to. It comes before
        // ItemInHands is read, here and in the other ways of emptying the hands.
        ThrowEvent();
        if (ItemInHands?.Get<BackpackItem>() is { } held && item.UId.Contains(held.Uid))
        {
            if (hideIfSame)
                HideInventoryItem(null);
            return;
        }

        // Dropped only if the wanted item is really there to replace it, so a vain request doesn't
        // cost the player what they hold.
        if (ItemInHands is not null && !InventoryItemInHands && item.IsInInventory())
        {
            ThrowItemNoAnim();
            await Scheduler.NextFrame(scene.Token);
        }

        // Asked again, because the item may have left the inventory during the frame of waiting.
        if (!item.IsInInventory())
        {
            Log.Warning($"Could not find reference in inventory for {item.Type} whilst trying to do it !!!");
            return;
        }

        if (state.HasState(PlayerState.IsSwipingItem))
            return;

        var view = await references.FindReferenceAsync(item);
        // Read after the wait for the view, during which the hands may have been filled or
        // emptied.
        if (ItemInHands is null)
            TakeFromInventory(view);
        else
            TakeOtherItemFromInventory(view);
    }

    public void TakeFromInventory(BackpackItem view)
    {
        TakeFromInventoryWithoutAnim(view);
        Animation.OnTakeFromInventory();
        SetBusy(PlayerState.IsTakingItemFromInventory, true);
        After(TakeOutSeconds, () => SetBusy(PlayerState.IsTakingItemFromInventory, false));
    }

    public void TakeFromInventoryWithoutAnim(BackpackItem view)
    {
        SetItemInHands(view.WorldItem);
        Animation.OnTakeFromInventoryWithoutAnim();
        audio.PlaySound(HandSounds.Backpack);
    }

    /// <summary>Puts the held item away, and then takes this one. Ignored during another swap.</summary>
    public void TakeOtherItemFromInventory(BackpackItem view)
    {
        if (state.HasState(PlayerState.IsSwipingItem))
            return;

        references.AddToScene(view);
        // Taken before the wait. If it is cancelled by the time of the callback, or the view has
        // left the inventory, the hands stay empty.
        var use = view.Token;
        // Set before the put-away starts, since the HUD shows this thing's buttons as soon as
        // IsHidingItem is on.
        Coming = view.Object;
        SetBusy(PlayerState.IsSwipingItem, true);
        // Covers both halves of the swap, 0.2 + 0.5 = 0.7 seconds, in which further swaps are
        // ignored.
        After(PutAwaySeconds + TakeOutSeconds, () => SetBusy(PlayerState.IsSwipingItem, false));
        PutAwayAnimated(() =>
        {
            // Cleared before the taking, as the HUD offers no throw for a thing that is still
            // coming.
            Coming = null;
            if (!use.IsCancellationRequested && references.IsConcreteItemInInventory(view))
                TakeFromInventory(view);
        });
    }

    public void TakeOtherItemFromInventoryWithoutAnim(BackpackItem view)
    {
        if (!state.HasState(PlayerState.IsSwipingItem))
            TakeFromInventoryWithoutAnim(view);
    }

    /// <summary>At once. What the inventory doesn't hold can't go there, and is dropped.</summary>
    public void HideItemInHands()
    {
        ThrowEvent();
        if (ItemInHands is not { } held)
            return;

        if (held.Get<BackpackItem>() is not { } view || !references.IsConcreteItemInInventory(view))
        {
            ThrowItemNoAnim();
            return;
        }

        Animation.OnHideInventoryItem();
        EmptyHands();
        view.Push();
        if (!view.IsPooled)
            held.SetParent(settings.InventoryTransform, keepWorldPose: false);
    }

    public void HideInventoryItem(Action? done)
    {
        audio.PlaySound(HandSounds.Backpack);
        PutAwayAnimated(done);
    }

    private void PutAwayAnimated(Action? done)
    {
        ThrowEvent();
        var leaving = ItemInHands;
        mark.ClearInHandsAttribute();
        Animation.OnHideInventoryItem();
        // Goes off at once, not after the delay: the IK lets go of the anchors, so the hands can
        // finish the gesture. The callback also reads it, to see whether something was taken up
        // meanwhile.
        state.SetState(PlayerState.CarryItem, false);
        SetBusy(PlayerState.IsHidingItem, true);
        After(PutAwaySeconds, () =>
        {
            // It may have been taken up again meanwhile, or something else.
            if (ItemInHands == leaving && !state.HasState(PlayerState.CarryItem))
                HideItemInHands();
            // Before the callback, so that the HUD update of a following take sees the new thing
            // as held. The callback runs even if the put-away was overtaken.
            SetBusy(PlayerState.IsHidingItem, false);
            done?.Invoke();
        });
    }

    private void SetBusy(PlayerState flag, bool isBusy)
    {
        // The flag comes first, because the HUD is worked out from it.
        state.SetState(flag, isBusy);
        this.UpdateHud();
    }
}
