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

    public static void Switch(this GL gl, EnableCap feature, bool on)
    {
        if (on)
            gl.Enable(feature);
        else
            gl.Disable(feature);
    }
}
