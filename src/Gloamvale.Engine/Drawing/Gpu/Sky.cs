/*
 * Computes a tiling picture of cloud thickness once, on construction, and afterwards only binds it
 * and fills the screen with the sky program. The picture is a sum of three layers of puffs, from
 * few and large to many and small.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>Paints the sky wherever nothing has been drawn.</summary>
internal sealed class Sky : IDisposable
{
    private const int Size = 256;

    private readonly GL _gl;
    private readonly ShaderProgram _program;
    private readonly Material _behind = new();
    private readonly uint _clouds;

    public Sky(GL gl)
    {
        _gl = gl;
        _program = new ShaderProgram(gl, "screen.vert", "sky.frag", []);
        // Floats, because the clouds' edges stretch a sliver of the range over many pixels.
        _clouds = gl.NewTexture(GLEnum.Linear, GLEnum.Repeat);
        gl.TexImage2D<float>(GLEnum.Texture2D, 0, InternalFormat.R32f, Size, Size, 0, GLEnum.Red, GLEnum.Float, Clouds());
    }

    public void Paint(BatchPainter painter)
    {
        painter.BindPicture(_clouds);
        painter.Fill(_program, _behind);
    }

    public void Dispose()
    {
        _program.Dispose();
        _gl.DeleteTexture(_clouds);
    }

    /// <summary>Heaps of round puffs, small ones on large ones, that tile.</summary>
    private static float[] Clouds()
    {
        // The fixed seed gives the same clouds at each start, as long as the order of the random
        // calls stays the same.
        var random = new Random(11);
        var thickness = new float[Size * Size];
        foreach (var (count, radius, height) in (ReadOnlySpan<(int, int, float)>)[(26, 34, 0.42f), (300, 10, 0.16f), (1400, 4, 0.07f)])
        {
            var layer = new float[Size * Size];
            for (var puff = 0; puff < count; puff++)
                AddPuff(layer, random.Next(Size), random.Next(Size), radius * random.Between(0.6f, 1.3f));
            // Within a layer overlapping puffs keep the higher value, but layers add up. The sum
            // is at most 0.42 + 0.16 + 0.07 = 0.65.
            for (var i = 0; i < layer.Length; i++)
                thickness[i] += layer[i] * height;
        }
        return thickness;
    }

    private static void AddPuff(float[] layer, int middleX, int middleY, float radius)
    {
        for (var y = -(int)radius; y <= radius; y++)
        {
            for (var x = -(int)radius; x <= radius; x++)
            {
                // Puffs that cross an edge go on at the opposite one, which makes the picture
                // tile. Size is added because a remainder in C# can be negative: column 3 with x =
                // -10 gives 249. Once is enough, as the largest radius is about 44.
                ref var texel = ref layer[(middleY + y + Size) % Size * Size + (middleX + x + Size) % Size];
                // A dome: 1 in the middle, 0.75 at half the radius, 0 at the rim. The square's
                // corners come out negative and lose to the 0 already there.
                texel = MathF.Max(texel, 1 - (x * x + y * y) / (radius * radius));
            }
        }
    }
}
