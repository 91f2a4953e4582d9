/*
 * Confirms a new game and runs a continuation only when the player says yes. The controller picks
 * the wording by whether a story is saved and stores what a yes will do; the view builds the
 * dialog and turns its clicks into Yes or Close events. Open has to come before a click, since it
 * sets both the texts and the continuation.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Starting;

public sealed record StartNewGamePopupData(Action OnComplete);

/// <summary>
/// Asks before a new game, which throws a saved story away. Opened without data, a yes leads on to the older catalogue of houses, and to a
/// new story from there.
/// </summary>
public sealed class StartNewGamePopup(StartNewGamePopupView view, IWindowHandler windows, StoryStart story)
    : Controller<StartNewGamePopupView>(view, windows), StartNewGamePopupView.IBtnClick
{
    /// <summary>
    /// What a yes runs. Each Open replaces it, so an earlier caller's action isn't kept.
    /// </summary>
    private Action? _onComplete;

    public override void Open(object? openData)
    {
        ConcreteView.Ask(losesStory: story.HasSavedStory);
        // Missing data, data of another type and a null OnComplete all end in the fallback.
        // OpeningMode is read when the catalogue calls back, not when this popup opens.
        _onComplete = (openData as StartNewGamePopupData)?.OnComplete ?? (() => WindowHandler.OpenWindow(
            WindowType.HouseSkinPages, new HouseSkinCatalogOpenData(() => story.NewGame(story.OpeningMode))));
    }

    public void OnEvent(StartNewGamePopupView.BtnType button) =>
        CloseAfter(button == StartNewGamePopupView.BtnType.Yes ? _onComplete : null);
}

[WindowTemplate(WindowType.StartNewGame, WindowAttribute.Modal)]
public sealed class StartNewGamePopupView : ViewUi<StartNewGamePopup, StartNewGamePopupView.IBtnClick>
{
    private Label _title = null!;
    private Label _question = null!;
    private Label _yes = null!;
    private Label _no = null!;

    public enum BtnType
    {
        Close = 0,
        Yes = 1,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    /// <summary>
    /// A saved mode of Ghost doesn't count as a story, so it gets the second set of terms.
    /// </summary>
    public void Ask(bool losesStory) => (_title.Term, _question.Term, _yes.Term, _no.Term) = losesStory
        ? ("NEW_GAME_TITLE", "NEW_GAME_TEXT", "NEW_GAME_YES", "NEW_GAME_NO")
        : ("DIFFICULTY_NEW_GAME", "NEW_GAME_NOW", "POP_BUT_YES", "POP_BUT_NO");

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog();
        (_title, _question) = (dialog.Title, dialog.AddMessage());
        var (yes, no) = (dialog.Buttons.AddButton("Yes", null, ButtonKind.Danger), dialog.Buttons.AddButton("No", null));
        (_yes, _no) = (yes.Caption!, no.Caption!);
        OnClick(yes, () => this.Event1(BtnType.Yes));
        // Each of these ways out declines, which leaves the Yes button alone to start a game.
        foreach (var decline in (Button[])[no, dialog.CloseButton, dialog.AddOutside()])
            OnClick(decline, () => this.Event1(BtnType.Close));
    }
}
