using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Describes the item that it is opened with. One that the player owns can be moved or dropped from here.</summary>
public sealed class ItemDescriptionContractor(
    ItemDescriptionView view, InventoryServices services, IConfigHolder configs, SpritesHolder sprites, InventoryItemRentManager rents)
    : Controller<ItemDescriptionView>(view, services.Windows), IItemDescriptionBtnClick
{
    private Item _item = null!;

    public override void Open(object? openData)
    {
        services.Analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        _item = (Item)openData!;
        var conf = configs.ItemsConfig.GetConfByItemType(_item.Type);
        long? rent = _item.HasAttribute(ItemAttribute.Rent) ? rents.GetRentTimeLeft(_item.Type) : null;
        ConcreteView.InitItemInfo(
            conf.name, conf.description, _item.IsThrowable(), _item.ContainsInInventory(InventoryType.Belt), _item.IsInInventory(), rent);
        ShowIcon(Token).Forget(Runtime.Log);
    }

    public void OnEvent(ItemDescriptionViewBtn btnType)
    {
        var sound = btnType switch
        {
            ItemDescriptionViewBtn.Close => UiSounds.Button,
            ItemDescriptionViewBtn.CloseQuiet => null,
            ItemDescriptionViewBtn.Equip => InventorySounds.TakeBelt,
            ItemDescriptionViewBtn.UnEquip => InventorySounds.HangUpOfBackpack,
            ItemDescriptionViewBtn.Drop => InventorySounds.Throw,
            _ => throw new ArgumentOutOfRangeException(nameof(btnType), btnType, null),
        };
        if (btnType >= ItemDescriptionViewBtn.Equip && _item.IsInInventory())
            Move(btnType);
        Close();
        if (sound is not null)
            services.Audio.PlaySound(sound);
    }

    private void Move(ItemDescriptionViewBtn button)
    {
        if (button == ItemDescriptionViewBtn.Drop)
            services.Mediator.DropItemAsync(_item, forceThrow: false);
        else
            services.Inventory.PlaceInInventory(
                _item, button == ItemDescriptionViewBtn.Equip ? InventoryType.Belt : InventoryType.Backpack);
        services.Action.OnInventoryUpdate?.Invoke();
    }

    private async Task ShowIcon(CancellationToken opening)
    {
        var icon = await sprites.GetSpriteByItemType(_item.Type);
        if (!opening.IsCancellationRequested)
            ConcreteView.SetIcon(icon);
    }
}
