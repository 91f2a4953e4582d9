/*
 * Tests gamepad input all the way from SDL's events to the game's keys and sticks, with a virtual
 * joystick in place of a real one. The constructor starts SDL's gamepad part, which PlugIn needs,
 * and Dispose stops it. What the test sets on the pad reaches the input through Frame, which pumps
 * the events and then takes a step.
 */
using SDL;
using static SDL.SDL3;

namespace Gloamvale.Tests.Engine.Platform;

public sealed unsafe class PadTests : IDisposable
{
    private readonly WindowEvents _events = new(null);

    public PadTests() => Assert.True(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());

    public void Dispose() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);

    [Fact]
    public void APadThatIsPluggedInDuringPlayIsHeardAndLeavesNothingHeldWhenItIsPulledOut()
    {
        using var test = new TestRuntime();
        var input = test.Runtime.Input;
        // These stand in the order of the enum's values, as the lists below are compared in order.
        Key[] keys = [Key.PadSouth, Key.PadRightStick, Key.PadRight, Key.PadLeftTrigger];
        var pad = PlugIn();
        // Lets the pad's arrival be heard before its buttons are pressed.
        Frame(test);

        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK, true);
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT, true);
        SDL_SetJoystickVirtualAxis(pad, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER, short.MaxValue);
        // SDL counts the Y axis downwards, so the lowest value is a stick pushed up, which is read
        // as +1. The tenth on the right stick below must count as rest.
        SDL_SetJoystickVirtualAxis(pad, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        SDL_SetJoystickVirtualAxis(pad, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, short.MaxValue / 10);
        Frame(test);

        Assert.Equal(keys, Enum.GetValues<Key>().Where(input.WasPressed));
        Assert.Equal((Vector2.UnitY, Vector2.Zero, InputDevice.Pad), (input.LeftStick, input.RightStick, input.LastDevice));

        // Nothing is let go first, so the release of all four keys has to come from the loss of
        // the pad.
        SDL_DetachVirtualJoystick(SDL_GetJoystickID(pad));
        Frame(test);

        Assert.Equal(keys, Enum.GetValues<Key>().Where(input.WasReleased));
        Assert.Equal(Vector2.Zero, input.LeftStick);
    }

    private static SDL_Joystick* PlugIn()
    {
        // SDL tells the struct's version by its size. The counts give the pad all of the standard
        // axes and buttons.
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
        };
        return SDL_OpenJoystick(SDL_AttachVirtualJoystick(&description));
    }

    private void Frame(TestRuntime test)
    {
        _events.Pump(test.Runtime, takesInput: true);
        test.Step();
    }
}
