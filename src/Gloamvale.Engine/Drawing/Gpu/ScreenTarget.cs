/*
 * Begin decides where a frame is drawn and End brings it to the window. Framebuffer 0, the window
 * itself, serves when the scale is 1, edges are stepped and nothing wobbles; then End has nothing
 * to do. Otherwise the frame goes into a target that is kept between frames, which is what lets
 * Repeat show it again. End goes by the wobble that the latest Begin noted, so the two belong
 * together.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Where the screen's cameras draw: straight into the window, or beside it when the picture is scaled or filtered.</summary>
internal sealed class ScreenTarget(GL gl, DrawingWorld world, BatchPainter painter) : IDisposable
{
    private readonly Material _overwrite = new() { IgnoresDepth = true };
    private ShaderProgram? _smooth;
    private ShaderProgram? _wobble;
    private RenderTarget? _target;
    private bool _wobbles;

    public (uint Framebuffer, int Width, int Height) Begin(int screenWidth, int screenHeight, Camera? camera)
    {
        _wobbles = camera is { Wobble: > 0 };
        if (_wobbles)
            _overwrite.Set("_Wobble", new Vector4(camera!.Wobble, (float)camera.Runtime.Clock.Time, 0, 0));

        var scale = Math.Clamp(world.RenderScale, 0.1f, 2);
        // A window of 1920 by 1080 at scale 0.5 gives 960 by 540. The lower bound of 1 keeps a
        // window without area from asking for an empty texture.
        var (width, height) = (Math.Max(1, (int)(screenWidth * scale)), Math.Max(1, (int)(screenHeight * scale)));
        var isDirect = scale == 1 && world.Quality.Edges == Edges.Stepped && !_wobbles;
        // Without a target all three values on the left are null, which equals no real size, so
        // the first indirect frame creates one. A direct frame drops the old target.
        if (isDirect || (_target?.Width, _target?.Height, _target?.Samples) != (width, height, world.Quality.Samples))
        {
            _target?.Dispose();
            _target = isDirect ? null : new RenderTarget(gl, width, height, world.Quality.Samples);
        }
        return (_target?.Framebuffer ?? 0, width, height);
    }

    /// <summary>Shows the last picture once more; false when none was kept.</summary>
    public bool Repeat(int screenWidth, int screenHeight)
    {
        painter.ForgetState();
        End(screenWidth, screenHeight);
        return _target is not null;
    }

    public void End(int screenWidth, int screenHeight)
    {
        if (_target is null)
            return;
        if (world.Quality.Edges != Edges.Blurred && !_wobbles)
        {
            _target.CopyToScreen(screenWidth, screenHeight);
            return;
        }
        // Wobble goes before blur: when both apply, only the wobble filter runs. Each program is
        // built at its first use and then kept.
        var filter = _wobbles
            ? _wobble ??= new ShaderProgram(gl, "screen.vert", "wobble.frag", [])
            : _smooth ??= new ShaderProgram(gl, "screen.vert", "smooth.frag", []);
        // Resolving may bind other framebuffers, so it comes before the window is bound. The
        // filter reads Texture and needs the merged samples there.
        _target.Resolve();
        gl.BindFramebuffer(GLEnum.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)screenWidth, (uint)screenHeight);
        gl.Disable(EnableCap.DepthTest);
        painter.BindPicture(_target.Texture);
        painter.Fill(filter, _overwrite);
    }

    public void Dispose()
    {
        _smooth?.Dispose();
        _wobble?.Dispose();
        _target?.Dispose();
    }
}
