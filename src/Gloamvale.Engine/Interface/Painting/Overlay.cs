using Gloamvale.Engine.Drawing.Gpu;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>
/// Keeps the painted interface in a texture and lays that over the picture in the window. Skia could do so too, but takes several times
/// as long, and in most frames nothing else is asked of it.
/// </summary>
internal sealed unsafe class Overlay(GL gl) : IDisposable
{
    private readonly ShaderProgram _program = new(gl, "screen.vert", "overlay.frag", []);
    private readonly uint _noVertices = gl.GenVertexArray();
    private uint _texture;
    private (int Width, int Height) _size;

    /// <summary>Takes the place of the last one, which must be disposed of by then.</summary>
    public SKSurface NewSurface(GRContext context, int width, int height)
    {
        gl.DeleteTexture(_texture);
        (_texture, _size) = (gl.NewTexture(GLEnum.Nearest, GLEnum.ClampToEdge), (width, height));
        gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, null);
        context.ResetContext();
        using var texture = ArtworkImages.Borrow(_texture, width, height);
        return SKSurface.Create(context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    /// <summary>Leaves out all but these areas: blending is dear in software drawing.</summary>
    public void Draw(IReadOnlyList<Rect> areas)
    {
        gl.ResetState();
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.Enable(EnableCap.ScissorTest);
        gl.BindFramebuffer(GLEnum.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)_size.Width, (uint)_size.Height);
        gl.UseProgram(_program.Handle);
        gl.BindVertexArray(_noVertices);
        gl.BindTexture(GLEnum.Texture2D, _texture);
        for (var i = 0; i < areas.Count; i++)
        {
            var area = areas[i];
            gl.Scissor((int)area.X, _size.Height - (int)area.End.Y, (uint)area.Width, (uint)area.Height);
            gl.DrawArrays(GLEnum.Triangles, 0, 3);
        }
    }

    public void Dispose()
    {
        _program.Dispose();
        gl.DeleteVertexArray(_noVertices);
        gl.DeleteTexture(_texture);
    }
}
