/*
 * Runs the window that sells the permanent removal of ads at a reduced price. Open keeps the buy
 * button off until the shops' config is in and ShowSale has found the product; SetViewInformation
 * then turns the button on. The view's event carries true for buying and false for closing. Buy
 * closes the window after a failed purchase too.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Popups;

public interface IAdsSaleClick : IEvent<IAdsSaleClick, bool>;

/// <summary>The offer of no ads at a discount. Without a valid item for it, it closes at once.</summary>
public sealed class AdsSale(
    AdsSaleView view, IWindowHandler windows, IStoreProvider store, TimeManager time, ShopsConfigHolder shops, AnalyticProvider analytics)
    : BaseOfferWindowController<AdsSaleView>(view, windows, time), IAdsSaleClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        ConcreteView.SetBuyable(false);
        ShowSale(Token).Forget(Runtime.Log);
    }

    public void OnEvent(bool buys)
    {
        if (buys)
            Buy(Token).Forget(Runtime.Log);
        else
            Close();
    }

    private async Task ShowSale(CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => shops.IsInit, token);
        if (shops.GetShopItem(Const.NO_ADS_SALE_PERMANENT_PRODUCT_ID)?.ProductConcrete is { } product)
        {
            ConcreteView.SetViewInformation(product);
            return;
        }

        // The config may be ready already, so the frame's wait keeps Close from running inside
        // Open.
        await Runtime.Scheduler.NextFrame(token);
        Close();
    }

    private async Task Buy(CancellationToken token)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Buy);
        ConcreteView.SetBuyable(false);
        await store.BuyAsync(Const.NO_ADS_SALE_PERMANENT_PRODUCT_ID);
        // BuyAsync isn't given the token: a cancellation leaves the purchase running and only
        // skips this Close.
        if (!token.IsCancellationRequested)
            Close();
    }
}

[WindowTemplate(WindowType.AdsSaleInfo, WindowAttribute.Modal)]
public sealed class AdsSaleView() : NoAdsView<AdsSale, IAdsSaleClick>("NOADS_SALE_TITLE", declineTerm: null);
