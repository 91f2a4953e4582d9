using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.CodeLock;

[WindowTemplate(WindowType.PopupCodeLock, WindowAttribute.Modal)]
public sealed class PopupCodeLockView : ViewUi<PopupCodeLock, ICodeLockBtnClick, IBtnNumberClick>
{
    private static readonly Vector2 KeySize = new(150, 104);

    private Label _display = null!;

    public void SetupDisplay(string text, Color color) => (_display.Text, _display.Color) = (text, color);

    public void SetDisplayText(string text) => _display.Text = text;

    public static Key KeyOf(int digit) => digit == 0 ? Key.Digit0 : Key.Digit1 + (digit - 1);

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("CODE_LOCK_TITLE", width: 620);
        var screen = dialog.Body.AddWell("Screen").Sized(null, 130);
        screen.Layout = null;
        _display = screen.AddStyled("Display", null, SkinText.Strong with { LetterSpacing = 0.2f }, 76, SkinColors.Cream).At(Anchor.Center);

        var keys = dialog.Body.Add<Element>("Keys");
        keys.Layout = new Grid(KeySize, Spacing: 22, Columns: 3);
        for (var digit = 1; digit <= 9; digit++)
            AddDigit(keys, digit);
        var clear = keys.AddIconButton("Clear", Icons.Left);
        AddDigit(keys, 0);
        var accept = keys.AddIconButton("Accept", Icons.Check, ButtonKind.Primary).With(key => key.IsDefault = false);

        (clear.Keys, accept.Keys) = ([Key.Backspace, Key.Delete], [Key.Return, Key.KeypadEnter]);
        clear.Clicked += () => this.Event1(CodeLockBtnType.Clear);
        accept.Clicked += () => this.Event1(CodeLockBtnType.Accept);
        OnClick(dialog.CloseButton, () => this.Event1(CodeLockBtnType.Close));
    }

    private void AddDigit(Element keys, int digit)
    {
        var key = keys.AddButton($"Digit{digit}", $"{digit}", ButtonKind.Secondary);
        key.Keys = [KeyOf(digit), digit == 0 ? Key.Keypad0 : Key.Keypad1 + (digit - 1)];
        key.Clicked += () => this.Event2(digit);
    }
}
