/*
 * Runs the belt on the HUD and links it to the player's hands. Key presses and steps by wheel or
 * shoulder button both end in ItemClicked, which swaps an item into the hands or puts it away.
 * Changes to the items refresh the fold button, while pickups and payouts show a name above the
 * bar. Open subscribes to these sources and OnClose has to undo each subscription.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>The bar of what is at hand: a cell's key takes its item out, or puts it away again.</summary>
public sealed class BeltController(
    BeltView view, InventoryServices services, SettingsHolder settings, HudHandler hud, PlayerInteractSystem hands, ItemsHolder items,
    ItemsReferencesMediator references, ItemPlaces places)
    : InventoryUiController<BeltView>(view, services), IBeltBtnClick, IBeltStepEvent
{
    protected override string CellTemplate => InventoryViewCell.BeltKey;

    /// <summary>
    /// The base builds the cells first. The present state is then shown once by hand, because the
    /// events subscribed to below only report later changes.
    /// </summary>
    public override void Open(object? openData)
    {
        base.Open(openData);
        SetUiControlActive(hud.IsHudActive && hud.IsControlsActive);
        HandleOpacityChanged(settings.ControlsUIOpacity);
        ShowFold();
        references.OnPickUpItem += ShowFound;
        items.OnAddItemEvent += ShowFold;
        items.OnMoveEvent += ShowFold;
        items.OnRemoveItemEvent += ShowFold;
        Services.Inventory.PayoutItemEvent += TellOfPayout;
        hud.OnHudActiveSet += SetUiControlActive;
        hud.OnSetControlsActive += SetUiControlActive;
        settings.OnControlsOpacityChanged += HandleOpacityChanged;
    }

    /// <summary>
    /// Each handler added in Open is removed here; one left behind would run on after closing, and
    /// twice after the next opening.
    /// </summary>
    public override void OnClose()
    {
        base.OnClose();
        references.OnPickUpItem -= ShowFound;
        items.OnAddItemEvent -= ShowFold;
        items.OnMoveEvent -= ShowFold;
        items.OnRemoveItemEvent -= ShowFold;
        Services.Inventory.PayoutItemEvent -= TellOfPayout;
        hud.OnHudActiveSet -= SetUiControlActive;
        hud.OnSetControlsActive -= SetUiControlActive;
        settings.OnControlsOpacityChanged -= HandleOpacityChanged;
    }

    public void OnEvent(InventoryButtonType button)
    {
        if (button == InventoryButtonType.OpenBackPack)
        {
            WindowHandler.OpenWindow(WindowType.BackpackView);
            return;
        }

        ConcreteView.AnimateOpenClose();
        Services.Audio.PlaySound(UiSounds.Slider);
    }

    /// <summary>Goes round the filled cells. Past the last one the hands are empty.</summary>
    public void OnEvent(int step)
    {
        // Only the sign of step counts: multiplying by it sorts the belt rightwards or leftwards.
        // With items at x 0, 3 and 7 and a step of -1 the order is 7, 3, 0. Empty hands give index
        // -1 and so choose 7, and holding 3 leads to 0. Holding 0 chooses 0 again, which
        // ItemClicked takes as putting it away.
        var belt = items.GetItems(item => item.ContainsInInventory(InventoryType.Belt)).OrderBy(item => item.Coord.x * step).ToList();
        var held = belt.FindIndex(item => item.HasAttribute(ItemAttribute.InHands));
        if (belt.Count > 0)
            ItemClicked(belt[Math.Min(held + 1, belt.Count - 1)]);
    }

    protected override void Connect(InventoryViewCell cell)
    {
        // The digit keys are counted up from the first cell, so x 0 gets Digit1 and x 8 gets
        // Digit9. Cells further right get no key and an empty key cap.
        var (button, key) = (cell.Button, Key.Digit1 + cell.Coord.x);
        (button.Artwork, button.Focusable, button.Keys) = (SkinArt.HudPlate, false, key <= Key.Digit9 ? [key] : []);
        button.AddKeyCap([.. button.Keys]).At(Anchor.TopLeft, -6, -14);
        // The base version is not called, so a press goes straight to ItemClicked without the
        // carrying and Shift cases. The item is looked up at the press, since the cell's content
        // changes.
        button.Pressed += () =>
        {
            if (cell.CurrentItem is { } item)
                ItemClicked(item);
        };
    }

    protected override void ItemClicked(Item item)
    {
        // A press during a busy interaction is dropped, not kept for later.
        if (!Services.Player.IsInteractionBusy)
            hands.SwapToItem(item, hideIfSame: true).Forget(Runtime.Log);
    }

    /// <summary>
    /// The parameter only lets this serve as a handler of the item events; the belt is searched
    /// afresh each time.
    /// </summary>
    private void ShowFold(Item? changed = null) =>
        ConcreteView.ShowFold(items.GetItems(item => item.ContainsInInventory(InventoryType.Belt)).Any());

    private void ShowFound(BackpackItem found)
    {
        var item = references.GetItem(found)!;
        ConcreteView.ShowName(places.NameOf(found.ItemType), item.Coord);
        TellOncePutAway(item).Forget(Runtime.Log);
    }

    /// <summary>What free hands have taken up is in them first.</summary>
    private async Task TellOncePutAway(Item item)
    {
        var (scheduler, token) = (Runtime.Scheduler, Token);
        // The hands get a frame to take the item up. Without it the item might not be marked yet,
        // and the next wait would end at once.
        await scheduler.NextFrame(token);
        await scheduler.While(() => item.HasAttribute(ItemAttribute.InHands), token);
        TellOfBackpack(item);
    }

    /// <summary>The shop says itself where its things lie.</summary>
    private void TellOfPayout(Item item)
    {
        if (!WindowHandler.IsOpen(WindowType.Shop))
            TellOfBackpack(item);
    }

    /// <summary>Says that a new item has gone into the backpack, as it doesn't appear on the belt.</summary>
    private void TellOfBackpack(Item item)
    {
        if (item.ContainsInInventory(InventoryType.Backpack))
            ConcreteView.ShowName(places.Tell(item), item.Coord);
    }

    private void SetUiControlActive(bool value) => ConcreteView.Transform.Shown = value;

    private void HandleOpacityChanged(float value) => ConcreteView.Transform.Opacity = value;
}
