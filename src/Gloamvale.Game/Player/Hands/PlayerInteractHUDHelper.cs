/*
 * Derives the state of the throw, special and fire-mode buttons from the held thing, the target
 * and the player's state flags, and writes it to the input system. It remembers nothing between
 * calls, so it has to be called again after a change, as SetBusy does. During a put-away or a
 * drop, the thing that is coming next stands in for the held one.
 */
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Works out the three buttons and the target's glow anew, from what the hands hold and what the player looks at.</summary>
public static class PlayerInteractHUDHelper
{
    private static readonly Color Cyan = new(0, 1, 1);

    public static void UpdateHud(this PlayerInteractSystem hands)
    {
        var input = hands.PlayerController.InputSystem;
        var (held, target) = (hands.HeldItem(), hands.PlayerRaycaster.FoundTarget.OrNull());
        // These stay if nothing is held or the thing has no handler. The colour goes in by
        // reference, so a handler may leave it cyan.
        var (special, color) = (SpecialButtonStates.Inactive, Cyan);
        held?.Get<ISpecialButtonStateHandler>()?.GetSpecialButtonParameters(target, out special, ref color);

        // ViewInfo asks for ItemInHands rather than for the held thing, so it doesn't show up
        // while something is still being put away.
        input.ThrowButtonState =
            held is not null && CanThrow(hands, held) ? ThrowButtonStates.Throw
            : hands.ItemInHands is null && HasDescription(hands, target) ? ThrowButtonStates.ViewInfo
            : ThrowButtonStates.Inactive;
        var gun = held?.Get<IGunItem>();
        // A gun's own throw term is passed over for the common one. For the rest, a missing term
        // leaves the button's text as it was.
        var throwTerm = gun is null ? held?.Get<IItemThrowHandler>()?.ThrowTerm : "HUD_THROW_GUN";
        if (input.ThrowButtonState == ThrowButtonStates.Throw && throwTerm is not null)
            input.ThrowButtonTerm = throwTerm;
        input.ChangeGunRegimeButtonState = held?.Get<IMultiFireGun>()?.ModeButton ?? ChangeGunRegimeButtonStates.Disable;
        input.SpecialButtonState = special;
        if (special == SpecialButtonStates.ReloadGun && gun is { IsOutOfAmmunition: true })
            input.SpecialButtonTerm = "HUD_EMPTY";
        else if (special == SpecialButtonStates.Fire && gun?.Shots is { } shots)
            input.SpecialButtonCount = shots;
        // The target shows its own hints only if the held thing can't act on it. With empty hands
        // the comparison is null against true, so the target gets its turn.
        if (held?.Get<IInteractionSource>()?.CanInteract(target) != true && target?.Get<IInteractable>() is { Enabled: true } usable)
            usable.UpdateHud();
        hands.HighlightTargetObject(color);
    }

    public static void HighlightTargetObject(this PlayerInteractSystem hands, Color color)
    {
        if (hands.PlayerRaycaster.FoundTarget is { IsActiveInHierarchy: true } target
            && target.Get<IHighlightableObject>() is { IsHighlightEnabled: true } glowing)
        {
            glowing.HighLightObject(color);
        }
    }

    /// <summary>Not one that is being put away or let go. The next one's buttons are there at once, since a press waits for it.</summary>
    private static SceneObject? HeldItem(this PlayerInteractSystem hands) =>
        hands.PlayerStateHolder.HasState(PlayerState.IsHidingItem) || hands.PlayerStateHolder.HasState(PlayerState.IsDroppingItem)
            ? hands.Coming.OrNull()
            : hands.ItemInHands.OrNull();

    /// <summary>
    /// Only a clear "not throwable" forbids it: a thing without a BackpackItem, or one that the
    /// mediator has no item for, can be thrown. A thing still coming or being taken out can't be
    /// yet.
    /// </summary>
    private static bool CanThrow(PlayerInteractSystem hands, SceneObject held) =>
        !hands.PlayerStateHolder.HasState(PlayerState.IsTakingItemFromInventory) && held != hands.Coming
        && (held.Get<BackpackItem>() is not { } view
            || hands.PlayerController.ItemsReferencesMediator.GetItem(view)?.IsThrowable() != false);

    private static bool HasDescription(PlayerInteractSystem hands, SceneObject? target) =>
        target?.Get<BackpackItem>() is { } view && hands.PlayerController.ItemsReferencesMediator.GetItem(view) is not null;
}
