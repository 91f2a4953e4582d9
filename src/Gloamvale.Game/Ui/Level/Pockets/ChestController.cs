/*
 * Runs the chest window on top of the shared inventory handling, and adds the chest's animation,
 * the scroll arrows and a tutorial. Open decides whether the tutorial is on, puts in an apple if
 * needed and chooses the default cell. The tip goes at the first move or drop.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Things only come out of the chest. Opened with false, it teaches that with an apple, until something is moved.</summary>
public sealed class ChestController(
    ChestView view, InventoryServices services, TimeManager time, InventoryDataHolder saved, IChest? chest = null)
    : InventoryWindow<ChestView>(view, view.Frame, services, time), IChestBtnClick, IChestArrowsBtnClick
{
    /// <summary>
    /// Kept across closings, because the base builds a coordinate's cell only once and later
    /// openings reuse it.
    /// </summary>
    private readonly List<InventoryViewCell> _cells = [];
    private bool _isTutorial;

    public override void Open(object? openData)
    {
        base.Open(openData);
        chest?.AnimateOpen();
        _isTutorial = openData is false;
        // An apple already in the chest will do, so opening the tutorial again adds no second one.
        if (_isTutorial && !Services.Inventory.ContainsInInventory(ItemType.Apple, InventoryType.Chest))
            Services.Inventory.PlaceInInventory(Services.Inventory.CreateItem(ItemType.Apple), InventoryType.Chest);
        ConcreteView.SetTutorialState(_isTutorial);
        // Cells connected during base.Open still saw the old _isTutorial, so the choice is made
        // again; cells that finish later are handled in Connect.
        _cells.ForEach(ChooseFirst);
        // Subscribed after the apple is placed, so that placing it can't hide the tip.
        saved.MoveEvent += HandleItemMove;
    }

    public override void OnClose()
    {
        base.OnClose();
        saved.MoveEvent -= HandleItemMove;
        chest?.AnimateClose();
    }

    public void OnEvent(ChestArrowsBtnType arrow)
    {
        ConcreteView.ScrollBackpackContent(arrow);
        if (arrow <= ChestArrowsBtnType.DownBackpackSlots)
            ConcreteView.ScrollBackpackContent(arrow);
    }

    protected override void Connect(InventoryViewCell cell)
    {
        base.Connect(cell);
        _cells.Add(cell);
        ChooseFirst(cell);
    }

    protected override void DropItem(Item item)
    {
        // Read before the drop, which may take the item from its place.
        var wasInChest = item.ContainsInInventory(InventoryType.Chest);
        ConcreteView.SetTutorialState(false);
        base.DropItem(item);
        if (wasInChest)
            Services.Inventory.MoveInventoryItems(InventoryType.Chest, InventoryType.Chest);
    }

    /// <summary>The focus begins on the apple that is spoken of: another may lie beside it.</summary>
    private void ChooseFirst(InventoryViewCell cell) => cell.Button.IsDefault = cell.Coord.ToInventoryType() == InventoryType.Chest
        && (_isTutorial ? cell.CurrentItem?.Type == ItemType.Apple : cell.Coord.x == 0);

    private void HandleItemMove(Item item, Coord from, Coord to) => ConcreteView.SetTutorialState(false);
}
