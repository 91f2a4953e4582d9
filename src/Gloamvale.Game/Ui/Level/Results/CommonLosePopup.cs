/*
 * Tells the player that a minigame is lost and passes the opener's two callbacks on. Open raises
 * Opened and keeps Closed as the Answer of the base class, which is also where the rest of the
 * opening is done. The view's two buttons both lead to OnEvent, which reports the press and closes
 * the popup.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Results;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Results;

public interface ILoseBtnClick : IEvent<ILoseBtnClick, ButtonId>;

public sealed class CommonLosePopup(CommonLosePopupView view, IWindowHandler windows)
    : ResultPopup<CommonLosePopupView>(view, windows), ILoseBtnClick
{
    public override void Open(object? openData)
    {
        // Without fitting data both callbacks are null, and the popup is still shown.
        var data = openData as CommonLosePopupData? ?? default;
        Answer = data.Closed;
        Runtime.Log.Raise(data.Opened);
        base.Open(openData);
    }

    public void OnEvent(ButtonId button)
    {
        // The two buttons differ only in the id reported here.
        Report(button);
        Close();
    }
}

[WindowTemplate(WindowType.CommonLosePopup, WindowAttribute.Modal)]
public sealed class CommonLosePopupView : ViewUi<CommonLosePopup, ILoseBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAME_LOST");
        dialog.AddMessage("MINIGAME_LOSE_TEXT");
        OnClick(dialog.Buttons.AddButton("Ok", "MINIGAME_LEAVE"), () => this.Event1(ButtonId.Ok));
        OnClick(dialog.CloseButton, () => this.Event1(ButtonId.Close));
    }
}
