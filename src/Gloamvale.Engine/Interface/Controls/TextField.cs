/*
 * Editing lasts from BeginEditing to EndEditing; meanwhile Edit takes each frame's keys, or a
 * board calls Insert, Erase and Submit. Both ways change the text through Replace, which sets
 * Value and then the caret. ShowValue passes the text to the labels, and ArrangeChildren turns the
 * caret index into positions. The text is selected as a whole or not at all, and moving the caret
 * drops the selection. Ending keeps what was typed.
 */
using System.Globalization;
using Gloamvale.Engine.Interface.Pointing;

namespace Gloamvale.Engine.Interface.Controls;

/// <summary>
/// One line of text that the player edits. A click or Enter begins; Enter, Escape or a click elsewhere ends. Begun with a pad, it opens a
/// board with letters.
/// </summary>
public sealed class TextField() : ValueControl<string>(""), IDismissable
{
    private const float CaretWidth = 3;

    /// <summary>What a board offers. It leaves out what the field doesn't accept.</summary>
    private const string LettersOfCodes = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    private Image _selection = null!;
    private Image _caret = null!;
    /// <summary>
    /// Counts chars, not visible characters. ShowValue and MoveCaret hold it to the length of
    /// Value, beyond which the slices in Replace and Before would throw.
    /// </summary>
    private int _caretIndex;
    private bool _isSelected;
    private double _caretMovedAt;
    private Element? _board;

    /// <summary>The player pressed Enter.</summary>
    public event Action<string>? Submitted;

    public int MaxLength { get; set; } = 256;

    /// <summary>Which characters may be typed or pasted; null for all.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>
    /// Builds the board for some letters. Its keys call <see cref="Insert"/>, <see cref="Erase"/> and <see cref="Submit"/>.
    /// </summary>
    public Func<string, Element>? AddBoard { get; set; }

