/*
 * Numbers the keys so that code can reckon with them. InputState tells the device by comparing
 * values, so keyboard keys must stay below MouseLeft, and mouse buttons between it and PadSouth.
 */
namespace Gloamvale.Engine.Input;

/// <summary>Everything that is pressed: keys by their place on the keyboard (USB usage numbers), mouse buttons, pad buttons.</summary>
public enum Key
{
    None = 0,
    /// <summary>
    /// KeyLabels counts on from A, so the letters must stay in unbroken order: C is 4 + 2 = 6.
    /// </summary>
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1 = 30, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Return = 40, Escape, Backspace, Tab, Space,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    KeypadEnter = 88, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9, Keypad0,
    LeftCtrl = 224, LeftShift, LeftAlt, LeftGui, RightCtrl, RightShift, RightAlt, RightGui,
    MouseLeft = 513, MouseMiddle, MouseRight,
    PadSouth = 544, PadEast, PadWest, PadNorth, PadBack, PadGuide, PadStart, PadLeftStick, PadRightStick,
    PadLeftShoulder, PadRightShoulder, PadUp, PadDown, PadLeft, PadRight,
    PadLeftTrigger = 576, PadRightTrigger,
}

public enum InputDevice
{
    /// <summary>
    /// Being zero, this is what LastDevice holds before any input.
    /// </summary>
    Mouse,
    Keyboard,
    Pad,
}
