using Gloamvale.Engine.Interface.Painting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Gloamvale.Engine.Platform;

/// <summary>Draws a runtime into the window: the world, then the interface over it.</summary>
public sealed class Screen(GameWindow window, Runtime runtime) : IDisposable
{
    // Seconds. A step that suddenly takes longer has begun something: a window, a film, a level's next task.
    private const double LongStep = 0.025;

    private static readonly TimeSpan RehearsingInOneFrame = TimeSpan.FromMilliseconds(60);

    private readonly Renderer _renderer = new(window.Gl, runtime.Drawing);
    private readonly InterfacePainter _interface = new(window.Gl, runtime.Interface);
    private readonly DrawTimer _timer = new(window.Gl);
    private readonly MemoryReturn _memory = new();
    private Scene? _scene;
    private bool _isLastSceneKept;
    private bool _hasShownWorld;
    private bool _wasPreparing;
    private bool _wasStepLong;

    /// <summary>Of the last picture.</summary>
    public int DrawCalls => runtime.Drawing.LastFrame.Calls;

    /// <summary>Of the last picture.</summary>
    public int Triangles => runtime.Drawing.LastFrame.Triangles;

    public void Draw() => Draw(isWhole: false);

    /// <summary>Draws the present state and writes it to a PNG file.</summary>
    public unsafe void Capture(string path)
    {
        Draw(isWhole: true);
        var (width, height) = ((int)window.ScreenSize.X, (int)window.ScreenSize.Y);
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgb888x, SKAlphaType.Opaque);
        window.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        window.Gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        for (var row = 0; row < height; row++)
        {
            var target = (void*)bitmap.GetAddress(0, row);
            window.Gl.ReadPixels(0, height - 1 - row, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        }

        using var pixels = bitmap.PeekPixels();
        using var file = File.Create(path);
        pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 2));
    }

    public void Dispose()
    {
        _timer.Dispose();
        _interface.Dispose();
        _renderer.Dispose();
    }

    private void Draw(bool isWhole)
    {
        // Not in a scene's first frame, which has built it and is long enough. And nobody waits for the collector before the first picture.
        if (_hasShownWorld && (runtime.Drawing.WantsCleaning || _isLastSceneKept))
            LetGoOfUnused();
        else if (_hasShownWorld && _scene == runtime.Scenes.Active && runtime.Drawing.Cameras.Count == 0)
            _memory.CollectIfPiledUp();

        // A run begins with an empty scene that has no name, and leaves nothing to collect.
        (_isLastSceneKept, _scene) = (_scene is { Name: not "" } last && last != runtime.Scenes.Active, runtime.Scenes.Active);

        var spent = runtime.Clock.SpentInFrame;
        runtime.Drawing.AreShadersKept = window.AreShadersKept;
        var isTimed = runtime.Drawing.WantsTiming && _timer.TryBegin();

        var isBusy = !isWhole && (_interface.IsPreparing || (spent > LongStep && !_wasStepLong));
        _wasStepLong = spent > LongStep;

        // If the driver refuses a shader, the player must still see the message and the way out.
        runtime.Log.Guard((Screen: this, IsBusy: isBusy, Spent: isWhole ? (double?)null : spent),
            static it => it.Screen.DrawWorld(it.IsBusy, it.Spent));
        if (_wasPreparing || runtime.Drawing.IsPreparing)
            GoOnPreparing(spent);
        else if (window.AreShadersKept ? _hasShownWorld : runtime.Drawing.Cameras.Count == 0)
            _interface.Rehearse(TimeSpan.Zero);
        using (runtime.Trace?.Begin("Paint"))
            _interface.Paint(isWhole ? null : spent);
        if (!_hasShownWorld && runtime.Drawing.Cameras.Count > 0)
            EndStart();
        if (!isTimed)
            return;

        _timer.End();
        if (_timer.Milliseconds is { } gpu)
            runtime.Drawing.LastTiming = new FrameTiming((float)runtime.Clock.SpentInFrame * 1000, gpu);
    }

    private void DrawWorld(bool isBusy, double? spent)
    {
        var (width, height) = ((int)window.ScreenSize.X, (int)window.ScreenSize.Y);
        if (isBusy && _renderer.Repeat(width, height))
            return;

        // There was nothing to repeat, as at a level's first picture. The next frame may do so, if it also takes long.
        _wasStepLong &= !isBusy;
        _renderer.Draw(width, height, spent);
    }

    /// <summary>The interface's share in readying a scene, and the clearing up after it.</summary>
    private void GoOnPreparing(double spent)
    {
        using var step = runtime.Trace?.Begin("Prepare");

        // Where the driver keeps its shaders, what only play shows needs no rehearsal: it can't stutter.
        if (runtime.Drawing.LooksToCome.Count > 0 && !window.AreShadersKept)
            runtime.Drawing.IsPreparing |= !_interface.Rehearse(RehearsingInOneFrame - TimeSpan.FromSeconds(spent));
        _wasPreparing = runtime.Drawing.IsPreparing;
        if (_wasPreparing)
            return;

        // Otherwise the collector would soon come by itself, in the first window or film.
        if (_hasShownWorld)
            CollectAll();
    }

    /// <summary>Collects what the start has left, while the driver draws the first picture.</summary>
    private void EndStart()
    {
        using var step = runtime.Trace?.Begin("Collect");
        _hasShownWorld = true;
        window.Gl.Flush();
        _memory.CollectGarbage();
        Task.Run(MemoryReturn.TrimNativeHeap);
    }

    private void CollectAll()
    {
        using var step = runtime.Trace?.Begin("Collect");
        _memory.Collect();
        MemoryReturn.TrimNativeHeap();
    }

    private void LetGoOfUnused()
    {
        runtime.Drawing.WantsCleaning = false;

        // The painter's copies would hold on to the pictures that they were made from.
        _interface.DropUnused();
        _memory.Collect();
        _renderer.DropUnused();
        _interface.DropUnused();
        MemoryReturn.TrimNativeHeap();
    }
}
