using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>The letters that a field takes, to be pressed by pad. What is written stands above them, for they cover the field.</summary>
public sealed class TypingBoard : Element
{
    private const float KeySize = 92;
    private const float Spacing = 14;
    private const int MostColumns = 10;

    private static readonly Artwork Backspace = Icons.Sign("M8.4 5.2 21 5V19L8.6 19.2 2.6 12.2ZM11.4 9.6 16.8 14.8M16.6 9.3 11.6 15", width: 2.3f);

    private TextField _field = null!;
    private Label _text = null!;

    public static Element OpenFor(TextField field, string letters, string? titleTerm)
    {
        var board = field.Object.GetInParents<Canvas>()!.Add<TypingBoard>("TypingBoard").Filling();
        board.OrderOverride = int.MaxValue - 1;
        board.Build(field, letters, titleTerm);
        return board;
    }

    protected override void OnDestroy() => _field.Changed -= Show;

    private void Build(TextField field, string letters, string? titleTerm)
    {
        var columns = letters.Length > MostColumns ? MostColumns : MostColumns / 2;
        var width = columns * (KeySize + Spacing) - Spacing;
        var dialog = this.AddDialog(titleTerm, width + 2 * 68);
        dialog.Title.Parent!.Shown = titleTerm is not null;
        dialog.CloseButton.Clicked += field.EndEditing;

        var well = dialog.Body.AddWell("Written").Sized(null, 104).LaidOut(new Row(6));
        _text = well.AddStyled("Text", null, SkinText.Strong, 54, SkinColors.Cream).With(text => (text.Wraps, text.ReadsTags) = (false, false));
        well.AddImage("Caret", SkinArt.Bar, SkinColors.Amber).Sized(8, 58);

        var keys = dialog.Body.Add("Keys").LaidOut(new Grid(new Vector2(KeySize), Spacing, columns));
        foreach (var letter in letters.Chunk(columns).SelectMany(row => IsRightToLeft(row[0]) ? row.Reverse() : row))
        {
            var key = AddKey(keys.AddButton($"Key{letter}", null, ButtonKind.Secondary).Padded(new Insets(0, 0, 0, SkinArt.Lip)), () => field.Insert($"{letter}"));
            (key.MinSize, key.Caption!.Text) = (default, letter == ' ' ? "␣" : $"{letter}");
        }

        AddKey(dialog.Buttons.AddIconButton("Erase", Backspace).Sized(180, 96), field.Erase, Key.PadWest);
        AddKey(dialog.Buttons.AddIconButton("Done", Icons.Check, ButtonKind.Primary).Sized(180, 96), field.Submit, Key.PadNorth);

        _field = field;
        field.Changed += Show;
        Show(field.Value);
        Runtime.Interface.Focused = keys.Object.GetInChildren<Button>();
    }

    private Button AddKey(Button button, Action press, params Key[] keys)
    {
        if (keys.Length > 0)
            button.AddCornerKeyCap(keys);
        button.Keys = keys;
        button.Clicked += () =>
        {
            Runtime.Scenes.Active.Container.TryResolve<IAudioSystem>()?.PlaySound("event:/UI/Button");
            press();
        };
        return button;
    }

    private void Show(string text) => _text.Text = text;

    private static bool IsRightToLeft(char letter) => letter is >= '\u0590' and <= '\u08FF';
}
