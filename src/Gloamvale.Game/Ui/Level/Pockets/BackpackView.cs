/*
 * Lays out the modal backpack window and turns its clicks into events. Build makes the shared
 * frame, a belt row, a grid for the backpack and a locked row for each pack that can be bought.
 * Belt and grid start empty, and SlotPlaceOf tells which of them a coordinate's cell belongs in.
 * Build has to run before SlotPlaceOf and ShowPack, as both read what it stores.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Pockets;

public interface IBackpackBtnClick : IEvent<IBackpackBtnClick, InventoryButtonType>;

public interface IBackpackBuyBtnsClick : IEvent<IBackpackBuyBtnsClick, BackpackSlotProductId>;

[WindowTemplate(WindowType.BackpackView, WindowAttribute.Modal)]
public sealed class BackpackView : ViewUi<BackpackController, IBackpackBtnClick, IBackpackBuyBtnsClick>, IInventoryView
{
    private const int Columns = 10;

    private readonly Dictionary<BackpackSlotProductId, (Element LockedSlot, Button BuyButton)> _packs = [];
    private Element _belt = null!;
    private Element _backpack = null!;

    public InventoryView Frame { get; private set; } = null!;

    public ItemCarrier Carrier => Frame.Carrier;

    public Element? SlotPlaceOf(Coord coord) => coord.ToInventoryType() switch
    {
        InventoryType.Belt => _belt,
        InventoryType.Backpack => _backpack,
        _ => null,
    };

    /// <summary>An owned pack's cells follow the others, and its locked row goes.</summary>
    /// <param name="product">Null while the store is not ready.</param>
    public void ShowPack(BackpackSlotProductId pack, bool isOwned, bool canBuy, ProductConcrete? product)
    {
        // The pack must be one of InventoryHandler.BackpackSlotProductIds, for which Build has
        // stored a row; any other throws here.
        var (locked, buy) = _packs[pack];
        (locked.Shown, buy.Shown) = (!isOwned, canBuy);
        buy.ShowPrice(product);
    }

    protected override void Build(Element root)
    {
        Frame = root.Add<InventoryView>("Frame");
        var dialog = Frame.Dialog;
        (dialog.Title.Term, dialog.CloseButton.Keys) = ("INVENTORY_BACKPACK", [Key.Tab]);
        OnClick(dialog.CloseButton, () => this.Event1(InventoryButtonType.Close));

        var belt = dialog.Body.AddRow(28).Padded(new Insets(0, 16, 0, 26));
        belt.AddHeading("INVENTORY_BELT");
        _belt = belt.AddRow(10);
        // Ten cells of 104 with gaps of 10 between them come to 10 * 114 - 10 = 1130, so the
        // column is just as wide as a full row of the grid.
        var pockets = dialog.Body.AddRow().AddColumn(10).Sized(InventoryView.LengthOf(Columns));
        _backpack = pockets.Add("Backpack").LaidOut(InventoryView.Cells(Columns));
        foreach (var pack in InventoryHandler.BackpackSlotProductIds)
        {
            var locked = pockets.AddWell($"{pack}").LaidOut(new Row(24)).Padded(0).Sized(null, InventoryViewCell.Side);
            locked.AddIcon(Icons.Lock, 44, SkinColors.Blue);
            var buy = locked.AddRow(24).AddButton("BuyPocket", null, ButtonKind.Positive).ShowsAffordability().Sized(null, 76);
            locked.AddNote("INVENTORY_MORE_POCKETS");
            // Each pass of the loop has its own pack variable, so a button sends the product of
            // its own row.
            OnClick(buy, () => this.Event2(pack));
            _packs[pack] = (locked, buy);
        }
    }
}
