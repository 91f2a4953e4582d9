/*
 * Draws all that one camera sees into a given framebuffer. Draw gathers the batches, uploads them,
 * clears, and paints them in the list's order, with the sky slipped in before the first
 * transparent batch and the tint laid over everything at the end. The Rehearse methods send small
 * or invisible draws through the same painter, so that programs are finished before they are
 * needed. Store and painter are borrowed, and Dispose leaves them alone.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Draws one camera's picture: opaque things, the sky behind them, transparent things, the tint.</summary>
internal sealed class CameraPass(GL gl, DrawingWorld world, GpuStore store, BatchPainter painter) : IDisposable
{
    private readonly CameraView _view = new(world);
    private readonly Sky _sky = new(gl);
    private readonly ShaderProgram _tintProgram = new(gl, "screen.vert", "tint.frag", []);
    private readonly Material _tint = new() { Blend = Blend.Alpha, IgnoresDepth = true };

    public void Draw(Camera camera, uint framebuffer, int width, int height)
    {
        _view.Gather(camera);
        var batches = _view.List.Batches;
        painter.Upload(batches, _view.List.Instances);
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        Clear(camera);

        // The sky comes after opaque things, so depth can spare it the pixels they cover, and
        // before transparent ones, which must blend over it. This relies on the list holding its
        // opaque batches first.
        var isSkyDue = _view.SeesSky;
        foreach (ref readonly var batch in batches)
        {
            if (isSkyDue && batch.Material.IsTransparent)
            {
                _sky.Paint(painter);
                isSkyDue = false;
            }
            // A camera can't show the picture that it is drawing.
            if (camera.Target is null || batch.Material.Picture != camera.Target)
                painter.Paint(batch, ProgramOf(batch.Material, batch.Mesh));
        }
        // No batch was transparent, or there was none at all, so the sky is still missing.
        if (isSkyDue)
            _sky.Paint(painter);

        if (camera.Tint.A <= 0 && camera.Vignette.A <= 0)
            return;
        _tint.Color = camera.Tint;
        _tint.Set("_Vignette", camera.Vignette);
        painter.Fill(_tintProgram, _tint);
    }

    /// <summary>Drivers finish a program only at its first call. This makes one that covers no pixel.</summary>
    public void Rehearse(Material material, Mesh mesh, uint framebuffer, bool hasUnbakedLamps)
    {
        // One triangle is enough. A mesh without indices gives Math.Min(3, 0), an empty part.
        var batch = new Batch(mesh, new MeshPart(0, Math.Min(3, mesh.Indices.Length)), material, false) { Instances = 1 };
        painter.Upload([batch], [default]);
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        // The caller says whether there are unbaked lamps, so the variant can differ from the one
        // that ProgramOf would choose for the world as it is now.
        painter.Paint(batch, store.ProgramOf(ShaderVariant.For(material, mesh, hasUnbakedLamps, world.Quality.IsFine)));
    }

    /// <summary>The sky, and a tint that changes no pixel.</summary>
    public void RehearseFills(uint framebuffer)
    {
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        _sky.Paint(painter);
        _tint.Color = Color.Clear;
        _tint.Set("_Vignette", Color.Clear);
        painter.Fill(_tintProgram, _tint);
    }

    public ShaderProgram ProgramOf(Material material, Mesh mesh) =>
        store.ProgramOf(ShaderVariant.For(material, mesh, world.UnbakedLamps > 0, world.Quality.IsFine));

    public void Dispose()
    {
        _sky.Dispose();
        _tintProgram.Dispose();
    }

    private void Clear(Camera camera)
    {
        // The depth mask also governs clearing: if the last draw was a blended one, the depth
        // buffer would otherwise keep its old content.
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        if (_view.SeesSky || camera.Background == Background.Keep)
            return;
        var (red, green, blue, alpha) = camera.Background == Background.Color ? camera.BackgroundColor : Color.Black;
        // Colours are premultiplied, as the blending expects: red 1 at alpha 0.5 is written as
        // 0.5. Without a target picture the alpha written is 1.
        gl.ClearBuffer(GLEnum.Color, 0, (ReadOnlySpan<float>)[red * alpha, green * alpha, blue * alpha, camera.Target is null ? 1 : alpha]);
    }
}
