using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>Where the six digits of a private battle are typed.</summary>
public sealed class PvPCodeField
{
    private const int Length = 6;

    private readonly Element _header;
    private readonly TextField _field;
    private bool _isAwaited;

    public PvPCodeField(Element page)
    {
        Row = page.AddRow(20);
        Row.MinSize = new Vector2(0, 96);
        var code = Row.Add("Code").LaidOut(new Row(16) { Alignment = Anchor.Left }).Growing();
        _header = code.AddText("PvP/PASSWORD").Aligned(Anchor.Left);
        _field = code.AddTextField("BattleCode", width: 210, titleTerm: "PvP/PASSWORD");
        (_field.MaxLength, _field.Accepts) = (Length, char.IsAsciiDigit);
        _field.Changed += text => Changed?.Invoke(text);
        _field.Submitted += _ => Submitted?.Invoke();
    }

    public event Action<string>? Changed;

    public event Action? Submitted;

    /// <summary>The window's buttons stand beside the field.</summary>
    public Element Row { get; }

    public string Text => _field.Value;

    /// <summary>Empties the field. Only a private battle has a code.</summary>
    public void Ask(bool hasCode)
    {
        _field.SetSilently("");
        _header.Shown = _field.Shown = hasCode;
        AwaitTyping();
    }

    /// <summary>The next thing that the player types is the code, in place of a wrong one.</summary>
    public void AwaitTyping() => _isAwaited = true;

    public void Update()
    {
        // A click beside it, as on a button that still waits for the code, leaves the cursor where it was.
        var ui = Row.Runtime.Interface;
        if (_field.IsInteractable && _field.Object.IsActiveInHierarchy && !_field.IsEditing && ui.Focused is null
            && Row.Runtime.Input.WasPressed(Key.MouseLeft) && ui.ElementAt(ui.PointerPosition)?.Object.IsWithin(Row.Object) == true)
            _field.BeginEditing();
        if (!_isAwaited)
            return;

        _isAwaited = false;
        if (_field.Shown)
            _field.BeginEditing();
        _field.SelectAll();
    }
}
