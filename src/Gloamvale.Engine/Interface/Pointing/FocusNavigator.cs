using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Moves the focus between the controls that nothing covers, with arrow keys, Tab, the pad's cross and its left stick.</summary>
internal sealed class FocusNavigator(InputState input, Clock clock, InterfaceSystem system, KeyPresses keys)
{
    private const float FirstRepeat = 0.4f;
    private const float NextRepeat = 0.08f;
    private const float StickPushed = 0.55f;
    private const float StickLetGo = 0.35f;
    private const float NotchesPerSecond = 10;

    private static readonly Key[] SubmitKeys = [Key.Return, Key.KeypadEnter, Key.Space, Key.PadSouth];

    private static readonly (Key Key, Key Pad, Vector2 Direction)[] Arrows =
    [
        (Key.Left, Key.PadLeft, -Vector2.UnitX), (Key.Right, Key.PadRight, Vector2.UnitX),
        (Key.Up, Key.PadUp, -Vector2.UnitY), (Key.Down, Key.PadDown, Vector2.UnitY),
    ];

    /// <summary>Where the last steps in one direction have come from.</summary>
    private readonly Stack<(Control From, Vector2 Direction)> _steps = new();

    private Control? _turnedTo;
    private Vector2 _stickDirection;
    private Vector2 _heldDirection;
    private double _repeatAt;
    private bool _isUnmoved;
    private long _setInFrame;
    private long _turns;
    private double _takesPressesAt;

    public Control? Current { get; private set; }

    /// <summary>The mark is shown from the first use of keys or pad until the mouse is used again.</summary>
    public bool IsVisible { get; private set; }

    private PlacementList Placed => system.Keyed;

    private bool IsCurrentGone => Current is not null && !Placed.CanUse(Placed.IndexOf(Current));

    /// <summary>The screen has just changed, so that this press would be meant for what had the focus before.</summary>
    public bool IsTooEarlyFor(Key key) =>
        !input.IsPointerCaught && SubmitKeys.Contains(key) && (clock.RealTime < _takesPressesAt || IsCurrentGone);

    public void Set(Control? control)
    {
        _steps.Clear();
        Take(control);
    }

    /// <summary>Brings the focus where the player hasn't moved it himself: a second press would be meant for what had it before.</summary>
    public void Lead(Control? control)
    {
        if (control != Current)
            NoteChange();
        Set(control);
    }

    /// <summary>Whoever turns a page by the key of its tab goes on in it as soon as it is there, and not on what he no longer sees.</summary>
    public void TurnTo(Control tab)
    {
        Lead(tab);
        (_turnedTo, _isUnmoved) = (tab, true);
    }

    public void Update()
    {
        var wasShown = IsVisible;
        IsVisible = input.LastDevice != InputDevice.Mouse;
        if (Current is not null && (input.IsPointerCaught || IsCurrentGone))
        {
            // What has just been brought up can be used from the next frame on, or from the one after, if that was already being drawn.
            if (clock.Frame <= _setInFrame + 1 && !input.IsPointerCaught)
                return;
            if (!input.IsPointerCaught)
                NoteChange();
            Current = null;
            _steps.Clear();
        }

        // What was on the page before goes only after the tab has come to the front.
        if (_turnedTo is not null && !Placed.CanUse(Placed.IndexOf(_turnedTo)))
            _turnedTo = null;

        if (!_isUnmoved)
            Remember();

        var direction = ReadDirection();
        if (input.IsPointerCaught)
        {
            // What is held for walking must be let go before it moves the focus of a window that opens.
            _repeatAt = double.PositiveInfinity;
            return;
        }

        // The focus jumps from control to control, past whatever text lies between them.
        if (input.RightStick != default && ScrollAreaInUse() is { } area)
            area.Wheel((area.IsHorizontal ? -input.RightStick.X : input.RightStick.Y) * NotchesPerSecond * clock.UnscaledDelta);

        var tabs = input.WasPressedOrRepeated(Key.Tab);
        var submitKey = ReadSubmitKey();
        var isUsed = direction != default || tabs || submitKey != Key.None;
        if (IsVisible && (Current is null || _isUnmoved))
            Begin();
        if (Current?.Object.GetInParents<Canvas>() is { IgnoresKeysWhileOpening: true, IsSteered: false } unasked && input.LastDevice == InputDevice.Keyboard)
        {
            // Space may still be the game's jump, so that it presses nothing there, and nothing looks as if it did, until an arrow or Tab was used.
            unasked.IsSteered = !unasked.IsDeaf && (direction != default || tabs);
            IsVisible = unasked.IsSteered;
            isUsed &= unasked.IsSteered || submitKey is not (Key.None or Key.Space);
        }
        if (!isUsed || Current is null)
            return;

        if (direction != default || tabs)
            _takesPressesAt = 0;
        if (_isUnmoved)
            Set(Current);

        // Whoever presses twice means what was there before the screen changed.
        if (IsTooEarlyFor(submitKey))
            return;

        // The first press only shows where the focus is, unless it confirms a window's default.
        if (submitKey != Key.None && (wasShown || Current.IsDefault || FocusNeighbours.IsPickedOfSeveral(Current)))
            keys.Press(submitKey, FocusNeighbours.MeantBy(Placed, Current));
        else if (wasShown && tabs)
        {
            _steps.Clear();
            StepTo(Next(Current, input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? -1 : 1));
        }
        else if (wasShown && !Current.Nudge(direction))
            Move(Current, direction);
    }

