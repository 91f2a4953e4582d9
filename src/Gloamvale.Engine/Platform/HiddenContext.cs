using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Gloamvale.Engine.Platform;

/// <summary>A GL context beside the window's, for one other thread. Nobody sees what it draws.</summary>
internal sealed unsafe class HiddenContext : IDisposable
{
    private readonly SDL_Window* _window;
    private SDL_GLContextState* _context;

    /// <summary>For the window's thread, which keeps its own context.</summary>
    public HiddenContext()
    {
        var window = SDL_GL_GetCurrentWindow();
        var context = SDL_GL_GetCurrentContext();
        _window = SDL_CreateWindow("", 32, 32, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        _context = _window is null ? null : SDL_GL_CreateContext(_window);
        SDL_GL_MakeCurrent(window, context);
    }

    /// <summary>Makes it current on the calling thread. Null where the driver gives no second context.</summary>
    public GL? Enter() => _context is not null && SDL_GL_MakeCurrent(_window, _context) ? GL.GetApi(GameWindow.FindGlFunction) : null;

    /// <summary>Gives its memory back.</summary>
    public void Leave()
    {
        SDL_GL_MakeCurrent(null, null);
        SDL_GL_DestroyContext(_context);
        _context = null;
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
    }
}
