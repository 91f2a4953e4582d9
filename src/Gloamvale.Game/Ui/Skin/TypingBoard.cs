/*
 * Lays a dialog of letter keys over the canvas that a text field lies in, so that the field can be
 * filled by pad. OpenFor makes the board, gives it the field, builds the keys and listens to the
 * field. The board holds no text of its own: its buttons call the field's Insert, Erase, Submit
 * and EndEditing, and the field's Changed event brings the new value back to the label through
 * Show. OnDestroy ends that subscription.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The letters that a field takes, to be pressed by pad. What is written stands above them, for they cover the field.</summary>
public sealed class TypingBoard : Element
{
    private const float KeySize = 92;
    private const float Spacing = 14;
    private const int MostInARow = 10;

    private static readonly Artwork Backspace =
        Icons.Sign("M8.4 5.2 21 5V19L8.6 19.2 2.6 12.2ZM11.4 9.6 16.8 14.8M16.6 9.3 11.6 15", width: 2.3f);

    private TextField _field = null!;
    private Label _text = null!;

    public static Element OpenFor(TextField field, string letters, string? titleTerm)
    {
        var board = field.Object.GetInParents<Canvas>()!.Add<TypingBoard>("TypingBoard").Filling();
        (board._field, board.OrderOverride) = (field, int.MaxValue - 1);
        board.Build(letters, titleTerm);
        field.Changed += board.Show;
        // Changed tells of later edits alone, so what the field holds already is shown by hand.
        board.Show(field.Value);
        return board;
    }

    protected override void OnDestroy() => _field.Changed -= Show;

    private void Build(string letters, string? titleTerm)
    {
        // Up to ten letters stand in rows of five, more in rows of ten. 26 letters give rows of
        // 10, 10 and 6 and a width of 10 * (92 + 14) + 122 = 1182.
        var inARow = letters.Length > MostInARow ? MostInARow : MostInARow / 2;
        var dialog = this.AddDialog(titleTerm, width: inARow * (KeySize + Spacing) + 122);
        dialog.Title.Parent!.Shown = titleTerm is not null;
        dialog.CloseButton.Clicked += _field.EndEditing;

        var well = dialog.Body.AddWell("Written").Sized(null, 104).LaidOut(new Row(6));
        _text = well.AddStyled("Text", null, SkinText.Strong, 54, SkinColors.Cream)
            .With(text => (text.Wraps, text.ReadsTags) = (false, false));
        well.AddImage("Caret", SkinArt.Bar, SkinColors.Amber).Sized(8, 58);

        var rows = dialog.Body.AddColumn(Spacing);
        foreach (var row in letters.Chunk(inARow))
        {
            var keys = rows.Add("Keys").LaidOut(new Row(Spacing) { Alignment = Anchor.Left });
            foreach (var letter in row)
                AddLetter(keys, letter).IsDefault = letter == letters[0];
        }

        Wire(dialog.Buttons.AddIconButton("Erase", Backspace).Sized(180, 96), _field.Erase, Key.PadWest);
        Wire(dialog.Buttons.AddIconButton("Done", Icons.Check, ButtonKind.Primary).Sized(180, 96), _field.Submit, Key.PadNorth);
        // The focus starts on the key of the first letter. There must be at least one letter, or
        // First finds no key and throws.
        Runtime.Interface.Focused = rows.Object.GetAllInChildren<Button>().First(key => key.IsDefault);
    }

    private Button AddLetter(Element row, char letter)
    {
        var key = row.AddButton($"Key{letter}", null, ButtonKind.Secondary)
            .Sized(KeySize, KeySize).Padded(new Insets(0, 0, 0, SkinArt.Lip));
        key.MinSize = default;
        key.Caption!.Text = $"{letter}";
        Wire(key, () => _field.Insert($"{letter}"));
        return key;
    }

    /// <summary>
    /// Letter keys come without pad keys and so get no key cap; Erase and Done bring one each.
    /// </summary>
    private void Wire(Button button, Action press, params Key[] keys)
    {
        if (keys.Length > 0)
            button.AddCornerKeyCap(keys);
        button.Keys = keys;
        button.Clicked += () =>
        {
            // Without an audio system the key still works, in silence.
            Runtime.Scenes.Active.Container.TryResolve<IAudioSystem>()?.PlaySound("event:/UI/Button");
            press();
        };
    }

    private void Show(string text) => _text.Text = text;
}
