namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>One direction from arrow keys, the pad's cross and its left stick. It repeats while it is held.</summary>
internal sealed class DirectionKeys(InputState input, Clock clock)
{
    private const float FirstRepeat = 0.4f;
    private const float NextRepeat = 0.08f;
    private const float StickPushed = 0.55f;
    private const float StickLetGo = 0.35f;

    private static readonly (Key Key, Key Pad, Vector2 Direction)[] Arrows =
    [
        (Key.Left, Key.PadLeft, -Vector2.UnitX), (Key.Right, Key.PadRight, Vector2.UnitX),
        (Key.Up, Key.PadUp, -Vector2.UnitY), (Key.Down, Key.PadDown, Vector2.UnitY),
    ];

    private Vector2 _stickDirection;
    private Vector2 _heldDirection;
    private double _repeatAt;

    /// <summary>This frame's step, or none.</summary>
    public Vector2 Read()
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

        // What is held for walking must be let go before it moves the focus of a window that opens.
        if (input.IsPointerCaught)
            _repeatAt = double.PositiveInfinity;
        if (input.IsPointerCaught || (!isNew && clock.RealTime < _repeatAt))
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
}
