using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>The look of one offer, with its price. The popup fills it.</summary>
public abstract class OfferView : ElementView
{
    private Button _buy = null!;

    /// <summary>Both events lose their subscribers when the view goes back.</summary>
    public event Action? BuyEvent;

    public event Action? CloseEvent;

    [Inject] protected IAudioSystem Audio { get; private set; } = null!;

    protected Dialog Frame { get; private set; } = null!;

    protected virtual string? OpenSound => null;

    public abstract Task ShowRewards(string productId, IReadOnlyList<ProductPayout> payouts);

    public void SetPrice(string price) => _buy.Caption!.Text = price;

    public void SetBuyable(bool isBuyable) => _buy.Interactable = isBuyable;

    /// <summary>The frame comes up by itself.</summary>
    public virtual void ShowOpenAnim()
    {
        if (OpenSound is { } sound)
            Audio.PlaySound(sound);
    }

    public override void Clear()
    {
        (BuyEvent, CloseEvent) = (null, null);
        base.Clear();
    }

    protected override void Build(Element root)
    {
        Frame = root.Filling().AddDialog(width: 1180);
        _buy = Frame.Buttons.AddButton("Buy", null, ButtonKind.Positive).Sized(400, 104);
        _buy.Clicked += () => BuyEvent?.Invoke();

        // A hasty press must not buy.
        Frame.CloseButton.IsDefault = true;
        Frame.CloseButton.Clicked += () => CloseEvent?.Invoke();
    }
}
