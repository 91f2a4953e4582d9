/*
 * Builds the mini-games window and keeps track of which card is selected. Build makes five cards
 * in a row, the description under them and the buttons. A click on a card changes the selection
 * here and then tells the controller, while Play and Back go straight to the controller. Build has
 * to run before SelectCard, which writes to the description label and goes through Cards.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.MiniGames;

[WindowTemplate(WindowType.MiniGamesPanel, WindowAttribute.Modal)]
public sealed class MiniGamesPanelView : ViewUi<MiniGamesPanelController, IBtnClick>
{
    private Label _description = null!;

    public IReadOnlyList<MiniGameCard> Cards { get; private set; } = [];

    public MiniGameCard? SelectedCard { get; private set; }

    public void SelectCard(MiniGameCard selected, bool instant = false)
    {
        (SelectedCard, _description.Term) = (selected, selected.DescriptionKey);
        // Cards are compared by reference, so one from outside Cards would leave the whole row
        // unselected.
        foreach (var card in Cards)
            card.SetSelected(card == selected, instant);
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAMES_TITLE", width: 1640);
        var row = dialog.Body.AddRow(44).Padded(new Insets(0, 40));
        // The order matters: the controller opens the window with the first card selected.
        Cards =
        [
            new(row, MiniGameType.Dendroid, "MINIGAMES_DENDROID", "MINIGAMES_DENDROID_TEXT", MiniGameEmblems.Tree),
            new(row, MiniGameType.Robocat, "MINIGAMES_ROBOCAT", "MINIGAMES_ROBOCAT_TEXT", MiniGameEmblems.Cat),
            new(row, MiniGameType.Bugs, "MINIGAMES_BUGS", "MINIGAMES_BUGS_TEXT", MiniGameEmblems.Bug),
            new(row, MiniGameType.Catapult, "MINIGAMES_CATAPULT", "MINIGAMES_CATAPULT_TEXT", MiniGameEmblems.Slingshot),
            new(row, MiniGameType.Lever, "MINIGAMES_LEVER", "MINIGAMES_LEVER_TEXT", MiniGameEmblems.Lever),
        ];
        _description = dialog.Body.AddText().Sized(1300, 110);

        foreach (var card in Cards)
            OnClick(card.Button, () => OnCardClick(card));
        var play = dialog.Buttons.AddButton("PlayMiniGame", "MENU_PLAY", icon: Icons.Play).With(button => button.Keys = [Key.PadStart]);
        OnClick(play, () => this.Event1(ButtonType.Play));
        OnClick(dialog.CloseButton, () => this.Event1(ButtonType.Back));
    }

    private void OnCardClick(MiniGameCard card)
    {
        // Selecting comes first, so whoever handles the event already finds the new SelectedCard.
        SelectCard(card);
        this.Event1(ButtonType.CardSelected);
    }
}
