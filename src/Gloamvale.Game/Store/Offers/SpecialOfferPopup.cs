/*
 * Pauses the game and shows the model's product with its free part, or closes again if the store
 * has no such product. The view's buttons all arrive in OnEvent: taking the free part ends the
 * window at once, while buying keeps it open until the store has answered. Each press is reported
 * to analytics only once it has had its effect, except for a plain close.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Offers;

/// <summary>Sells the special offer, or gives a part of it away once.</summary>
public sealed class SpecialOfferPopup(
    SpecialOfferPopupView view, IWindowHandler windows, TimeManager time, SpecialOfferModel model, IStoreProvider store,
    IPayoutProvider payouts, Settlement settlement, AnalyticProvider analytics)
    : BaseOfferWindowController<SpecialOfferPopupView>(view, windows, time), SpecialOfferPopupView.IBtnClick
{
    private readonly TimeManager _time = time;

    public override void Open(object? openData)
    {
        base.Open(openData);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        _time.PauseGame(this);
        if (store.HasProduct(model.ProductId))
            Show(store.GetProduct(model.ProductId!));
        else
            CloseUnshown(Token).Forget(Runtime.Log);
    }

    public void OnEvent(SpecialOfferPopupView.BtnType button)
    {
        if (button == SpecialOfferPopupView.BtnType.Buy)
            Buy(Token).Forget(Runtime.Log);
        else if (button == SpecialOfferPopupView.BtnType.Free)
            TakeFree();
        else
            Report(ButtonId.Close);

        // Buy closes the window itself, and only after a purchase that went through, so a refused
        // one leaves the offer open.
        if (button != SpecialOfferPopupView.BtnType.Buy)
            Close();
    }

    /// <summary>
    /// A multiplier of 0 or less is shown as 1.
    /// </summary>
    private void Show(ProductConcrete product) => ConcreteView.Show(product, model.FreePart(product), Math.Max(1, model.PaidMultiplier));

    private async Task CloseUnshown(CancellationToken token)
    {
        Runtime.Log.Error($"The special offer \"{model.ProductId}\" is no product.");
        // A frame passes first, so the window is not closed from within its own Open.
        await Runtime.Scheduler.NextFrame(token);
        Close();
    }

    private void TakeFree()
    {
        // Filled by the first callback, then read by the second and by the check below, so this
        // relies on Settle having run them in that order when it returns. An empty list means no
        // claim event.
        IReadOnlyList<ProductPayout> gifts = [];
        settlement.Settle(
            () => gifts = model.TakeFree(store.GetProduct(model.ProductId ?? "")), () => payouts.GivePayout(model.ProductId, gifts));
        if (gifts.Count > 0)
            Report(ButtonId.Claim);
    }

    private async Task Buy(CancellationToken token)
    {
        // This locks the free button too, so neither part can be taken while the store is asked.
        ConcreteView.SetBuyable(false);
        var isBought = await store.BuyAsync(model.ProductId ?? "");
        token.ThrowIfCancellationRequested();
        ConcreteView.SetBuyable(true);
        if (!isBought)
            return;

        analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Buy, [model.ProductId ?? ""]);
        Close();
    }

    private void Report(ButtonId button) => analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);
}
