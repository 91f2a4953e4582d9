/*
 * Lays out a notice with one accept button, whose click the controller answers by closing; Show
 * replaces the terms set in Build with the caller's.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Alert;

[WindowTemplate(WindowType.AlertPopup, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class AlertPopupView : ViewUi<AlertPopupController, IBtnClick>
{
    private Dialog _dialog = null!;
    private Label _alert = null!;
    private Button _accept = null!;

    public void Show(AlertPopupData data) =>
        (_dialog.Title.Term, _alert.Term, _accept.Caption!.Term) = (data.headerKey, data.alertKey, data.acceptKey);

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("ATTENTION_!");
        // Acknowledging is left to the accept button and the back key, which both run the
        // callback.
        _dialog.CloseButton.Hidden();
        _alert = _dialog.AddMessage();
        _accept = _dialog.Buttons.AddButton("Accept", "POP_BUT_OK");
        OnClick(_accept, this.Event1);
    }
}
