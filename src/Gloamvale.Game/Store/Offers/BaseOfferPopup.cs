/*
 * Runs the popup of a single offer, from placing its look to the purchase. Open starts ShowOffer,
 * which takes a view from the pool, fills in price and rewards and then hooks up the buttons.
 * BuyOffer closes the window on success and otherwise lets the player try again. These steps share
 * the product id and the current view with the internet listener, which may run before there is a
 * view. OnClose ends that subscription and gives the view up.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Offers.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Offers;

/// <summary>Shows one offer in the look that its record names, and sells it. Without that it closes at once.</summary>
public sealed class BaseOfferPopupController(
    BaseOfferPopupView view, IWindowHandler windows, TimeManager time, IInternetStatus internet, OffersDataHolder offers,
    IStoreProvider store, ViewPool pool, IAudioSystem audio) : BaseOfferWindowController<BaseOfferPopupView>(view, windows, time)
{
    private const string TakeSound = "event:/UI/InventoryUI/TakeBelt";

    private OfferView? _currentOfferView;
    private string _productId = "";

    public override void Open(object? openData)
    {
        base.Open(openData);
        _productId = (openData as OfferWindowOpenData)?.ProductId ?? "";
        internet.OnInternetStatusChange += SetPrice;
        ShowOffer(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        internet.OnInternetStatusChange -= SetPrice;
        _currentOfferView?.Push();
        _currentOfferView = null;
        base.OnClose();
    }

    private async Task ShowOffer(CancellationToken token)
    {
        try
        {
            var payouts = store.GetProduct(_productId).Payouts;
            var look = await pool.Place<OfferView>(offers.GetOfferData(_productId)?.popupPrefabName, ConcreteView.OfferRoot, token);
            // Kept before the next await, so that OnClose can push the view even while the rewards
            // are still being shown.
            _currentOfferView = look;
            look.SetBuyable(true);
            // A status change that came before the view was there had nothing to write to, so the
            // price is set once here.
            SetPrice(internet.HasInternet);
            await look.ShowRewards(_productId, payouts);
            look.ShowOpenAnim();
            look.BuyEvent += () => BuyOffer(token).Forget(Runtime.Log);
            look.CloseEvent += CloseOffer;
        }
        catch (Exception error) when (error is InvalidDataException or KeyNotFoundException)
        {
            Runtime.Log.Error($"The offer \"{_productId}\" can't be shown. {error.Message}");
            // ShowOffer runs inside Open until its first real wait, so without this frame an early
            // error could close the window while it is still opening.
            await Runtime.Scheduler.NextFrame(token);
            Close();
        }
    }

    private async Task BuyOffer(CancellationToken token)
    {
        audio.PlaySound(UiSounds.Button);
        _currentOfferView!.SetBuyable(false);
        var isBought = await store.BuyAsync(_productId);
        // If the token was cancelled during the purchase, the view may be gone, so this leaves
        // before anything below touches it.
        token.ThrowIfCancellationRequested();
        if (isBought)
        {
            audio.PlaySound(TakeSound);
            Close();
        }
        else
        {
            _currentOfferView.SetBuyable(true);
        }
    }

    private void CloseOffer()
    {
        audio.PlaySound(UiSounds.Button);
        Close();
    }

    /// <summary>What is sold for money has no price until the platform has named one. The button then only says "Buy".</summary>
    private void SetPrice(bool isOnline)
    {
        // Offline, the store is not asked. An empty tag and "0" both turn into the BUY_KEY text,
        // and any other tag is shown as it is.
        var price = isOnline ? store.GetProduct(_productId).GetPriceTag() : "";
        _currentOfferView?.SetPrice(price is "" or "0" ? Runtime.Texts.Get("BUY_KEY") : price);
    }
}

[WindowTemplate(WindowType.BaseOfferPopup, WindowAttribute.Modal)]
public sealed class BaseOfferPopupView : ViewUi<BaseOfferPopupController>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public Element OfferRoot { get; private set; } = null!;

    protected override void Build(Element root) => OfferRoot = root.Add("Offer").Filling();
}
