using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Takes things out of the world: into the inventory if they belong there, and into the hands if those are free.</summary>
public sealed class PlayerTaker(
    PlayerInteractSystem hands, PlayerStateHolder state, ItemsReferencesMediator references, IWindowHandler windows,
    AnalyticProvider analytics, IAudioSystem audio, IHudHandler? hud = null) : ITaker
{
    private const int TakeDelayMilliseconds = 1000;
    private const string Blinked = "Blinked";

    private PlayerControllerNew Player => hands.PlayerController;

    public void Offer(WorldItem thing)
    {
        Player.InputSystem.SpecialButtonState = thing.IsTakeAllowed ? SpecialButtonStates.TakeItem : SpecialButtonStates.Interact;
        if (thing.IsTakeAllowed)
            Player.PlayerAction.PushPullHint?.Invoke();
    }

    public void Take(WorldItem thing)
    {
        if (hud is { IsHudActive: false } || state.HasState(PlayerState.IsHidingItem) || !state.HasState(PlayerState.CanTakeItem))
            return;

        hands.TakeItemDelay(TakeDelayMilliseconds);
        if (thing.Object.Get<BackpackItem>() is not { } view)
            Player.HideItemInHandsAsync(() => TakeRegular(thing));
        else if (!TakeIntoInventory(thing, view))
            return;

        Player.PlayerAction.Take?.Invoke();
    }

    private bool TakeIntoInventory(WorldItem thing, BackpackItem view)
    {
        if (references.IsConcreteItemInInventory(view))
            return false;

        var areHandsFree = !state.HasAnyState(PlayerState.CarryItem | PlayerState.IsSwipingItem);
        if (!references.AddToInventory(view, blockPush: areHandsFree))
        {
            audio.PlaySound(HandSounds.Refused);
            windows.OpenWindow(WindowType.PopupText, thing.Runtime.Texts.Get("INVENTORY_FULL"));
            return false;
        }

        if (areHandsFree)
            TakeIntoHands(thing);
        else
            audio.PlaySound(HandSounds.Pocket);
        StopBlinking(thing);
        analytics.GetEvent<IPlayerTakeItemDesignAe>().Publish(view.ItemType.ToString());
        Player.PlayerAction.TakeBackpackItem?.Invoke(view);
        return true;
    }

    private void TakeRegular(WorldItem thing)
    {
        // Emptying the hands took a moment, in which this may have gone.
        if (!thing.Object.IsActiveInHierarchy)
            return;

        TakeIntoHands(thing);
        StopBlinking(thing);
        Player.PlayerAction.TakeRegularItem?.Invoke();
        analytics.GetEvent<IPlayerTakeItemDesignAe>().Publish(thing.Object.Name);
        thing.OnItemTake();
    }

    private void TakeIntoHands(WorldItem thing)
    {
        hands.SetItemInHands(thing);
        Player.Animation.OnTake();
        audio.PlaySound(HandSounds.Take);
    }

    private static void StopBlinking(WorldItem thing)
    {
        if (thing.Object.GetInChildren<Animator>(includeInactive: true) is { } animator && animator.GetBool(Blinked))
            animator.SetBool(Blinked, false);
    }
}
