using Gloamvale.Engine.Interface.Controls;

namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Moves the focus between the controls that nothing covers, with arrow keys, Tab, the pad's cross and its left stick.</summary>
internal sealed class FocusNavigator(InputState input, Clock clock, InterfaceSystem system, KeyPresses keys)
{
    private const float NotchesPerSecond = 10;

    private static readonly Key[] SubmitKeys = [Key.Return, Key.KeypadEnter, Key.Space, Key.PadSouth];

    private readonly DirectionKeys _directions = new(input, clock);
    private readonly Aim _aim = new(clock);

    /// <summary>Where the last steps in one direction have come from.</summary>
    private readonly Stack<(Control From, Vector2 Direction)> _steps = new();

    private Control? _turnedTo;
    private bool _isUnmoved;
    private long _takenInFrame;

    public Control? Current { get; private set; }

    /// <summary>The mark is shown from the first use of keys or pad until the mouse is used again.</summary>
    public bool IsVisible { get; private set; }

    private PlacementList Placed => system.Keyed;

    private bool IsCurrentGone => Current is not null && !Placed.CanUse(Placed.IndexOf(Current));

    /// <summary>The screen has just changed, so that this press would be meant for what had the focus before.</summary>
    public bool IsTooEarlyFor(Key key) =>
        !input.IsPointerCaught && SubmitKeys.Contains(key) && (IsCurrentGone || !_aim.TakesPressOn(Current));

    public void Set(Control? control)
    {
        _steps.Clear();
        Take(control);
    }

    /// <summary>For the key of a tab: the focus goes to its page as soon as that is there, and not to something on the old one.</summary>
    public void TurnTo(Control tab)
    {
        Set(tab);
        (_turnedTo, _isUnmoved) = (tab, true);
    }

    public void Update()
    {
        var wasShown = IsVisible;
        IsVisible = input.LastDevice != InputDevice.Mouse;
        var direction = _directions.Read();
        if (input.IsPointerCaught)
        {
            Set(null);
            return;
        }

        if (IsCurrentGone)
        {
            // What has just been brought up can be used from the next frame on, or from the one after, if that was already being drawn.
            if (clock.Frame <= _takenInFrame + 1)
                return;
            Current = null;
            _steps.Clear();
        }

        if (!_isUnmoved)
            Remember();
        if (IsVisible && (Current is null || _isUnmoved))
            Begin();

        // What comes unasked has a longer wait of its own.
        _aim.Follow(Current, isMoved: !wasShown || Current?.Object.GetInParents<Canvas>() is { DeafTime: > 0 });

        // The focus jumps from control to control, past whatever text lies between them.
        if (input.RightStick != default && ScrollAreaInUse() is { } area)
            area.Wheel((area.IsHorizontal ? -input.RightStick.X : input.RightStick.Y) * NotchesPerSecond * clock.UnscaledDelta);

        var (submitKey, tabs) = (ReadSubmitKey(), input.WasPressedOrRepeated(Key.Tab));
        if (Current is null || (submitKey == Key.None && direction == default && !tabs))
            return;

        if (_isUnmoved)
            Set(Current);
        if (submitKey != Key.None)
            Press(submitKey, Current, wasShown);
        else if (wasShown)
            Walk(Current, direction);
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

    /// <summary>Windows fill over some frames: until the player uses the focus, it is wherever it would begin now.</summary>
    private void Begin()
    {
        // The page that has just been turned lies in its place only in the next picture.
        if (_turnedTo is not null && clock.Frame == _takenInFrame)
            return;
        if (_turnedTo is not null && !Placed.CanUse(Placed.IndexOf(_turnedTo)))
            _turnedTo = null;

        var first = _turnedTo is null ? FocusStart.Find(Placed, Current) : FocusStart.On(Placed, _turnedTo);
        if (first == Current)
            return;

        (Current, _isUnmoved) = (first, true);
        Reveal();
    }

    private void Take(Control? control)
    {
        Current = control;
        _turnedTo = null;
        _isUnmoved = false;
        _takenInFrame = clock.Frame;
        Remember();
        Reveal();
    }

    private void Remember()
    {
        if (Current?.Object.GetInParents<Canvas>() is { } canvas)
            canvas.FocusPlace = FocusPlace.Of(Current, _takenInFrame);
    }

    private void Reveal()
    {
        if (IsVisible)
            Current?.Object.GetInParents<ScrollArea>()?.Reveal(Current);
    }

    private Key ReadSubmitKey()
    {
        foreach (var key in SubmitKeys)
        {
            if (input.WasPressed(key) && !input.WantsText && _aim.TakesPressOn(Current))
                return key;
        }

        return Key.None;
    }

    /// <summary>
    /// Pressing the option that is picked already presses the window's default. If that costs something, it only gets the focus.
    /// </summary>
    private void Press(Key key, Control control, bool wasShown)
    {
        var next = FocusNeighbours.NextAfterPicked(Placed, control);
        if (next is { StandsBack: true })
            Set(next);

        // The first press only shows where the focus is, unless it confirms a window's default.
        else if (wasShown || next is not null || control.IsDefault)
            keys.Press(key, next ?? control);
    }

    /// <param name="direction">None for Tab.</param>
    private void Walk(Control from, Vector2 direction)
    {
        if (direction == default)
        {
            _steps.Clear();
            StepTo(Next(from, input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? -1 : 1));
        }
        else if (!from.Nudge(direction))
        {
            Move(from, direction);
        }

        _aim.Follow(Current, isMoved: true);
    }

    /// <summary>
    /// A step back leads to the control where the focus came from, even if another is nearer. A text on
    /// the way is scrolled to its end first.
    /// </summary>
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
    /// Arrows pick each option that they pass. When they leave the options for anything but the window's default, the one that was picked
    /// before is picked again, and the way back leads to it.
    /// </summary>
    private Control Leave(Control from, Control next)
    {
        if (!FocusNeighbours.IsPicked(from) || next.IsDefault
            || FocusNeighbours.GroupAround(from) is not { } options || next.Object.IsWithin(options.Object))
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
