/*
 * Owns an off-screen colour texture and the buffers needed to draw into it. Drawing goes to
 * Framebuffer. With more than one sample that is a multisampled framebuffer, and Resolve must copy
 * it before Texture holds the picture; otherwise it is the very framebuffer that wraps Texture,
 * and Resolve does nothing. Size and sample count are fixed on construction, so a change of either
 * takes a new object.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>A texture to draw into, with a depth buffer and, if asked, several samples a pixel.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly GL _gl;
    private readonly uint _resolved;
    private readonly uint _color;
    private readonly uint _depth;

    public RenderTarget(GL gl, int width, int height, int samples)
    {
        _gl = gl;
        Width = width;
        Height = height;
        Samples = samples;
        Texture = gl.NewTexture(GLEnum.Linear, GLEnum.ClampToEdge);
        gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, null);
        Framebuffer = _resolved = gl.NewFramebuffer(GLEnum.ColorAttachment0, Texture);
        Clear();
        if (samples > 1)
        {
            Framebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(GLEnum.Framebuffer, Framebuffer);
            _color = Attach(GLEnum.ColorAttachment0, GLEnum.Rgba8);
            Clear();
        }
        // Attach works on the framebuffer that is bound, so the order matters: depth lands on the
        // multisampled framebuffer if there is one, and on the one around Texture if not.
        _depth = Attach(GLEnum.DepthAttachment, GLEnum.DepthComponent24);
    }

    public int Width { get; }
    public int Height { get; }
    public int Samples { get; }
    public uint Framebuffer { get; }
    public uint Texture { get; }

    /// <summary>Brings what was drawn into <see cref="Texture"/>.</summary>
    public void Resolve()
    {
        if (Samples > 1)
            Copy(Framebuffer, _resolved, Width, Height);
    }

    public void CopyToScreen(int width, int height)
    {
        // OpenGL cannot stretch a multisampled picture while copying it, so the samples are merged
        // at equal size first and only the result is scaled.
        Resolve();
        Copy(_resolved, 0, width, height);
    }

    public void Dispose()
    {
        // With a single sample both names are the same and _color is 0. OpenGL ignores zeros and
        // names that are already gone.
        _gl.DeleteFramebuffers([Framebuffer, _resolved]);
        _gl.DeleteRenderbuffers([_color, _depth]);
        _gl.DeleteTexture(Texture);
    }

    // New graphics memory holds whatever was there before.
    private void Clear() => _gl.ClearBuffer(GLEnum.Color, 0, (ReadOnlySpan<float>)[0, 0, 0, 0]);

    private uint Attach(GLEnum attachment, GLEnum format)
    {
        var buffer = _gl.GenRenderbuffer();
        _gl.BindRenderbuffer(GLEnum.Renderbuffer, buffer);
        // Colour and depth must have the same number of samples or the framebuffer is incomplete.
        // Zero asks for plain storage, which matches Texture.
        _gl.RenderbufferStorageMultisample(GLEnum.Renderbuffer, Samples > 1 ? (uint)Samples : 0, format, (uint)Width, (uint)Height);
        _gl.FramebufferRenderbuffer(GLEnum.Framebuffer, attachment, GLEnum.Renderbuffer, buffer);
        return buffer;
    }

    private void Copy(uint from, uint to, int width, int height)
    {
        _gl.BindFramebuffer(GLEnum.ReadFramebuffer, from);
        _gl.BindFramebuffer(GLEnum.DrawFramebuffer, to);
        var filter = width == Width && height == Height ? GLEnum.Nearest : GLEnum.Linear;
        _gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, (uint)GLEnum.ColorBufferBit, filter);
    }
}
