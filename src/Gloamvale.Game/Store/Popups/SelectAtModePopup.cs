/*
 * Lets the player keep the ads or buy their removal, with the game paused from Open to OnClose.
 * The view has no cross, so its two buttons give the answer: declining closes the window, buying
 * goes through the store. The window closes after a successful purchase and stays open after a
 * failed one.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Popups;

public interface ISelectAdModeClick : IEvent<ISelectAdModeClick, bool>;

/// <summary>The choice between ads and their removal. After a failed purchase the player may try again.</summary>
public sealed class SelectAtModePopup(
    SelectAdModePopupView view, IWindowHandler windows, TimeManager time, AnalyticProvider analytics, IStoreProvider store,
    IConfigHolder configs) : Controller<SelectAdModePopupView>(view, windows), ISelectAdModeClick
{
    /// <summary>
    /// Read from the config at each use, not kept from Open: the product shown is the one bought
    /// only while the config stays the same.
    /// </summary>
    private string ProductId => configs.AdsConfig.selectAdModeProductId ?? "";

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        ConcreteView.SetViewInformation(store.GetProduct(ProductId));
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent(bool buys)
    {
        if (buys)
        {
            Buy(Token).Forget(Runtime.Log);
            return;
        }

        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Close);
        Close();
    }

    private async Task Buy(CancellationToken token)
    {
        // Keeps a second press from starting another purchase while this one runs.
        ConcreteView.SetBuyable(false);
        var isBought = await store.BuyAsync(ProductId);
        // Ends here if the token was cancelled during the purchase, before the view is touched
        // again.
        token.ThrowIfCancellationRequested();
        ConcreteView.SetBuyable(true);
        if (!isBought)
            return;

        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Accept, [ProductId]);
        Close();
    }
}

[WindowTemplate(WindowType.SelectAdModePopup, WindowAttribute.Modal)]
public sealed class SelectAdModePopupView()
    : NoAdsView<SelectAtModePopup, ISelectAdModeClick>("AD_MODE_TITLE", "AD_MODE_WITH_ADS", hasCross: false);
