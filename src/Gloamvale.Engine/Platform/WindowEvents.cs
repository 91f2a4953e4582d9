/*
 * Drains SDL's event queue once per Pump and hands each event to the runtime's input, then polls
 * what is read as a state, the sticks and triggers of the current pad. Last, it brings SDL's
 * pointer and text modes in line with what the input asks for. The pad in use is the one piece of
 * state kept between calls; Handle sets or clears it while the queue is drained, so the polling
 * that follows sees the newest pad.
 */
using SDL;
using static SDL.SDL3;

namespace Gloamvale.Engine.Platform;

/// <summary>Turns the window's events into the runtime's input, and the runtime's wishes into the pointer's and keyboard's mode.</summary>
internal sealed unsafe class WindowEvents(SDL_Window* window)
{
    /// <summary>
    /// A third of the axis range, in whole numbers: at 10922 a trigger still counts as up, at 10923
    /// as down.
    /// </summary>
    private const short TriggerThreshold = short.MaxValue / 3;

    /// <summary>
    /// Null while no pad is in use. A pad becomes current when it is added or when one of its
    /// buttons moves, so the last one touched wins.
    /// </summary>
    private SDL_Gamepad* _pad;

    public void Pump(Runtime runtime, bool takesInput)
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            // Quitting is heard even when input isn't taken; other events are then fetched and
            // dropped.
            if (next.Type == SDL_EventType.SDL_EVENT_QUIT)
                runtime.Quit();
            else if (takesInput)
                Handle(next, runtime);
        }

        if (!takesInput)
            return;

        var input = runtime.Input;
        if (_pad is not null && runtime.HasFocus)
        {
            input.FeedSticks(
                Stick(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY),
                Stick(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY));
            FeedTrigger(input, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER, Key.PadLeftTrigger);
            FeedTrigger(input, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, Key.PadRightTrigger);
        }

        // Both modes are compared with SDL's own state, so SDL is called only on a change.
        if (input.IsPointerCaught != SDL_GetWindowRelativeMouseMode(window))
            SDL_SetWindowRelativeMouseMode(window, input.IsPointerCaught);
        if (input.WantsText != SDL_TextInputActive(window))
            _ = input.WantsText ? SDL_StartTextInput(window) : SDL_StopTextInput(window);
    }

    private void Handle(SDL_Event happened, Runtime runtime)
    {
        var input = runtime.Input;
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                input.FeedKey((Key)happened.key.scancode, happened.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.FeedText(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.FeedPointer(InPixels(happened.motion.x, happened.motion.y));
                // The position is fed without focus too, but movement is not.
                if (runtime.HasFocus)
                    input.FeedMovement(new Vector2(happened.motion.xrel, happened.motion.yrel));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                input.FeedPointer(InPixels(happened.button.x, happened.button.y));
                // SDL counts mouse buttons from 1, so button 1 must land on MouseLeft itself.
                input.FeedKey(Key.MouseLeft + happened.button.button - 1, happened.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.FeedWheel(new Vector2(happened.wheel.x, happened.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                _pad = SDL_GetGamepadFromID(happened.gbutton.which);
                input.FeedKey(Key.PadSouth + happened.gbutton.button, happened.gbutton.down);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                _pad = SDL_OpenGamepad(happened.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                Unplug(SDL_GetGamepadFromID(happened.gdevice.which), input);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST or SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                runtime.SetFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                runtime.SetFocus(true);
                break;
        }
    }

    private Vector2 InPixels(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window);

    private void Unplug(SDL_Gamepad* pad, InputState input)
    {
        // Another pad may be the one pulled out, and then the current one stays. Otherwise the
        // field is cleared before the pad is closed, so that nothing polls a closed pad.
        if (pad == _pad)
        {
            _pad = null;
            input.ReleaseAll();
        }

        SDL_CloseGamepad(pad);
    }

    /// <summary>
    /// SDL's vertical axis grows downwards; the minus makes up positive. Full tilt comes to about
    /// 1.
    /// </summary>
    private Vector2 Stick(SDL_GamepadAxis x, SDL_GamepadAxis y) =>
        new Vector2(SDL_GetGamepadAxis(_pad, x), -SDL_GetGamepadAxis(_pad, y)) / short.MaxValue;

    private void FeedTrigger(InputState input, SDL_GamepadAxis axis, Key key)
    {
        // An axis has no press or release of its own, so one is fed only where the input's held
        // state differs.
        var isDown = SDL_GetGamepadAxis(_pad, axis) > TriggerThreshold;
        if (isDown != input.IsHeld(key))
            input.FeedKey(key, isDown);
    }
}
