/*
 * Two modal popups share a base that takes a callback in Open and raises it in OnClose. A button
 * publishes its view's click event, the popup's controller answers with Close, and the callback
 * follows from the closing. Whoever opens a popup therefore passes an Action as its data and hears
 * of the end through that alone.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Catapult.Ui;

public enum BtnType
{
    Claim = 0,
    Ad = 1,
}

/// <summary>
/// Says which button was pressed, whereas ICloseClick carries nothing because both ways out of the
/// lose popup mean the same.
/// </summary>
public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public interface ICloseClick : IEvent<ICloseClick>;

/// <summary>A result that pays nothing; the duel ends with the common popups. Its open data is called when it closes.</summary>
public abstract class CatapultPopup<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    private Action? _closeCallback;

    /// <summary>
    /// Data that is missing or isn't an Action leaves null here instead of throwing.
    /// </summary>
    public override void Open(object? openData) => _closeCallback = openData as Action;

    /// <summary>
    /// Raised here and not in the button handlers, so that a closing which no button caused also
    /// reports the end.
    /// </summary>
    public override void OnClose() => Runtime.Log.Raise(_closeCallback);
}

public sealed class MiniGameCatapultWinPopup(MiniGameCatapultWinPopupView view, IWindowHandler windows)
    : CatapultPopup<MiniGameCatapultWinPopupView>(view, windows), IBtnClick
{
    public void OnEvent(BtnType button) => Close();
}

public sealed class MiniGameCatapultLosePopup(MiniGameCatapultLosePopupView view, IWindowHandler windows)
    : CatapultPopup<MiniGameCatapultLosePopupView>(view, windows), ICloseClick
{
    public void OnEvent() => Close();
}

[WindowTemplate(WindowType.MiniGameCatapultWinPopup, WindowAttribute.Modal)]
public sealed class MiniGameCatapultWinPopupView : ViewUi<MiniGameCatapultWinPopup, IBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAME_WON");
        dialog.AddMessage("CATAPULT_WON");
        // The dialog brings its own close button; hiding it leaves the two buttons below as the
        // choices.
        dialog.CloseButton.Shown = false;
        OnClick(dialog.Buttons.AddButton("Ad", "MINIGAME_DOUBLE", ButtonKind.Secondary, Icons.Video), () => this.Event1(BtnType.Ad));
        OnClick(dialog.Buttons.AddButton("Claim", "MINIGAME_CLAIM"), () => this.Event1(BtnType.Claim));
    }
}

[WindowTemplate(WindowType.MiniGameCatapultLosePopup, WindowAttribute.Modal)]
public sealed class MiniGameCatapultLosePopupView : ViewUi<MiniGameCatapultLosePopup, ICloseClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAME_LOST");
        dialog.AddMessage("CATAPULT_LOST");
        OnClick(dialog.Buttons.AddButton("Ok", "MINIGAME_LEAVE"), () => this.Event1());
        // Publishes the same event as the Ok button, so both take the same path to Close.
        OnClick(dialog.CloseButton, () => this.Event1());
    }
}
