/*
 * Runs the customs' chest, from check-in to opening. Initialize wires the chest's events and
 * starts CheckIn, which waits for the inventory and, if the player has no electronic card, moves
 * his belongings into the chest. Afterwards HandleInteract refuses while the chest is locked, and
 * otherwise opens or closes the lid.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

public sealed record ChestInventoryControllerData(InteractableObject ChestInventoryView, SceneObject Lid);

/// <summary>The customs' chest. A player without a card finds all his items in it, and a new card.</summary>
public sealed class ChestInventoryController(
    ChestInventoryControllerData data, Scene scene, InputSystem input, IWindowHandler windows, ItemsHolder items,
    IInventoryProvider inventory, IMap map, InventoryMapper mapper, IAudioSystem audio) : IChest, IInitializable
{
    private readonly Lid _lid = new(data.Lid, -100, 0.5f);

    public bool IsLocked { get; set; } = true;

    /// <summary>
    /// The card is left out, so a chest that holds only the new card has no luggage.
    /// </summary>
    public bool HasLuggage =>
        items.GetItems(static item => item.ContainsInInventory(InventoryType.Chest) && item.Type != ItemType.ElectronicCard).Count > 0;

    private SceneObject Chest => data.ChestInventoryView.Object;

    public void Initialize()
    {
        data.ChestInventoryView.OnInteracted += HandleInteract;
        data.ChestInventoryView.OnUpdatedHud += UpdateHud;
        CheckIn().Forget(scene.Runtime.Log);
    }

    public void AnimateOpen()
    {
        // Its window opens only when the lid is up.
    }

    public void AnimateClose()
    {
        // Closing can be asked for while the level is going away, when there is no chest left to
        // sound or move.
        if (Chest.IsDestroyed || scene.Token.IsCancellationRequested)
            return;

        audio.PlaySound3DAtTransform("event:/Level3/HubChestClose", Chest);
        _lid.Turn(open: false);
    }

    private async Task CheckIn()
    {
        // Before the inventory is ready, a player who has a card would seem to have none and lose
        // his items.
        await scene.Runtime.Scheduler.Until(() => inventory.IsInit, scene.Token);
        if (!items.IsInInventory(ItemType.ElectronicCard))
            ReplaceItemsToChest();
    }

    private void ReplaceItemsToChest()
    {
        // Remembers the chest's former contents in slot order. OfType drops empty slots, and
        // ToList fixes the list before the items leave the map.
        var stored = mapper.GetInventorySlots(InventoryType.Chest).OrderBy(slot => slot.x).Select(items.GetItem).OfType<Item>().ToList();

        // Rented items aren't locked up, as their time would run out in the chest.
        var rented = items.GetItems(static item => item.HasAttribute(ItemAttribute.Rent) && item.CanBeTaken());
        stored.ForEach(map.TryRemoveFromMap);
        rented.ForEach(map.TryRemoveFromMap);
        // The chest is empty by now, so the card goes in first, then belt and backpack, and the
        // former contents come back last.
        inventory.PlaceInInventory(inventory.CreateItem(ItemType.ElectronicCard), InventoryType.Chest);
        inventory.MoveInventoryItems(InventoryType.Belt, InventoryType.Chest);
        inventory.MoveInventoryItems(InventoryType.Backpack, InventoryType.Chest);
        stored.ForEach(item => inventory.PlaceInInventory(item, InventoryType.Chest));
        // Placed without naming the chest, and only after belt and backpack have been moved, so
        // the rented items aren't swept along with them.
        rented.ForEach(item => inventory.PlaceInInventory(item));
    }

    private void UpdateHud() => input.SpecialButtonState = IsLocked ? SpecialButtonStates.Locked : SpecialButtonStates.Interact;

    private void HandleInteract()
    {
        if (IsLocked)
        {
            audio.PlaySound3DAtTransform(WorldSounds.SlidingLocked, Chest);
            windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("USE_LOCKED"));
        }
        else if (_lid.IsOpen)
        {
            AnimateClose();
        }
        else
        {
            audio.PlaySound3DAtTransform("event:/Level3/HubChestOpen", Chest);
            // The window waits for the lid's turn to end, which is why AnimateOpen has nothing to
            // do.
            _lid.Turn(open: true).OnComplete(() => windows.OpenWindow(WindowType.ChestView, true));
        }
    }
}
