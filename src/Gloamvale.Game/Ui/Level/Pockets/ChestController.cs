using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Things only come out of the chest. Opened with false, it teaches that with an apple.</summary>
public sealed class ChestController(
    ChestView view, InventoryServices services, TimeManager time, InventoryDataHolder saved, IChest? chest = null)
    : InventoryWindow<ChestView>(view, view.Frame, services, time), IChestBtnClick, IChestArrowsBtnClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        chest?.AnimateOpen();
        var isTutorial = openData is false;
        if (isTutorial && !Services.Inventory.ContainsInInventory(ItemType.Apple, InventoryType.Chest))
            Services.Inventory.PlaceInInventory(Services.Inventory.CreateItem(ItemType.Apple), InventoryType.Chest);
        ConcreteView.SetTutorialState(isTutorial);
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
        cell.Button.IsDefault = cell.Coord == new Coord(0, InventoryType.Chest.ToInventoryRow());
    }

    protected override void DropItem(Item item)
    {
        var wasInChest = item.ContainsInInventory(InventoryType.Chest);
        ConcreteView.SetTutorialState(false);
        base.DropItem(item);
        if (wasInChest)
            Services.Inventory.MoveInventoryItems(InventoryType.Chest, InventoryType.Chest);
    }

    private void HandleItemMove(Item item, Coord from, Coord to) => ConcreteView.SetTutorialState(false);
}
