using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Gloamvale.Engine.Platform;

/// <summary>
/// Two things that Windows does without waiting for the main loop: it ends a session, and with it this process, and it keeps the loop
/// while somebody drags the window.
/// </summary>
internal sealed unsafe partial class WindowsHabits : IDisposable
{
    private const int WindowProcedure = -4;
    private const uint EndSession = 0x0016;

    private readonly nint _window;
    private readonly Action _endRun;
    private readonly Action _runFrame;
    private readonly GCHandle _self;
    private readonly Answer _answer;
    private readonly nint _usualAnswer;

    /// <param name="endRun">Writes what must be kept. Windows ends the process when it returns.</param>
    /// <param name="runFrame">Called while events are being fetched, as often as Windows lets us.</param>
    public WindowsHabits(SDL_Window* window, Action endRun, Action runFrame)
    {
        (_endRun, _runFrame, _answer) = (endRun, runFrame, OnMessage);
        _window = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _usualAnswer = SetWindowLong(_window, WindowProcedure, Marshal.GetFunctionPointerForDelegate(_answer));
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&OnEvent, GCHandle.ToIntPtr(_self));
    }

    private delegate nint Answer(nint window, uint message, nint first, nint second);

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnEvent, GCHandle.ToIntPtr(_self));
        _self.Free();
        SetWindowLong(_window, WindowProcedure, _usualAnswer);
        GC.KeepAlive(_answer);
    }

    // While a window is dragged, this is the one event that still comes.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint self, SDL_Event* happened)
    {
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED)
            ((WindowsHabits)GCHandle.FromIntPtr(self).Target!)._runFrame();
        return true;
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint first, nint second);

    private nint OnMessage(nint window, uint message, nint first, nint second)
    {
        if (message == EndSession && first != 0)
            _endRun();
        return CallWindowProcedure(_usualAnswer, window, message, first, second);
    }
}