    /// <summary>The one with the focus, else the topmost: long texts have no controls to move to.</summary>
    public ScrollArea? ScrollAreaInUse()
    {
        if (Current?.Object.GetInParents<ScrollArea>() is { } focused)
            return focused;

        for (var i = Placed.Items.Length - 1; i >= 0; i--)
        {
            if (Placed.Items[i].Element is ScrollArea area && Placed.CanUse(i))
                return area;
        }

        return null;
    }

    private void NoteChange() => _takesPressesAt = clock.RealTime + RestingPointer.ChangeTime;

    /// <summary>Windows fill over some frames: until the player uses it, the focus leaves a makeshift place for a better one that comes later.</summary>
    private void Begin()
    {
        // The page that has just been turned lies in its place only in the next picture.
        if (_turnedTo is not null && clock.Frame == _setInFrame)
            return;

        var left = _turnedTo ?? Left();
        var first = _turnedTo is null ? left ?? First() : Inside(_turnedTo);
        if (Current is not null && (first == Current || left is null && first is not { IsDefault: true } && !IsMakeshift(Current)))
            return;

        (Current, _isUnmoved) = (first, true);
        Reveal();
    }

    private static bool IsMakeshift(Control control) => control.StandsBack || control is { Page: not null, IsDefault: false };

    private void Take(Control? control)
    {
        if (Current is { IsLive: false })
            NoteChange();
        (Current, _turnedTo, _isUnmoved, _setInFrame) = (control, null, false, clock.Frame);
        _turns++;
        Remember();
        Reveal();
    }

    private void Reveal()
    {
        if (IsVisible)
            Current?.Object.GetInParents<ScrollArea>()?.Reveal(Current);
    }

    /// <summary>A step back leads to where one came from, whatever is nearer on that side. None leaps over a text before that is at its end.</summary>
    private void Move(Control from, Vector2 direction)
    {
        if (_steps.TryPeek(out var last) && last.Direction == -direction && Placed.CanUse(Placed.IndexOf(last.From)))
        {
            _steps.Pop();
            StepTo(last.From);
            return;
        }

        var next = FocusNeighbours.Find(Placed, from, direction);
        if (ScrollAreaInUse() is { } area && FocusNeighbours.LeadsThrough(area, from, next, direction))
        {
            area.Wheel(-direction.X - direction.Y);
        }
        else if (next is not null)
        {
            if (last.Direction != direction)
                _steps.Clear();
            _steps.Push((Leave(from, next), direction));
            StepTo(next);
        }
    }

    /// <summary>
    /// Whoever walks along some options and out at their end has only passed by, unless he comes to what goes on with the picked one: it is the one
    /// that was picked before, and the way back leads there.
    /// </summary>
    private Control Leave(Control from, Control next)
    {
        if (from is not Button { IsOption: true, Page: null } || next.IsDefault || FocusNeighbours.GroupAround(from) is not { } options || next.Object.IsWithin(options.Object))
            return from;

        while (_steps.TryPeek(out var step) && step.From is Button { IsOption: true } && step.From.Object.IsWithin(options.Object))
            from = _steps.Pop().From;
        if (from is Button { IsChosen: false } before)
            before.Click();
        return from;
    }

