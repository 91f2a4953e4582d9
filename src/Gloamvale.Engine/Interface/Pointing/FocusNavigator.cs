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

    private Vector2 _stickDirection;
    private Vector2 _heldDirection;
    private double _repeatAt;

    public Control? Current { get; private set; }

    /// <summary>The mark is shown from the first use of keys or pad until the mouse is used again.</summary>
    public bool IsVisible { get; private set; }

    private PlacementList Placed => system.Keyed;

    public void Set(Control? control)
    {
        Current = control;
        control?.LastFocusFrame = clock.Frame;
        if (IsVisible)
            control?.Object.GetInParents<ScrollArea>()?.Reveal(control);
    }

    public void Update()
    {
        var wasShown = IsVisible;
        IsVisible = input.LastDevice != InputDevice.Mouse;
        if (Current is not null && (input.IsPointerCaught || !Placed.CanUse(Placed.IndexOf(Current))))
            Current = null;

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
        if (IsVisible && Current is null)
            Set(First());
        if (Current?.Object.GetInParents<Canvas>() is { IgnoresKeysWhileOpening: true, IsSteered: false } unasked && input.LastDevice == InputDevice.Keyboard)
        {
            // Space may still be the game's jump, so that it presses nothing there, and nothing looks as if it did, until an arrow or Tab was used.
            unasked.IsSteered = !unasked.IsDeaf && (direction != default || tabs);
            IsVisible = unasked.IsSteered;
            isUsed &= unasked.IsSteered || submitKey is not (Key.None or Key.Space);
        }
        if (!isUsed || Current is null)
            return;

        // The first press only shows where the focus is, unless it confirms a window's default.
        if (submitKey != Key.None && (wasShown || Current.IsDefault))
            keys.Press(submitKey, Current);
        else if (wasShown && tabs)
            Set(Next(Current, input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? -1 : 1));
        else if (wasShown && !Current.Nudge(direction))
            Move(Current, direction);
    }

    private void Move(Control from, Vector2 direction)
    {
        if (Nearest(from, direction) is { } next)
            Set(next);
        else if (direction.Y != 0)
            ScrollAreaInUse()?.Wheel(-direction.Y);
    }

    /// <summary>The one with the focus, else the topmost: long texts have no controls to move to.</summary>
    private ScrollArea? ScrollAreaInUse()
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

    private Control? Candidate(int index) =>
        Placed.Items[index].Element is Control { Focusable: true } control && Placed.CanUse(index) ? control : null;

    /// <summary>In the topmost window: the control that had the focus last, else the default, else the first safe one.</summary>
    private Control? First()
    {
        Control? best = null;
        var bestRank = (Order: int.MinValue, Frame: 0L, IsDefault: false, IsSafe: false);
        for (var i = 0; i < Placed.Items.Length; i++)
        {
            if (Candidate(i) is not { } control)
                continue;

            var rank = (Placed.Items[i].Order, control.LastFocusFrame, control.IsDefault, !control.IsRisky);
            if (best is null || rank.CompareTo(bestRank) > 0)
                (best, bestRank) = (control, rank);
        }

        return best;
    }

    private Control Next(Control from, int step)
    {
        var (start, count) = (Placed.IndexOf(from), Placed.Items.Length);
        for (var i = 1; i < count; i++)
        {
            if (Candidate((start + i * step + count) % count) is { } control)
                return control;
        }

        return from;
    }

    private Control? Nearest(Control from, Vector2 direction)
    {
        var start = Placed.Items[Placed.IndexOf(from)];
        var (origin, across) = (start.Bounds, new Vector2(Math.Abs(direction.Y), Math.Abs(direction.X)));
        Control? best = null;
        var bestCost = float.MaxValue;
        for (var i = 0; i < Placed.Items.Length; i++)
        {
            var item = Placed.Items[i];
            var (offset, reach) = (item.Bounds.Center - origin.Center, (item.Bounds.Size + origin.Size) / 2);
            var gap = Vector2.Dot(offset, direction) - Vector2.Dot(reach, Vector2.Abs(direction));
            var aside = Math.Abs(Vector2.Dot(offset, across));
            var outOfLine = aside - Vector2.Dot(reach, across);

            // Reaching under the other brings nobody nearer who stands a row lower.
            var cost = aside / 20 + (outOfLine < 0 ? gap : Math.Max(gap, 0) + Vector2.Dot(offset, direction) + outOfLine);

            // A list is walked to its end before the focus leaves it, and is entered where it can be seen.
            var isAhead = gap > -Vector2.Dot(Vector2.Min(item.Bounds.Size, origin.Size), Vector2.Abs(direction)) / 2;
            var isSameList = item.Clip == start.Clip;

            // A button on a card lies in no direction from it, so it counts for the side that it is nearest to.
            if (item.Element.Object.IsWithin(from.Object) || from.Object.IsWithin(item.Element.Object))
                (isAhead, cost) = (Vector2.Dot(offset, direction) > aside, 0);
            if (!isSameList && Placed.IsMasked(start))
                cost += start.Clip.Size.Length() / 2;
            if (isAhead && cost < bestCost && (isSameList || item.Clip.Contains(item.Bounds.Center)) && Candidate(i) is { } control)
                (best, bestCost) = (control, cost);
        }

        return best;
    }
}
