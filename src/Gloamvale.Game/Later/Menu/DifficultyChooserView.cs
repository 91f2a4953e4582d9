/*
 * Draws the difficulty window: a dialog with one card per mode and the buttons to start or
 * continue. Build creates everything once and records each card's two marks in _cards; Show then
 * only switches marks and buttons on or off. Clicks change nothing here. They are raised as events
 * for the controller, which calls Show again with the new choice.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Skin.SkinColors;

namespace Gloamvale.Game.Ui.Menu;

[WindowTemplate(WindowType.Difficulty, WindowAttribute.Modal)]
public sealed class DifficultyChooserView : ViewUi<DifficultyChooser, IModeClick, IChooserBtnClick>
{
    private const string Head =
        "M12 2.2C18 2.2 21.4 6.4 21.4 12.2C21.4 18 17.6 21.8 12 21.8C6.4 21.8 2.6 18 2.6 12.2C2.6 6.4 6 2.2 12 2.2Z";
    private const string Moustache = "M12 14.2Q8.6 12.4 6.2 16.6Q9.6 17 12 15.6Q14.4 17 17.8 16.6Q15.4 12.4 12 14.2Z";

    private static readonly Artwork ChosenFrame = new DrawnArtwork(new Vector2(300, 400), (canvas, size) =>
    {
        using var frame = Sketch.Crooked(new Rect(default, size), 20, 3, seed: 4);
        canvas.Fill(frame, Amber with { A = 0.22f }, Amber with { A = 0.04f });
        canvas.Outline(frame, Amber, 8);
    })
    { Bleed = 8 };

    /// <summary>
    /// Build makes a card for every value of DifficultyMode and looks its face up here, so a new
    /// mode needs an entry or the lookup throws.
    /// </summary>
    private static readonly Dictionary<DifficultyMode, Artwork> Faces = new()
    {
        [DifficultyMode.Ghost] = Face(
            "M12 2C17.6 2 20 6 20 11V21.6L17.2 19.4 14.7 21.8 12 19.4 9.3 21.8 6.8 19.4 4 21.6V11C4 6 6.4 2 12 2Z", Color.Hex(0xDCE6FF),
            "M9 9V10.6M15 9V10.6M11 14Q12 15.2 13 14", ""),
        [DifficultyMode.Normal] = Face(Head, Color.Hex(0xF2C28A), "M8.4 10.2V11M15.6 10.2V11M6.6 7.8H10M14 7.2Q15.8 5.4 17.6 7", Moustache),
        [DifficultyMode.Hard] = Face(
            Head, Color.Hex(0xF29050), "M8.6 10.6V11M15.4 10.6V11M6.2 7.4 10.4 9M17.8 7.4 13.6 9M10.4 18.8H13.6", Moustache),
        [DifficultyMode.Insane] = Face(
            Head, Color.Hex(0xE8485B),
            "M6.6 9.8 9.8 11.2M17.4 9.8 14.2 11.2M5.8 6.2 10.8 9M18.2 6.2 13.2 9M8.8 19.2 10.4 18 12 19.2 13.6 18 15.2 19.2", Moustache),
    };

    /// <summary>
    /// Filled by AddCard, so Show has marks to switch only after Build.
    /// </summary>
    private readonly List<(DifficultyMode Mode, Element ChosenMark, Element SavedMark)> _cards = [];
    private Dialog _dialog = null!;
    private Button _newGame = null!;
    private Button _startOver = null!;
    private Button _continue = null!;

    public void ScaleFadeIn() => this.ScaleFadeIn(_dialog.Tint, _dialog.Panel);

    /// <summary>
    /// A null saved mode equals no card, so no saved mark appears and only the new game button is
    /// offered.
    /// </summary>
    public void Show(DifficultyMode chosen, DifficultyMode? saved)
    {
        foreach (var (mode, chosenMark, savedMark) in _cards)
            (chosenMark.Shown, savedMark.Shown) = (mode == chosen, mode == saved);
        // With Hard saved, choosing Hard shows Continue as the primary button and a secondary one
        // to start over. Choosing Normal shows only the primary new game button, while the saved
        // mark stays on Hard's card.
        _continue.Shown = _startOver.Shown = chosen == saved;
        _newGame.Shown = chosen != saved;
    }

    protected override void Build(Element root)
    {
        _dialog = root.AddDialog("DIFFICULTY_TITLE", width: 1560);
        var cards = _dialog.Body.Add("Modes").LaidOut(new Row(28, Stretches: true));
        foreach (var mode in Enum.GetValues<DifficultyMode>())
            AddCard(cards, mode);

        _newGame = AddButton(ChooserButton.NewGame, "DIFFICULTY_NEW_GAME", ButtonKind.Primary);
        // Raises the same event as _newGame and has the same text; only its kind differs, so that
        // Continue stands out beside it. Show never has both visible.
        _startOver = AddButton(ChooserButton.NewGame, "DIFFICULTY_NEW_GAME", ButtonKind.Secondary);
        _continue = AddButton(ChooserButton.Continue, "DIFFICULTY_CONTINUE", ButtonKind.Primary);
        OnClick(_dialog.CloseButton, () => this.Event2(ChooserButton.Back));
    }

    /// <summary>
    /// Takes SVG path data for three layers, painted in this order: the head, filled in shades of
    /// the skin colour and outlined, then lines that are only stroked, then solid shapes filled
    /// with ink. Later layers cover earlier ones.
    /// </summary>
    private static DrawnArtwork Face(string head, Color skin, string lines, string solids) => new(new Vector2(48), (canvas, size) =>
    {
        using var shape = SkiaSharp.SKPath.ParseSvgPathData(head);
        using var strokes = SkiaSharp.SKPath.ParseSvgPathData(lines);
        using var hair = SkiaSharp.SKPath.ParseSvgPathData(solids);
        // The paths are written on a grid 24 units wide, so at the nominal size of 48 everything
        // is doubled, stroke widths included: 1.2 becomes 2.4.
        canvas.Scale(size.X / 24);
        canvas.Fill(shape, skin.Lighter(0.4f), skin, skin.Darker(0.2f));
        canvas.Outline(shape, Ink, 0.9f);
        canvas.Outline(strokes, Ink, 1.2f);
        canvas.Fill(hair, Ink);
    });

    /// <summary>
    /// The enum name becomes part of the text keys, such as DIFFICULTY_Hard and
    /// DIFFICULTY_Hard_TEXT, so renaming a mode means renaming its terms. The whole card is the
    /// button that chooses the mode.
    /// </summary>
    private void AddCard(Element row, DifficultyMode mode)
    {
        var card = row.AddCardButton($"{mode}").Growing();
        card.LaidOut(new Column(12) { Alignment = Anchor.Top }).Padded(new Insets(22, 30, 22, 40));
        var chosenMark = card.AddImage("Chosen", ChosenFrame).Filling();
        card.AddIcon(Faces[mode], 150);
        card.AddHeading($"DIFFICULTY_{mode}").FontSize = 48;
        card.AddNote($"DIFFICULTY_{mode}_TEXT").Colored(Cream);

        var savedMark = card.AddImage("Saved", SkinArt.GreenButton).At(Anchor.Bottom, 0, 26);
        savedMark.LaidOut(new Row()).Padded(new Insets(24, 6, 24, 14));
        savedMark.AddStyled("Caption", "DIFFICULTY_SAVED", SkinText.Strong, 28, Cream);
        _cards.Add((mode, chosenMark, savedMark));
        OnClick(card, () => this.Event1(mode));
    }

    /// <summary>
    /// Needs _dialog, so Build must have created the dialog first. The button's enum value serves
    /// both as the element's name and as the event's argument.
    /// </summary>
    private Button AddButton(ChooserButton button, string term, ButtonKind kind)
    {
        var added = _dialog.Buttons.AddButton($"{button}", term, kind).Sized(400, 104);
        OnClick(added, () => this.Event2(button));
        return added;
    }
}
