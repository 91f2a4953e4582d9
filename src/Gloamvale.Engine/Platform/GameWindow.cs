using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Gloamvale.Engine.Platform;

/// <summary>The machine can't show the game. The message is written for the player.</summary>
public sealed class NoGraphicsException(string message) : Exception(message);

/// <summary>
/// The native window and its GL context. A runtime can be set up for it on another thread while it opens; only frames need it open.
/// </summary>
public sealed unsafe class GameWindow(string title, int width, int height) : IDesktop, IDisposable
{
    private SDL_Window* _window;
    private SDL_GLContextState* _context;
    private WindowEvents _events = null!;

    // Unknown at first: most drivers begin with one, some with none.
    private int? _refreshes;

    // Before anybody has begun a thread.
    static GameWindow() => MemoryReturn.KeepNativeHeapSmall();

    /// <summary>For the thread on which the process began: some systems give windows to no other.</summary>
    /// <exception cref="NoGraphicsException">There is no screen, or no OpenGL 3.3.</exception>
    public GameWindow Open()
    {
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoGraphicsException($"{title} found no screen to open a window on ({SDL_GetError()}).");

        // A machine without pad support can still play.
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);

        const SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        _window = SDL_CreateWindow(title, width, height, flags);
        _context = _window is null ? null : SDL_GL_CreateContext(_window);
        if (_context is null)
        {
            var reason = SDL_GetError();
            throw new NoGraphicsException($"{title} needs OpenGL 3.3. A newer graphics driver may help ({reason}).");
        }

        SDL_SetWindowMinimumSize(_window, 480, 270);
        Gl = GL.GetApi(FindGlFunction);
        GraphicsDevice = Gl.GetStringS(StringName.Renderer);
        _events = new WindowEvents(_window);
        MeasureScreen();

        // The driver takes long to make ready for its first picture.
        Gl.Clear(ClearBufferMask.ColorBufferBit);
        Present(refreshes: 0);
        return this;
    }

    public GL Gl { get; private set; } = null!;

    public Vector2 ScreenSize { get; private set; } = new(width, height);

    public string GraphicsDevice { get; private set; } = "";

    /// <inheritdoc cref="DrawingWorld.AreShadersKept"/>
    public bool AreShadersKept { get; internal set; }

    /// <summary>Of the screen that the window is on, in Hz; 0 where that is unknown.</summary>
    public float RefreshRate =>
        SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window)) is not null and var mode ? mode->refresh_rate : 0;

    public bool IsMinimized => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_window, value);
    }

    public bool KeepAwake
    {
        get => !SDL_ScreenSaverEnabled();
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    /// <summary>None unless given: a script's run must not show notices on the desktop.</summary>
    public IDesktopNotices Notices { get; init; } = new NoNotices();

    /// <summary>Off while a script plays: the real mouse and keyboard must neither disturb it nor be taken from their owner.</summary>
    public bool TakesInput { get; init; } = true;

    /// <summary>Works without a window; shows nothing where there is no screen.</summary>
    public static void ShowError(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    public bool OpenLink(string address) => WebLinks.TryParse(address, out var link) && SDL_OpenURL(link);

    public string LabelOf(Key key)
    {
        // As for a key that is pressed: Russian and Greek keyboards then answer with their Latin letters.
        var pressed = SDL_GetKeyFromScancode((SDL_Scancode)key, SDL_Keymod.SDL_KMOD_NONE, key_event: true);
        return SDL_GetKeyName(pressed) is { Length: > 0 } label ? label : $"{key}";
    }

    public void ComeBack()
    {
        SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    public void SetIcon(DrawnArtwork icon)
    {
        const int side = 128;
        using var bitmap = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        icon.Draw(canvas, new Vector2(side));
        var surface = SDL_CreateSurfaceFrom(side, side, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Hands what happened since the last frame to the runtime.</summary>
    public void Pump(Runtime runtime)
    {
        _events.Pump(runtime, TakesInput);
        MeasureScreen();
    }

    /// <summary>Shows the picture for so many of the screen's refreshes, where the driver can.</summary>
    public void Present(int refreshes = 1)
    {
        if (refreshes != _refreshes && !SDL_GL_SetSwapInterval(refreshes))
            SDL_GL_SetSwapInterval(1);
        _refreshes = refreshes;
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        if (_context is not null)
            SDL_GL_DestroyContext(_context);
        if (_window is not null)
            SDL_DestroyWindow(_window);
        SDL_Quit();
    }

    /// <inheritdoc cref="WindowsHabits(SDL_Window*, Action, Action)"/>
    internal WindowsHabits? FollowWindows(Action endRun, Action runFrame) =>
        OperatingSystem.IsWindows() ? new WindowsHabits(_window, endRun, runFrame) : null;

    internal static nint FindGlFunction(string name) => SDL_GL_GetProcAddress(name);

    private void MeasureScreen()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        ScreenSize = new Vector2(Math.Max(width, 1), Math.Max(height, 1));
    }
}
