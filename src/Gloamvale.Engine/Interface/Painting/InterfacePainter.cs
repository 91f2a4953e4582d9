using System.Diagnostics;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>Lays the interface over the picture in the window's frame buffer. It needs the GL context to be current.</summary>
public sealed class InterfacePainter : IDisposable
{
    private const string UnfitDriver = "The interface can't be drawn with this graphics driver. A newer one may help.";

    // Seconds of a frame, its step included, after which new artwork waits for the next one.
    private const double TimeForArtwork = 0.025;

    private readonly InterfaceSystem _system;
    private readonly GRGlInterface _gl;
    private readonly GRContext _context;
    private readonly Brush _brush;
    private readonly Dictionary<WorldCanvas, Sheet> _inWorld = [];
    private readonly PaintRehearsal _rehearsal;
    private readonly Overlay _overlay;
    private Sheet? _sheet;

    public InterfacePainter(GL gl, InterfaceSystem system)
    {
        _system = system;
        _gl = ConnectToGl() ?? throw new NoGraphicsException(UnfitDriver);
        _context = GRContext.CreateGl(_gl) ?? throw new NoGraphicsException(UnfitDriver);
        _brush = new Brush(_context);
        _overlay = new Overlay(gl);
        _rehearsal = new PaintRehearsal(_context, _brush);

        // The first stroke takes longest, and at the start nobody waits for it yet.
        _rehearsal.PaintNext();
    }

    /// <summary>A new window's artwork is being drawn, and shown when all of it is ready.</summary>
    public bool IsPreparing => _sheet is { IsPreparing: true };

    /// <summary>Leaves the GL state changed.</summary>
    /// <param name="spent">
    /// Seconds that this frame has taken. Where they are given, a window's artwork is drawn over several frames, which show the interface
    /// as it was.
    /// </param>
    public void Paint(double? spent = null)
    {
        var size = _system.ScreenSize;
        if ((_system.Canvases.Count == 0 && _inWorld.Count == 0) || size.X < 1 || size.Y < 1)
            return;

        _context.ResetContext();
        if (_sheet?.Size != size)
        {
            _sheet?.Dispose();
            var (width, height) = ((int)size.X, (int)size.Y);
            _sheet = new Sheet(_overlay.NewSurface(_context, width, height), width, height);
        }

        PaintWorldCanvases();
        if (spent is null || _sheet!.Prepare(_system.Screen.Items, _brush, TimeLeft(spent.Value)))
            _sheet!.Update(_system.Screen.Items, _brush);
        _context.Flush();
        _overlay.Draw(_sheet!.Occupied);
    }

    /// <summary>
    /// Paints kinds of strokes where nobody sees them: one, and more until the time is up. False while some are left. Leaves the GL state
    /// changed.
    /// </summary>
    public bool Rehearse(TimeSpan time)
    {
        if (_rehearsal.IsOver)
            return true;

        var began = Stopwatch.GetTimestamp();
        _context.ResetContext();
        do
            _rehearsal.PaintNext();
        while (!_rehearsal.IsOver && Stopwatch.GetElapsedTime(began) < time);
        return _rehearsal.IsOver;
    }

    /// <summary>Frees the textures of what is not being painted; Skia would keep hundreds of megabytes of them.</summary>
    public void DropUnused()
    {
        _brush.DropImages();
        _context.ResetContext();
        _context.PurgeUnlockedResources(scratchResourcesOnly: false);
    }

    public void Dispose()
    {
        foreach (var sheet in _inWorld.Values)
            sheet.Dispose();
        _sheet?.Dispose();
        _overlay.Dispose();
        _brush.Dispose();
        _context.Dispose();
        _gl.Dispose();
    }

    // However slow the machine is, a window comes.
    private static TimeSpan TimeLeft(double spent) => TimeSpan.FromSeconds(Math.Max(TimeForArtwork - spent, TimeForArtwork / 4));

    /// <summary>Skia finds no context by itself under Wayland. Given a loader it crashes in EGL's own functions, so it gets none.</summary>
    internal static GRGlInterface? ConnectToGl() => GRGlInterface.Create()
        ?? GRGlInterface.CreateOpenGl(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : GameWindow.FindGlFunction(name));

    /// <summary>Straight into the textures that the world is drawn with, so they are seen in the next picture.</summary>
    private void PaintWorldCanvases()
    {
        foreach (var (canvas, sheet) in _inWorld)
        {
            if (!canvas.IsLive && _inWorld.Remove(canvas))
                sheet.Dispose();
        }

        foreach (var shown in _system.Canvases)
        {
            if (shown is not WorldCanvas { Picture: { Texture: not 0 } picture } canvas)
                continue;

            if (!_inWorld.TryGetValue(canvas, out var sheet))
            {
                using var texture = ArtworkImages.Borrow(picture.Texture, picture.Width, picture.Height);
                var surface = SKSurface.Create(_context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
                _inWorld[canvas] = sheet = new Sheet(surface, picture.Width, picture.Height);
            }

            sheet.Update(canvas.Placements.Items, _brush);
        }
    }
}
