/*
 * Builds the exit question, where staying and the close button raise the same event.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Popups.ExitApp;

[WindowTemplate(WindowType.ExitAppPopup, WindowAttribute.Modal)]
public sealed class ExitAppPopupView : ViewUi<ExitAppPopup, IBtnClick>
{
    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("EXIT_TITLE", width: 880);
        dialog.AddMessage("EXIT_TEXT");
        // AndroidBackButtonHandler heeds no key while this window is open, so the pad's east
        // button has to be bound here.
        dialog.CloseButton.Keys = [Key.PadEast];
        OnClick(dialog.Buttons.AddButton("Quit", "EXIT_QUIT", ButtonKind.Danger, Icons.Door), () => this.Event1(BtnType.Exit));
        OnClick(dialog.Buttons.AddButton("Stay", "EXIT_STAY"), () => this.Event1(BtnType.Close));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
