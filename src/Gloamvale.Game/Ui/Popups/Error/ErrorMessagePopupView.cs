/*
 * Builds the error dialog, whose only button raises the event that closes it.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.Error;

[WindowTemplate(WindowType.ErrorPopup, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class ErrorMessagePopupView : ViewUi<ErrorMessagePopup, IGotItBtnClick>
{
    private Dialog _dialog = null!;
    private Label _message = null!;

    /// <summary>Above covers and loading screens, which may be what has failed.</summary>
    public override WindowCanvasConfig CanvasConfig => new() { OrderRange = 10_000 };

    /// <summary>
    /// Takes finished words, not a term as the other popups do, so a caller has to look up the
    /// translation first.
    /// </summary>
    public void SetText(string text) => _message.Text = text;

    public void ScaleFadeIn() => this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("POP_TITLE_ERROR");
        // The button and the back key remain, and both lead to the callback.
        _dialog.CloseButton.Hidden();
        _dialog.Body.AddIcon(Icons.Warning, 96, SkinColors.Amber);
        _message = _dialog.AddMessage();
        OnClick(_dialog.Buttons.AddButton("GotIt", "POP_BUT_GOT_IT"), this.Event1);
    }
}
