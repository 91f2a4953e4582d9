/*
 * Builds the dialog that explains a missing connection, with its message left open until the
 * controller sets the term.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Info;

[WindowTemplate(WindowType.NoInternetInfo, WindowAttribute.Modal)]
public sealed class NoInternetInfoView : ViewUi<NoInternetInfo, ICloseBtnClick>
{
    private Label _description = null!;

    public void SetDescription(string term) => _description.Term = term;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("POP_TITLE_NO_INTERNET");
        dialog.Body.AddIcon(Icons.Offline, 96, SkinColors.Amber);
        _description = dialog.AddMessage();
        // Both this button and the dialog's close button raise the same event, so the controller
        // can't tell them apart.
        OnClick(dialog.Buttons.AddButton("Ok", "POP_BUT_OK"), this.Event1);
        OnClick(dialog.CloseButton, this.Event1);
    }
}
