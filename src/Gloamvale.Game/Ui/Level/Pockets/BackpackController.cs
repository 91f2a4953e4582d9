/*
 * Runs the backpack's window: it chooses where the focus begins and what each pack of extra
 * pockets offers. Cells are gathered as they are connected, and the focus is chosen again with
 * each. A click on a pack only asks the store; the new pockets are announced by the inventory
 * handler, which refreshes focus and packs.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Pockets;

public sealed class BackpackController(
    BackpackView view, InventoryServices services, TimeManager time, InventoryHandler handler, InventoryDataHolder saved,
    IStoreProvider store, IConfigHolder configs)
    : InventoryWindow<BackpackView>(view, view.Frame, services, time), IBackpackBtnClick, IBackpackBuyBtnsClick
{
    private readonly List<InventoryViewCell> _cells = [];
    private int? _firstNewPocket;

    public override void Open(object? openData)
    {
        base.Open(openData);
        // Pockets bought during an earlier opening must not draw the focus again.
        _firstNewPocket = null;
        ChooseFirst();
        handler.OnAdditionalSlotsBuild += UnlockSlot;
        ShowPacks();
        // Not awaited, so the window opens at once, with packs that have no product until the
        // store is ready.
        ShowPricesWhenKnown().Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        base.OnClose();
        handler.OnAdditionalSlotsBuild -= UnlockSlot;
    }

    public void OnEvent(BackpackSlotProductId pack)
    {
        if (store.IsInit)
            store.BuyProduct(pack.ToString());
        else
            WindowHandler.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(Runtime.Texts.Get("SHOP_NOT_READY")));
    }

    protected override void Connect(InventoryViewCell cell)
    {
        base.Connect(cell);
        _cells.Add(cell);
        ChooseFirst();
    }

    /// <summary>
    /// The focus begins on the first thing in the bag, else on the first one on the belt. From a price it goes to the pockets that
    /// it has bought.
    /// </summary>
    private void ChooseFirst()
    {
        // Without a new pocket the comparison with null fails for each cell, and the second search
        // decides. There false sorts before true, so a filled cell of the backpack beats one of
        // the belt. If all are empty, no cell becomes the default.
        var first = _cells.Find(cell => cell.Coord.ToInventoryType() == InventoryType.Backpack && cell.Coord.x == _firstNewPocket)
            ?? _cells.Where(cell => cell.CurrentItem is not null).MinBy(cell => cell.Coord.ToInventoryType() != InventoryType.Backpack);
        _cells.ForEach(cell => cell.Button.IsDefault = cell == first);
    }

    private void UnlockSlot(BackpackSlotProductId pack)
    {
        _firstNewPocket = pack.GetStartIndex(configs.SlotsConfig);
        ChooseFirst();
        ShowPacks();
    }

    private async Task ShowPricesWhenKnown()
    {
        await Runtime.Scheduler.Until(() => store.IsInit, Token);
        ShowPacks();
    }

    /// <summary>Packs are bought in their order.</summary>
    private void ShowPacks()
    {
        // Stays true only as long as all packs before are owned. With the first of three owned,
        // the second can be bought and the third can't yet.
        var isNext = true;
        foreach (var pack in InventoryHandler.BackpackSlotProductIds)
        {
            var isOwned = saved.HasSlot(pack);
            var product = store.IsInit && store.HasProduct(pack.ToString()) ? store.GetProduct(pack.ToString()) : null;
            ConcreteView.ShowPack(pack, isOwned, canBuy: isNext && !isOwned, product);
            isNext &= isOwned;
        }
    }
}
