namespace Gloamvale.Engine.Input;

/// <summary>
/// Keyboard, mouse and pad as one frame sees them. The window, a script or a test feeds it between frames;
/// a press and its release within one frame are both seen.
/// </summary>
public sealed class InputState
{
    public const float DeadZone = 0.18f;

    private readonly List<(Key Key, bool IsDown)> _fed = new(16);
    private readonly HashSet<Key> _held = new(16);
    private readonly HashSet<Key> _pressed = new(16);
    private readonly HashSet<Key> _repeated = new(16);
    private readonly HashSet<Key> _released = new(16);
    private readonly List<object> _pointerUsers = [];
    private Vector2 _fedPointer;
    private Vector2? _pointerAtButton;
    private Vector2 _fedMovement;
    private Vector2 _fedWheel;
    private string _fedText = "";

    public InputState() => Actions = new InputActions(this);

    /// <summary>Named axes and buttons over the raw state.</summary>
    public InputActions Actions { get; }

    /// <summary>In pixels of the picture, from its top left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>All of this frame's movement in pixels; y grows downwards.</summary>
    public Vector2 MouseMovement { get; private set; }

    /// <summary>In notches; y grows away from the player.</summary>
    public Vector2 Wheel { get; private set; }

    public string TypedText { get; private set; } = "";

    /// <summary>At most of length 1, without its dead zone; y grows upwards.</summary>
    public Vector2 LeftStick { get; private set; }

    /// <inheritdoc cref="LeftStick"/>
    public Vector2 RightStick { get; private set; }

    public InputDevice LastDevice { get; private set; }

    public bool AnyPressed => _pressed.Count > 0;

    /// <summary>Set by whatever looks around with the mouse. A scene change clears it.</summary>
    public bool WantsPointerCaught { get; set; }

    /// <summary>Set by a text field while it has the focus.</summary>
    public bool WantsText { get; set; }

    public bool IsPointerCaught => WantsPointerCaught && _pointerUsers.Count == 0;

    public bool IsHeld(Key key) => _held.Contains(key);

    /// <summary>-1, 0 or 1.</summary>
    public float Axis(Key less, Key more) => (IsHeld(more) ? 1 : 0) - (IsHeld(less) ? 1 : 0);

    public bool WasPressed(Key key) => _pressed.Contains(key);

    /// <summary>Also true each time the system repeats a held key.</summary>
    public bool WasPressedOrRepeated(Key key) => _pressed.Contains(key) || _repeated.Contains(key);

    public bool WasReleased(Key key) => _released.Contains(key);

    /// <summary>Hides this frame's press from all that ask for it later.</summary>
    public void Consume(Key key)
    {
        _pressed.Remove(key);
        _repeated.Remove(key);
    }

    /// <summary>The pointer is free for as long as anybody needs it. A destroyed user needs it no more.</summary>
    public void NeedPointer(object user, bool isNeeded)
    {
        _pointerUsers.Remove(user);
        if (isNeeded)
            _pointerUsers.Add(user);
    }

    public void FeedKey(Key key, bool isDown)
    {
        _fed.Add((key, isDown));

        // In a long frame the pointer may be far from the click by the time that is seen.
        if (DeviceOf(key) == InputDevice.Mouse)
            _pointerAtButton ??= _fedPointer;
    }

    public void FeedPointer(Vector2 position) => _fedPointer = position;

    public void FeedMovement(Vector2 pixels) => _fedMovement += pixels;

    public void FeedWheel(Vector2 notches) => _fedWheel += notches;

    public void FeedText(string text) => _fedText += text;

    public void FeedSticks(Vector2 left, Vector2 right) => (LeftStick, RightStick) = (WithoutDeadZone(left), WithoutDeadZone(right));

    /// <summary>When the focus is lost, the releases go to another program.</summary>
    public void ReleaseAll()
    {
        foreach (var key in _held.Union(_fed.Select(fed => fed.Key)).ToList())
            FeedKey(key, isDown: false);
        FeedSticks(default, default);
    }

    internal void BeginFrame()
    {
        _pointerUsers.RemoveAll(static user => user.IsMissing());
        _pressed.Clear();
        _repeated.Clear();
        _released.Clear();
        PointerPosition = _pointerAtButton ?? _fedPointer;
        MouseMovement = _fedMovement;
        Wheel = _fedWheel;
        TypedText = _fedText;
        _pointerAtButton = null;
        _fedMovement = default;
        _fedWheel = default;
        _fedText = "";
        if (MouseMovement != default)
            LastDevice = InputDevice.Mouse;
        if (LeftStick != default || RightStick != default)
            LastDevice = InputDevice.Pad;

        foreach (var (key, isDown) in _fed)
        {
            if (isDown)
                Press(key);
            else if (_held.Remove(key))
                _released.Add(key);
        }

        _fed.Clear();
    }

    private static Vector2 WithoutDeadZone(Vector2 stick)
    {
        var length = stick.Length();
        return length <= DeadZone ? default : stick / length * Maths.Fraction(DeadZone, 1, length);
    }

    private static InputDevice DeviceOf(Key key) => key switch
    {
        >= Key.PadSouth => InputDevice.Pad,
        >= Key.MouseLeft => InputDevice.Mouse,
        _ => InputDevice.Keyboard,
    };

    private void Press(Key key)
    {
        (_held.Add(key) ? _pressed : _repeated).Add(key);
        LastDevice = DeviceOf(key);
    }
}
