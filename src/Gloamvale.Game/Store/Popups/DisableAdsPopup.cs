/*
 * Pauses the game and sells one of two products, chosen by the ads config: a day without ads or
 * their permanent removal. Open picks the product and keeps it for the later click, so it must run
 * before OnEvent. A click either declines, leads to the popup for missing apples, or buys; OnClose
 * resumes the game.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Popups;

public interface IDisableAdsClick : IEvent<IDisableAdsClick, bool>;

/// <summary>Follows some interstitials, and sells a day without ads for apples or all days for money.</summary>
public sealed class DisableAdsPopup(
    DisableAdsPopupView view, IWindowHandler windows, TimeManager time, AnalyticProvider analytics, IStoreProvider store,
    IConfigHolder configs, IApplesHolder apples) : Controller<DisableAdsPopupView>(view, windows), IDisableAdsClick
{
    private ProductConcrete _product = null!;

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        var isForApples = configs.AdsConfig.useSoftCoinsInDisableAdsPopup;
        _product = store.GetProduct(isForApples ? Const.NO_ADS_1_DAY_PRODUCT_ID : Const.NO_ADS_PERMANENT_PRODUCT_ID);
        ConcreteView.SetViewInformation(_product);
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent(bool buys)
    {
        if (!buys)
        {
            analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Close);
            // With 30 apples and a price of 50 the other popup opens, and this window isn't closed
            // here, so the player can come back to it. With exactly 50 the purchase goes ahead.
            Close();
        }
        else if (_product.saleType == SaleType.Apples && apples.GetGoldenApplesCount() < _product.price)
        {
            WindowHandler.OpenWindow(WindowType.PopupNotEnoughApples);
        }
        else
        {
            Buy(Token).Forget(Runtime.Log);
        }
    }

    private async Task Buy(CancellationToken token)
    {
        ConcreteView.SetBuyable(false);
        // Published before the token is checked, so a purchase is counted even if the token was
        // cancelled meanwhile. A failed one isn't counted, but closes the window as well.
        if (await store.BuyAsync(_product.id))
            analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Accept, [_product.id]);
        if (!token.IsCancellationRequested)
            Close();
    }
}

[WindowTemplate(WindowType.DisableAdsPopup, WindowAttribute.Modal)]
public sealed class DisableAdsPopupView() : NoAdsView<DisableAdsPopup, IDisableAdsClick>("NOADS_TITLE", "NOADS_NO_THANKS");
