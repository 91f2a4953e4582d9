using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Carries out the <see cref="ShadowPlan"/>.</summary>
internal sealed unsafe class ShadowPass : IDisposable
{
    // Software drawing collects triangles until it is told to draw them: those of a level in 35 MB.
    private const int MostCollected = 50_000;

    private readonly GL _gl;
    private readonly GpuStore _store;
    private readonly BatchPainter _painter;
    private readonly FrameUniforms _frame;
    private readonly ShaderProgram _restore;
    private readonly Material _overwrite = new() { IgnoresDepth = true };
    private readonly Mesh _square = Shapes.Quad();
    private readonly List<Instance> _patches = [];
    private readonly (uint Texture, uint Framebuffer) _still;
    private readonly (uint Texture, uint Framebuffer) _live;
    private bool _isCopyDue;

    public ShadowPass(GL gl, DrawingWorld world, GpuStore store, BatchPainter painter, FrameUniforms frame)
    {
        _gl = gl;
        _store = store;
        _painter = painter;
        _frame = frame;
        Plan = new ShadowPlan(world);
        _restore = new ShaderProgram(gl, "surface.vert", "restore.frag", ["DEPTH"]);
        _still = NewDepthPicture(GLEnum.Nearest);
        _live = NewDepthPicture(GLEnum.Linear);
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
    }

    public ShadowPlan Plan { get; }

    /// <summary>False when it did nothing, since the picture of the still things holds.</summary>
    public bool DrawStill()
    {
        if (!Plan.GatherStill())
            return false;

        Resize(_still.Texture, Plan.Width, Plan.Height);
        _gl.BindFramebuffer(GLEnum.Framebuffer, _still.Framebuffer);
        _gl.DepthMask(true);
        _gl.Clear(ClearBufferMask.DepthBufferBit);
        Draw(Plan.List.Batches, Plan.List.Instances, _still.Framebuffer);
        return _isCopyDue = true;
    }

    /// <summary>
    /// Moving things are stamped onto a copy. With a new picture of the still ones it takes so long that each may have its own frame.
    /// </summary>
    public void CopyStill()
    {
        if (!_isCopyDue)
            return;

        _isCopyDue = false;
        Resize(_live.Texture, Plan.Width, Plan.Height);
        Restore([ViewRect.Whole]);
    }

    /// <summary>Has the driver finish the programs for such a thing's shadow. It covers no texel.</summary>
    public void Rehearse(Material material, Mesh mesh)
    {
        Draw([new Batch(mesh, mesh.Parts[0], material, false) { Instances = 1 }], [default], _live.Framebuffer);
        Restore([default]);
    }

    /// <summary>For a scene with nothing in it: otherwise the next level's pictures would be made beside the last one's.</summary>
    public void Shrink()
    {
        Resize(_still.Texture, 1, 1);
        Resize(_live.Texture, 1, 1);
        Plan.Forget();
    }

    public void DrawMoving(Camera camera)
    {
        CopyStill();
        Plan.GatherMoving(camera);
        _patches.EnsureCapacity(Plan.Stale.Capacity);
        if (Plan.Stale.Count > 0)
            Restore(CollectionsMarshal.AsSpan(Plan.Stale));
        if (!Plan.List.Batches.IsEmpty)
            Draw(Plan.List.Batches, Plan.List.Instances, _live.Framebuffer);
    }

    public void Bind() => Bind(_live.Texture);

    public void Unbind() => Bind(0);

    public void Dispose()
    {
        _restore.Dispose();
        _gl.DeleteFramebuffers([_still.Framebuffer, _live.Framebuffer]);
        _gl.DeleteTextures([_still.Texture, _live.Texture]);
    }

    private (uint, uint) NewDepthPicture(GLEnum filter)
    {
        var texture = _gl.NewTexture(filter, GLEnum.ClampToEdge);
        Resize(texture, 1, 1);
        var framebuffer = _gl.NewFramebuffer(GLEnum.DepthAttachment, texture);
        _gl.DrawBuffer(GLEnum.None);
        _gl.ReadBuffer(GLEnum.None);
        return (texture, framebuffer);
    }

    private void Resize(uint texture, int width, int height)
    {
        _gl.BindTexture(GLEnum.Texture2D, texture);
        _gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.DepthComponent16, (uint)width, (uint)height, 0,
            GLEnum.DepthComponent, GLEnum.UnsignedShort, null);
    }

    private void Bind(uint texture)
    {
        _gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShadowUnit);
        _gl.BindTexture(GLEnum.Texture2D, texture);
        _gl.ActiveTexture(TextureUnit.Texture0);
    }

    private void Draw(ReadOnlySpan<Batch> batches, ReadOnlySpan<Instance> instances, uint framebuffer)
    {
        Aim(framebuffer, Plan.WorldToShadow);
        // The outermost texels stay empty: they are what everything beyond the picture reads.
        _gl.Enable(EnableCap.ScissorTest);
        _gl.Scissor(1, 1, (uint)Plan.Width - 2, (uint)Plan.Height - 2);
        _gl.Enable(EnableCap.PolygonOffsetFill);

        // What stands between the sun and the covered area is flattened onto its near side, and still casts its shadow.
        _gl.Enable(EnableCap.DepthClamp);
        _painter.Upload(batches, instances);
        var collected = 0;
        foreach (ref readonly var batch in batches)
        {
            _painter.Paint(batch, _store.ProgramOf(ShaderVariant.ForDepth(batch.Material)), isForShadows: true);
            collected += batch.Triangles;
            if (collected < MostCollected)
                continue;

            _gl.Flush();
            collected = 0;
        }

        _gl.Disable(EnableCap.DepthClamp);
        _gl.Disable(EnableCap.PolygonOffsetFill);
        _gl.Disable(EnableCap.ScissorTest);
    }

    private void Restore(ReadOnlySpan<ViewRect> rects)
    {
        _patches.Clear();
        foreach (var (min, max) in rects)
        {
            var place = Matrix4x4.CreateScale(new Vector3(max - min, 1)) * Matrix4x4.CreateTranslation(new Vector3((min + max) / 2, 0));
            _patches.Add(Instance.At(place, Color.White));
        }
        var batch = new Batch(_square, _square.Parts[0], _overwrite, false) { Instances = _patches.Count };
        Aim(_live.Framebuffer, Matrix4x4.Identity);
        _painter.Upload([batch], CollectionsMarshal.AsSpan(_patches));
        _painter.BindPicture(_still.Texture);
        _painter.Paint(batch, _restore, isForShadows: true);
    }

    private void Aim(uint framebuffer, in Matrix4x4 worldToClip)
    {
        _gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        _gl.Viewport(0, 0, (uint)Plan.Width, (uint)Plan.Height);
        _frame.WriteForSun(worldToClip);
    }
}
