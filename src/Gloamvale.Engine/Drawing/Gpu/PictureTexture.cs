/*
 * Keeps the texture of one picture, either filled from its image or, if it has none, drawn into
 * through a render target. The constructor only makes the texture; Update sends the pixels, and
 * does so again only when the picture's version has changed. Smaller levels are averaged on the
 * processor, each from the one before and in the same memory.
 */
using System.Runtime.InteropServices;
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
        // Four bytes a pixel in a fixed order, without gaps between rows, which lets Halve treat
        // the pixels as one run of uints.
        using var pixels = new SKBitmap(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0, SKImageCachingHint.Disallow);
        gl.BindTexture(GLEnum.Texture2D, Texture);
        var (width, height) = (image.Width, image.Height);
        Send(gl, 0, width, height, pixels);

        // Made here, since some drivers take many times as long for it.
        for (var level = 1; !picture.IsSharp && (width > 1 || height > 1); level++)
        {
            (width, height) = Halve(MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan()), width, height);
            // The smaller level now fills the front of the same memory. A picture of 5 by 3 gives
            // levels of 2 by 1 and 1 by 1; a mipmap filter needs them all down to the last.
            Send(gl, level, width, height, pixels);
        }

        // Only after ReadPixels has made its copy. Later calls with the same version return before
        // they need the image.
        if (picture.IsForWorld)
            picture.LetGoOfPixels();
    }

    public override void Delete(GL gl)
    {
        // The texture of a render target belongs to the target, whose Dispose follows.
        if (Target is null)
            gl.DeleteTexture(Texture);
        Target?.Dispose();
    }

    private static void Send(GL gl, int level, int width, int height, SKBitmap pixels) =>
        gl.TexImage2D(GLEnum.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
            GLEnum.Rgba, GLEnum.UnsignedByte, (void*)pixels.GetPixels());

    /// <summary>Puts the mean of each four pixels in place of the whole picture, and says its new size.</summary>
    private static (int Width, int Height) Halve(Span<uint> pixels, int width, int height)
    {
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        // Where a side is one pixel long there is no neighbour, so the step is 0 and the pixel
        // counts twice. Of an odd side the last column or row is left out.
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            for (var x = 0; x < halfWidth; x++)
            {
                var first = 2 * y * width + 2 * x;
                // Writing in place is possible because the target index never runs ahead of the
                // reading: for width 4, pixel (1, 1) goes to 3 while its sources begin at 10.
                pixels[y * halfWidth + x] =
                    MeanOf(pixels[first], pixels[first + right], pixels[first + below], pixels[first + below + right]);
            }
        }
        return (halfWidth, halfHeight);
    }

    /// <summary>Two of the four colours at a time, each with room for its sum.</summary>
    private static uint MeanOf(uint a, uint b, uint c, uint d)
    {
        const uint Half = 0x00FF00FF, Rounding = 0x00020002;
        // Each colour has 16 bits for a sum of at most 4 * 255 + 2 = 1022, so nothing spills into
        // its neighbour. The added 2 rounds to nearest: 1, 2, 2, 2 gives 9 >> 2 = 2. The mask then
        // drops bits shifted down from the upper colour.
        var even = (a & Half) + (b & Half) + (c & Half) + (d & Half) + Rounding;
        var odd = (a >> 8 & Half) + (b >> 8 & Half) + (c >> 8 & Half) + (d >> 8 & Half) + Rounding;
        return (even >> 2 & Half) | (odd >> 2 & Half) << 8;
    }
}
