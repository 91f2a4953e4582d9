using Silk.NET.OpenGL;
using SkiaSharp;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>A picture on the graphics card, with premultiplied alpha.</summary>
internal sealed unsafe class PictureTexture : GpuObject
{
    private const int Anisotropy = 8;

    private int _version = -1;

    public PictureTexture(GL gl, Picture picture, DrawQuality quality, bool hasAnisotropy) : base(picture)
    {
        if (picture.Image is null)
        {
            Target = new RenderTarget(gl, picture.Width, picture.Height, quality.Samples);
            Texture = Target.Texture;
            return;
        }
        var smooth = quality.IsFine ? GLEnum.LinearMipmapLinear : GLEnum.LinearMipmapNearest;
        Texture = gl.NewTexture(picture.IsSharp ? GLEnum.Nearest : smooth, GLEnum.Repeat);
        if (quality.IsFine && hasAnisotropy && !picture.IsSharp)
            gl.TexParameter(GLEnum.Texture2D, GLEnum.TextureMaxAnisotropy, Anisotropy);
    }

    public uint Texture { get; }

    /// <summary>Where a camera draws this picture.</summary>
    public RenderTarget? Target { get; }

    public void Update(GL gl, Picture picture)
    {
        if (_version == picture.Version || picture.Image is not { } image)
            return;
        _version = picture.Version;
        using var pixels = new SKBitmap(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0, SKImageCachingHint.Disallow);
        gl.BindTexture(GLEnum.Texture2D, Texture);
        gl.TexImage2D(GLEnum.Texture2D, 0, InternalFormat.Rgba8, (uint)image.Width, (uint)image.Height, 0,
            GLEnum.Rgba, GLEnum.UnsignedByte, (void*)pixels.GetPixels());
        gl.GenerateMipmap(GLEnum.Texture2D);
    }

    public override void Delete(GL gl)
    {
        if (Target is null)
            gl.DeleteTexture(Texture);
        Target?.Dispose();
    }
}
