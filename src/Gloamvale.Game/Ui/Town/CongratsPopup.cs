/*
 * Thanks the player in a modal panel that goes away when its one button is pressed. The view
 * raises its close event from that button, and the controller answers it by closing the window.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

public sealed class CongratsPopupController(CongratsPopupView view, IWindowHandler windows)
    : Controller<CongratsPopupView>(view, windows), CongratsPopupView.ICloseBtnEvent
{
    public void OnEvent() => Close();
}

/// <summary>It stands low on the right, so that what was bought can be seen above it.</summary>
[WindowTemplate(WindowType.CongratsPopup, WindowAttribute.Modal)]
public sealed class CongratsPopupView : ViewUi<CongratsPopupController, CongratsPopupView.ICloseBtnEvent>
{
    private Image _panel = null!;

    public interface ICloseBtnEvent : IEvent<ICloseBtnEvent>;

    public override Task OnPop()
    {
        // A tween left from an earlier opening would go on driving the same scale, so it is
        // stopped before the panel is set back to 0.9 and grows to 1. The tween is unscaled, so it
        // also runs while game time stands still.
        Runtime.Tweens.StopFor(_panel.Object);
        _panel.Object.LocalScale = new Vector3(0.9f);
        _panel.Object.ScaleTo(1, 0.25f).Eased(Ease.OutBack).Unscaled();
        return Task.CompletedTask;
    }

    protected override void Build(Element root)
    {
        root.Filling().CatchesPointer = true;
        _panel = root.AddPanel("Congratulations").At(Anchor.BottomRight, -60, -50)
            .Sized(1100).LaidOut(new Row(36)).Padded(new Insets(56, 36));
        var words = _panel.AddColumn(10).Growing();
        words.AddHeading("CITY_SKIN_CONGRATS_TITLE").Aligned(Anchor.Left);
        words.AddText("CITY_SKIN_CONGRATS_TEXT").Aligned(Anchor.Left).FontSize = 32;
        OnClick(_panel.AddButton("Close", "CITY_SKIN_CONGRATS_OK"), this.Event1);
    }
}
