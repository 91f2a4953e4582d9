/*
 * Small helpers for making textures and framebuffers and for bringing the GL context into a known
 * state. The two New methods change bindings directly, behind the back of any code that remembers
 * them. ResetState leaves out blending, depth writing and culling as switches, since BatchPainter
 * sets these itself once its memory has been cleared.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

internal static class GlExtensions
{
    /// <summary>Makes a texture without pixels and leaves it bound.</summary>
    public static uint NewTexture(this GL gl, GLEnum filter, GLEnum wrap)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(GLEnum.Texture2D, texture);
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMinFilter, (int)filter);
        // Enlarging knows no mipmap filters, so LinearMipmapLinear becomes plain Linear here.
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMagFilter, (int)(filter == GLEnum.Nearest ? GLEnum.Nearest : GLEnum.Linear));
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureWrapS, (int)wrap);
        gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureWrapT, (int)wrap);
        return texture;
    }

    /// <summary>Makes a framebuffer that draws into a texture and leaves it bound.</summary>
    public static uint NewFramebuffer(this GL gl, GLEnum attachment, uint texture)
    {
        var framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(GLEnum.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(GLEnum.Framebuffer, attachment, GLEnum.Texture2D, texture, 0);
        return framebuffer;
    }

    /// <summary>The state that all drawing here begins with. Skia paints on the same context and leaves it in any other.</summary>
    public static void ResetState(this GL gl)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.Multisample);
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.Disable(EnableCap.Dither);
        gl.ColorMask(true, true, true, true);
        // Clockwise corners make a front side; the painter's choice of the side to hide depends on
        // it.
        gl.FrontFace(FrontFaceDirection.CW);
        gl.BlendEquation(GLEnum.FuncAdd);
        // For premultiplied colours: half-transparent red (0.5, 0, 0, 0.5) over white gives (1,
        // 0.5, 0.5).
        gl.BlendFunc(GLEnum.One, GLEnum.OneMinusSrcAlpha);
        gl.PolygonOffset(1.5f, 3);
        gl.PixelStore(GLEnum.UnpackRowLength, 0);
        gl.PixelStore(GLEnum.UnpackAlignment, 4);
        // With a buffer bound here, TexImage2D would take its pixel pointer for an offset into
        // that buffer.
        gl.BindBuffer(GLEnum.PixelUnpackBuffer, 0);
        // A bound sampler would override the filter and wrap set on the textures themselves.
        gl.BindSampler(0, 0);
        gl.BindSampler(ShaderProgram.ShadowUnit, 0);
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    public static void Switch(this GL gl, EnableCap feature, bool on)
    {
        if (on)
            gl.Enable(feature);
        else
            gl.Disable(feature);
    }
}
