using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Starting;

public sealed record StartNewGamePopupData(Action OnComplete);

/// <summary>Asks before a saved story is thrown away. Opened without data, a yes leads on to the older catalogue of houses, and to a new story from there.</summary>
public sealed class StartNewGamePopup(StartNewGamePopupView view, IWindowHandler windows, StoryStart story)
    : Controller<StartNewGamePopupView>(view, windows), StartNewGamePopupView.IBtnClick
{
    private Action? _onComplete;

    public override void Open(object? openData) =>
        _onComplete = (openData as StartNewGamePopupData)?.OnComplete ?? (() => WindowHandler.OpenWindow(
            WindowType.HouseSkinPages, new HouseSkinCatalogOpenData(() => story.NewGame(story.OpeningMode))));

    public void OnEvent(StartNewGamePopupView.BtnType button) =>
        CloseAfter(button == StartNewGamePopupView.BtnType.Yes ? _onComplete : null);
}

[WindowTemplate(WindowType.StartNewGame, WindowAttribute.Modal)]
public sealed class StartNewGamePopupView : ViewUi<StartNewGamePopup, StartNewGamePopupView.IBtnClick>
{
    public enum BtnType
    {
        Close = 0,
        Yes = 1,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("NEW_GAME_TITLE");
        dialog.AddMessage("NEW_GAME_TEXT");
        OnClick(dialog.Buttons.AddButton("Yes", "NEW_GAME_YES", ButtonKind.Danger), () => this.Event1(BtnType.Yes));
        OnClick(dialog.Buttons.AddButton("No", "NEW_GAME_NO"), () => this.Event1(BtnType.Close));
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));
    }
}
