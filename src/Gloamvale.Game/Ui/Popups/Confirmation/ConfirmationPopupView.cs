/*
 * Offers one question with three kinds of accept button and two of decline, of which
 * EnableAcceptForAdsButton shows one pair. Show writes the same terms to the hidden ones too, so
 * the two calls may come in either order. The plain and the red accept raise the same event; the
 * ad button has its own, because the controller must wait for the reward.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Confirmation;

[WindowTemplate(WindowType.ConfirmationPopup, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class ConfirmationPopupView : ViewUi<ConfirmationPopupController, IBtnClick>
{
    private Dialog _dialog = null!;
    private Label _question = null!;
    private Button _accept = null!;
    private Button _destroy = null!;
    private Button _decline = null!;
    private Button _keep = null!;

    public Button AcceptForAdsButton { get; private set; } = null!;

    public void Show(ConfirmationPopupData data)
    {
        _dialog.Title.Term = data.headerKey;
        _question.Term = data.confirmationKey;
        _accept.Caption!.Term = _destroy.Caption!.Term = AcceptForAdsButton.Caption!.Term = data.acceptKey;
        _decline.Caption!.Term = _keep.Caption!.Term = data.declineKey;
        _dialog.CloseButton.Shown = data.closeButtonEnabled;
    }

    public void EnableAcceptForAdsButton(bool enabled, bool destroys = false)
    {
        // Ads win over destroys: (true, true) shows the ad button with _decline, (false, true)
        // shows _destroy with _keep, and (false, false) shows _accept with _decline.
        destroys &= !enabled;
        (AcceptForAdsButton.Shown, _accept.Shown, _decline.Shown) = (enabled, !enabled && !destroys, !destroys);
        (_destroy.Shown, _keep.Shown) = (destroys, destroys);
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("ATTENTION_!");
        _question = _dialog.AddMessage();
        _decline = _dialog.Buttons.AddButton("Decline", "POP_BUT_NO", ButtonKind.Secondary);
        _accept = _dialog.Buttons.AddButton("Accept", "POP_BUT_YES");
        _destroy = _dialog.Buttons.AddButton("Accept", "POP_BUT_YES", ButtonKind.Danger);
        // Follows the red accept, whereas _decline comes before the plain one, so the order of the
        // answers is reversed.
        _keep = _dialog.Buttons.AddButton("Decline", "POP_BUT_NO");
        AcceptForAdsButton = _dialog.Buttons.AddButton("AcceptAds", "POP_BUT_YES", ButtonKind.Positive, Icons.Video);

        // What has to be confirmed is seldom harmless, so a stray Enter must not accept it.
        _accept.IsDefault = false;

        OnClick(_accept, () => this.Event1(BtnType.Accept));
        OnClick(_destroy, () => this.Event1(BtnType.Accept));
        OnClick(AcceptForAdsButton, () => this.Event1(BtnType.AcceptAds));
        OnClick(_decline, () => this.Event1(BtnType.Decline));
        OnClick(_keep, () => this.Event1(BtnType.Decline));
        // Closing counts as declining, so the callback hears false instead of nothing.
        OnClick(_dialog.CloseButton, () => this.Event1(BtnType.Decline));
    }
}
