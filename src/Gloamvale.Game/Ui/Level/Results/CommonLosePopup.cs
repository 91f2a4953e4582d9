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
    private CommonLosePopupData _openData;

    public override void Open(object? openData)
    {
        _openData = openData as CommonLosePopupData? ?? default;
        Answer = _openData.Closed;
        ConcreteView.RetryButton.Shown = _openData.Retry is not null;
        Runtime.Log.Raise(_openData.Opened);
        base.Open(openData);
    }

    public void OnEvent(ButtonId button)
    {
        Report(button);
        if (button == ButtonId.Play)
            Answer = _openData.Retry;
        Close();
    }
}

[WindowTemplate(WindowType.CommonLosePopup, WindowAttribute.Modal)]
public sealed class CommonLosePopupView : ViewUi<CommonLosePopup, ILoseBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public Button RetryButton { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAME_LOST");
        dialog.AddMessage("MINIGAME_LOSE_TEXT");
        OnClick(dialog.Buttons.AddButton("Ok", "MINIGAME_LEAVE", ButtonKind.Secondary), () => this.Event1(ButtonId.Ok));
        OnClick(RetryButton = dialog.Buttons.AddButton("Retry", "MINIGAME_RETRY"), () => this.Event1(ButtonId.Play));
        OnClick(dialog.CloseButton, () => this.Event1(ButtonId.Close));
    }
}
