using System.Collections;
using System.Diagnostics;
using Gloamvale.Engine.Drawing.Gpu;
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing;

/// <summary>Draws a <see cref="DrawingWorld"/> with GL 3.3: the sun's shadows, the cameras' pictures, then the screen.</summary>
public sealed class Renderer : IDisposable
{
    private static readonly string[] SoftwareDrivers = ["llvmpipe", "softpipe", "SwiftShader", "Software", "Basic Render"];

    // Seconds. New things that take so long to put on the graphics card are enough for one frame.
    private const double LongUpload = 0.015;

    private readonly GL _gl;
    private readonly DrawingWorld _world;
    private readonly GpuStore _store;
    private readonly BatchPainter _painter;
    private readonly FrameUniforms _frame;
    private readonly ShadowPass _shadows;
    private readonly CameraPass _cameras;
    private readonly ScreenTarget _screen;
    private readonly Preparation _preparation;
    private readonly List<Camera> _inOrder = [];
    private Camera? _lastSeenBy;

    public Renderer(GL gl, DrawingWorld world)
    {
        (_gl, _world) = (gl, world);
        if (IsSoftware(gl))
            world.Quality = DrawQuality.ForSoftware(Environment.ProcessorCount);
        _store = new GpuStore(gl, world);
        _painter = new BatchPainter(gl, _store);
        _frame = new FrameUniforms(gl, world);
        _shadows = new ShadowPass(gl, world, _store, _painter, _frame);
        _cameras = new CameraPass(gl, world, _store, _painter);
        _screen = new ScreenTarget(gl, world, _painter);
        _preparation = new Preparation(world, _store, _cameras, _shadows, _screen);
    }

    public static bool IsSoftware(GL gl) => SoftwareDrivers.Any(gl.GetStringS(StringName.Renderer).Contains);

    /// <summary>
    /// For a renderer that shows nothing: has the driver compile all that pictures of these looks need, a little in each step.
    /// </summary>
    public IEnumerable Rehearse(Material[] looks)
    {
        _gl.ResetState();
        foreach (var step in _preparation.Rehearse(looks))
        {
            yield return step;
            _gl.ResetState();
        }
    }

    /// <summary>Leaves the picture in the window's framebuffer, and that bound.</summary>
    /// <param name="spent">
    /// Seconds that this frame has taken: after a long step, less is readied for the next scene. Where they are given, software drawing
    /// may show the world as it was.
    /// </param>
    public void Draw(int width, int height, double? spent = null)
    {
        _world.ScreenSize = new Vector2(width, height);
        _painter.Counts = default;
        _gl.ResetState();
        try
        {
            DrawWorld(width, height, spent);
        }
        catch
        {
            // The interface is still drawn, and would smear over the old picture.
            _gl.ResetState();
            Clear(framebuffer: 0);
            throw;
        }

        _gl.BindFramebuffer(GLEnum.Framebuffer, 0);
        _world.LastFrame = _painter.Counts;
    }

    /// <summary>
    /// Shows the world as it last was, in software drawing: a frame that has something else to do is then not twice as long.
    /// False when there is no such picture.
    /// </summary>
    public bool Repeat(int width, int height)
    {
        if (_world.Quality.IsFine || _lastSeenBy is null || _lastSeenBy != _world.ScreenCamera
            || _world.ScreenSize != new Vector2(width, height))
            return false;

        _gl.ResetState();
        return _screen.Repeat(width, height);
    }

    /// <summary>Frees at once the graphics memory of all meshes and pictures that have been collected.</summary>
    public void DropUnused()
    {
        _store.SweepAll();
        if (_world.Drawables.IsEmpty)
            _shadows.Shrink();
    }

    public void Dispose()
    {
        _screen.Dispose();
        _cameras.Dispose();
        _shadows.Dispose();
        _frame.Dispose();
        _painter.Dispose();
        _store.Dispose();
    }

    private void DrawWorld(int width, int height, double? spent)
    {
        _store.Sweep();
        _world.Refresh();
        SortCameras();

        var began = Stopwatch.GetTimestamp();
        Prepare(spent ?? 0);
        if (spent is not null && Stopwatch.GetElapsedTime(began).TotalSeconds > LongUpload && Repeat(width, height))
            return;

        var screenCamera = _world.ScreenCamera;
        if ((screenCamera ?? _inOrder.FirstOrDefault()) is { Atmosphere: null } sunlit)
        {
            // A sun that moves or a still thing that goes is enough for one frame.
            if (_shadows.DrawStill() && spent is not null && Repeat(width, height))
                return;

            _shadows.DrawMoving(sunlit);
        }

        _shadows.Bind();
        // A window's new pictures are enough for one frame.
        if (!DrawPictures() || spent is null || !Repeat(width, height))
            DrawScreen(screenCamera, width, height);
        _shadows.Unbind();
    }

    private void Prepare(double spent)
    {
        // Cleared first: if the driver fails at something, no loading picture must wait for it.
        _world.IsPreparing = false;
        if (_inOrder.Count > 0)
            _preparation.UploadAll();
        else
            _world.IsPreparing = !_preparation.DoSome(spent);
    }

    private void SortCameras()
    {
        _inOrder.Clear();
        foreach (var camera in _world.Cameras)
        {
            var place = _inOrder.Count;
            while (place > 0 && _inOrder[place - 1].Order > camera.Order)
                place--;
            _inOrder.Insert(place, camera);
        }
    }

    /// <summary>True when one of them was drawn for the first time.</summary>
    private bool DrawPictures()
    {
        var isNew = false;
        foreach (var camera in _inOrder)
        {
            if (camera.Target is not { } picture || _store.TextureOf(picture).Target is not { } target)
                continue;
            Draw(camera, target.Framebuffer, target.Width, target.Height);
            target.Resolve();
            isNew |= picture.Version == 0;
            picture.Version++;
        }

        return isNew;
    }

    private void DrawScreen(Camera? screenCamera, int screenWidth, int screenHeight)
    {
        _lastSeenBy = screenCamera;
        if (!_inOrder.Exists(static camera => camera.Target is null))
        {
            Clear(framebuffer: 0);
            return;
        }

        var (framebuffer, width, height) = _screen.Begin(screenWidth, screenHeight, screenCamera);
        if (screenCamera is null)
            Clear(framebuffer);
        // Whatever lies below the camera that fills the screen would only be painted over.
        for (var i = screenCamera is null ? 0 : _inOrder.IndexOf(screenCamera); i < _inOrder.Count; i++)
        {
            if (_inOrder[i].Target is null)
                Draw(_inOrder[i], framebuffer, width, height);
        }
        _screen.End(screenWidth, screenHeight);
    }

    private void Clear(uint framebuffer)
    {
        _gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        _gl.ClearBuffer(GLEnum.Color, 0, (ReadOnlySpan<float>)[0, 0, 0, 1]);
    }

    private void Draw(Camera camera, uint framebuffer, int width, int height)
    {
        _frame.WriteFor(camera, _shadows.Plan);
        _cameras.Draw(camera, framebuffer, width, height);
    }
}