    /// <summary>Shows the value.</summary>
    public Label Label { get; private set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Label Placeholder { get; private set; } = null!;

    public bool IsEditing { get; private set => Change(ref field, value); }

    public void BeginEditing()
    {
        Runtime.Interface.Dismissable = this;
        IsEditing = true;
        MoveCaret(Value.Length);
        if (Runtime.Input.LastDevice == InputDevice.Pad && AddBoard is not null)
        {
            // This way leaves the focus and WantsText alone, and a second call keeps the board
            // that is up.
            _board ??= AddBoard(string.Concat(LettersOfCodes.Where(letter => Accepts?.Invoke(letter) ?? true)));
            return;
        }

        Runtime.Interface.Focus.Set(this);
        Runtime.Input.WantsText = true;
    }

    public void EndEditing()
    {
        if (!IsEditing)
            return;

        IsEditing = Runtime.Input.WantsText = false;
        Runtime.Interface.Forget(this);
        if (_board is null)
            return;

        _board.Object.Destroy();
        _board = null;
        if (IsLive)
            Runtime.Interface.Focused = this;
    }

    public void Submit()
    {
        // Ends first, so that a handler may begin editing anew.
        EndEditing();
        Log.Raise(Submitted, Value);
    }

    /// <summary>Whatever is typed next takes the place of the whole text.</summary>
    public void SelectAll()
    {
        // MoveCaret clears the flag, so it has to come first.
        MoveCaret(Value.Length);
        _isSelected = true;
    }

    /// <summary>As much of it as may stand there, as if it were typed.</summary>
    public void Insert(string text)
    {
        var start = _isSelected ? 0 : _caretIndex;
        // A selected text is replaced whole, so it takes up no room. Take yields nothing when the
        // room is zero or less.
        var room = MaxLength - (_isSelected ? 0 : Value.Length);
        var accepted = string.Concat(text.Where(c => !char.IsControl(c) && (Accepts?.Invoke(c) ?? true)).Take(room));
        // Edit calls this even when nothing was typed, and an empty replacement would wipe a
        // selected text. If the room ends within a surrogate pair, the first half is dropped: with
        // room for 3, two letters and an emoji of two chars leave the letters.
        if (accepted.Length > 0)
            Replace(start, _caretIndex, accepted is [.. var whole, var last] && char.IsHighSurrogate(last) ? whole : accepted);
    }

    /// <summary>What stands before the caret, or is selected.</summary>
    public void Erase() => Replace(_isSelected ? 0 : Before(_caretIndex), _caretIndex, "");

    bool IDismissable.IsOpen => _board is not null;

    void IDismissable.Dismiss() => EndEditing();

    internal override bool Nudge(Vector2 direction) => IsEditing && direction.X != 0;

    /// <summary>Takes this frame's keys.</summary>
    internal void Edit(InputState input)
    {
        // The caret moves and blinks.
        NoteChange();
        if (_board is not null)
        {
            // A key press switches from the board to typing.
            if (input.LastDevice == InputDevice.Keyboard)
            {
                // With the keyboard as the last device, beginning again takes the way without a
                // board. This frame's typed text is not inserted.
                EndEditing();
                BeginEditing();
            }
            return;
        }

        var isCommand = input.IsHeld(Key.LeftCtrl) || input.IsHeld(Key.RightCtrl)
            || input.IsHeld(Key.LeftGui) || input.IsHeld(Key.RightGui);
        Insert(isCommand && input.WasPressed(Key.V) ? Runtime.Desktop.Clipboard : input.TypedText);
        // Copies the whole text, selected or not.
        if (isCommand && input.WasPressed(Key.C))
            Runtime.Desktop.Clipboard = Value;
        if (input.WasPressedOrRepeated(Key.Backspace))
            Erase();
        // At the end of the text After adds 0, so nothing is removed.
        if (input.WasPressedOrRepeated(Key.Delete))
            Replace(_isSelected ? 0 : _caretIndex, After(_caretIndex), "");
        if (input.WasPressedOrRepeated(Key.Left) || input.WasPressed(Key.Home))
            MoveCaret(input.WasPressed(Key.Home) ? 0 : Before(_caretIndex));
        if (input.WasPressedOrRepeated(Key.Right) || input.WasPressed(Key.End))
            MoveCaret(input.WasPressed(Key.End) ? Value.Length : After(_caretIndex));

        var submits = input.WasPressed(Key.Return) || input.WasPressed(Key.KeypadEnter) || input.WasPressed(Key.PadSouth);
        // Submit ends the editing itself; a lost focus ends it without raising Submitted.
        if (submits)
            Submit();
        else if (!HasFocus)
            EndEditing();
    }

    protected override void OnAttach()
    {
        Layout = new Layouts.Column();
        // The mask cuts off the text that ArrangeChildren pushes out to the left.
        var window = this.Add("Window").Growing().With(element => element.Masks = true);
        Placeholder = window.AddLabel("Placeholder").Filling().Aligned(Anchor.Left).With(label => label.Opacity = 0.5f);
        _selection = window.AddImage("Selection").At(Anchor.Left).Hidden();
        Label = window.AddLabel("Text").At(Anchor.Left).With(label => (label.Wraps, label.ReadsTags) = (false, false));
        _caret = window.AddImage("Caret").At(Anchor.Left).Hidden();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndEditing();
    }

    protected override void ShowValue()
    {
        Label.Text = Value;
        Placeholder.Shown = Value.Length == 0;
        _caretIndex = Math.Min(_caretIndex, Value.Length);
    }

    private protected override void ArrangeChildren()
    {
        var caretX = IsEditing ? Label.Block.DistanceTo(_caretIndex) * Label.FontSize : 0;
        // The text moves left only as far as the caret needs. With 200 units of room and the caret
        // at 230, the shift is 230 + 3 - 200 = 33, which puts the caret at 197, flush with the
        // right edge. Outside editing caretX is 0, so the start of the text shows.
        var shift = Math.Max(0, caretX + CaretWidth - (Size.X - Padding.Total.X));
        Label.Position = new Vector2(-shift, 0);
        (_caret.Position, _caret.Size, _caret.Color) =
            (new Vector2(caretX - shift, 0), new Vector2(CaretWidth, Label.FontSize * 1.15f), Label.Color);
        (_selection.Position, _selection.Size, _selection.Color) =
            (Label.Position, new Vector2(caretX, _caret.Size.Y), Label.Color with { A = 0.3f });
        _selection.Shown = IsEditing && _isSelected;
        // Lit for the first 0.6 of each second, counted from the last move, so it is visible right
        // after a key.
        _caret.Shown = IsEditing && (Clock.RealTime - _caretMovedAt) % 1 < 0.6;
        base.ArrangeChildren();
    }

    private protected override void OnClick(in PointerEvent pointer)
    {
        BeginEditing();
        var clicked = Label.FromScreen(pointer.Position).X / Label.FontSize;
        // A key leaves the caret at the end. The pointer picks the nearest among the starts of
        // text elements and the end, so the caret doesn't land within a combined character.
        if (!pointer.IsKey)
            MoveCaret(
                StringInfo.ParseCombiningCharacters(Value).Append(Value.Length).MinBy(i => Math.Abs(Label.Block.DistanceTo(i) - clicked)));
    }

    private void Replace(int start, int end, string text)
    {
        // This may raise Changed, whose handler may set a shorter text; MoveCaret comes after it
        // and caps the index.
        Value = Value[..start] + text + Value[end..];
        MoveCaret(start + text.Length);
    }

    private void MoveCaret(int index) => (_caretIndex, _caretMovedAt, _isSelected) = (Math.Min(index, Value.Length), Clock.RealTime, false);

    /// <summary>
    /// A letter with a combining accent is one step: from 2 this gives 0, and 0 stays 0.
    /// </summary>
    private int Before(int index) => StringInfo.ParseCombiningCharacters(Value[..index]).LastOrDefault();

    private int After(int index) => index + StringInfo.GetNextTextElementLength(Value, index);
}