    private void StepTo(Control next)
    {
        Take(next);
        if (next is Button { IsOption: true, IsChosen: false } option)
            option.Click();
    }

    private Key ReadSubmitKey()
    {
        foreach (var key in SubmitKeys)
        {
            if (input.WasPressed(key) && !input.WantsText)
                return key;
        }

        return Key.None;
    }

    private Vector2 ReadDirection()
    {
        var (held, pressed) = (ReadStick(), Vector2.Zero);
        foreach (var (key, pad, direction) in Arrows)
        {
            if (input.IsHeld(key) || input.IsHeld(pad))
                held = direction;
            if (input.WasPressed(key) || input.WasPressed(pad))
                pressed = direction;
        }

        var isNew = pressed != default || held != _heldDirection;
        _heldDirection = held;
        if (!isNew && clock.RealTime < _repeatAt)
            return default;

        _repeatAt = clock.RealTime + (isNew ? FirstRepeat : NextRepeat);
        return pressed != default ? pressed : held;
    }

    /// <summary>The stick keeps its direction until it has clearly left it, so that a trembling thumb makes one step.</summary>
    private Vector2 ReadStick()
    {
        var stick = input.LeftStick * new Vector2(1, -1);
        if (Vector2.Dot(stick, _stickDirection) > StickLetGo)
            return _stickDirection;

        var stronger = stick * (Math.Abs(stick.X) > Math.Abs(stick.Y) ? Vector2.UnitX : Vector2.UnitY);
        return _stickDirection = stronger.Length() > StickPushed ? Vector2.Normalize(stronger) : default;
    }

    private void Remember()
    {
        if (Current?.Object.GetInParents<Canvas>() is { } canvas)
            canvas.FocusPlace = FocusPlace.Of(Current, _turns);
    }

    /// <summary>Where the focus was before another window took it.</summary>
    private Control? Left()
    {
        Control? best = null;
        var bestRank = (Turn: 0L, Nearness: 0f);
        for (var i = 0; i < Placed.Items.Length; i++)
        {
            if (Placed.FocusableAt(i) is not { } control || control.Object.GetInParents<Canvas>()?.FocusPlace is not { } place || place.GapTo(control) is not { } gap)
                continue;

            var rank = (place.Turn, -gap);
            if (best is null || rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (control, rank);
        }

        // When it is gone with a page that was turned, the tab in front has taken its place.
        return best is null || bestRank.Nearness > 0 ? best : Inside(FocusNeighbours.ChosenBeside(Placed, best)) ?? best;
    }

    /// <summary>
    /// In a new window it is the card that is picked of several, as the eye is on it, else the default, else the first safe one, and not a tab but what
    /// that shows.
    /// </summary>
    private Control? First()
    {
        Control? best = null;
        var bestRank = (Order: int.MinValue, IsPicked: false, IsDefault: false, IsChosen: false, IsSafe: false);
        for (var i = 0; i < Placed.Items.Length; i++)
        {
            if (Placed.FocusableAt(i) is not { } control)
                continue;

            var rank = (Placed.Items[i].Order, FocusNeighbours.IsPickedOfSeveral(control), control.IsDefault, control.IsChosen, !control.StandsBack);
            if (best is null || rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (control, rank);
        }

        return best is null or { IsDefault: true } ? best : Inside(FocusNeighbours.ChosenBeside(Placed, best) ?? best);
    }

    /// <summary>On its page, unless the focus is to begin on the tab itself.</summary>
    private Control? Inside(Control? tab) => tab is null or { IsDefault: true } ? tab : FocusNeighbours.Entrance(Placed, tab);

    /// <summary>Of several options it comes only to the picked one, or it would leave the last one picked.</summary>
    private Control Next(Control from, int step)
    {
        var (start, count) = (Placed.IndexOf(from), Placed.Items.Length);
        for (var i = 1; i < count; i++)
        {
            if (Placed.FocusableAt((start + i * step + count) % count) is not { } control)
                continue;
            if (control is not Button { IsOption: true, IsChosen: false } || FocusNeighbours.ChosenBeside(Placed, control) is null)
                return control;
        }

        return from;
    }
}
