using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Popups;

/// <summary>The look of the three windows that sell the removal of ads. Their event says whether the player wants to buy.</summary>
/// <param name="declineTerm">Null when only the cross declines.</param>
/// <param name="hasCross">False when the player has to choose.</param>
public abstract class NoAdsView<TController, TClick>(string titleTerm, string? declineTerm, bool hasCross = true)
    : ViewUi<TController, TClick>
    where TController : IWindowController, TClick where TClick : IEvent<TClick, bool>
{
    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private Image _picture = null!;
    private Label _period = null!;
    private Label _oldPrice = null!;
    private Button _buy = null!;

    public void SetBuyable(bool isBuyable) => _buy.Interactable = isBuyable;

    public void SetViewInformation(ProductConcrete product)
    {
        _buy.Caption!.Text = product.GetPriceTag();
        _period.Term = product.HasPayout(PayoutId.PremiumDay) ? "NOADS_1_DAY" : "NOADS_DESCR_INF";
        (_oldPrice.Text, _oldPrice.Shown) = (product.GetOriginalPriceString(), product.discount is > 0 and < 100);
        _sprites.Show(_picture, nameof(PayoutId.DisableAds), Token);
        SetBuyable(true);
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog(titleTerm, width: 1060);
        var row = dialog.Body.AddRow(36);
        _picture = row.AddIcon(Icons.Video, 280);
        var words = row.AddColumn(14).Sized(580);
        _period = words.AddHeading().Aligned(Anchor.Left);
        words.AddText("NOADS_TEXT").Aligned(Anchor.Left);

        if (declineTerm is not null)
            OnClick(dialog.Buttons.AddButton("Decline", declineTerm, ButtonKind.Secondary), () => this.Event1(false));
        _buy = dialog.Buttons.AddButton("Buy", null, ButtonKind.Positive);
        _oldPrice = _buy.AddNote().Colored(SkinColors.Cream).StruckOut();
        OnClick(_buy, () => this.Event1(true));

        // Where nothing else declines, a hasty press would buy.
        (dialog.CloseButton.Shown, dialog.CloseButton.IsDefault) = (hasCross, declineTerm is null);
        OnClick(dialog.CloseButton, () => this.Event1(false));
    }
}
