using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing;

/// <summary>Paint and light are kept in whole numbers: a level has half a million vertices, here and again with the driver.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal, Vector2 uv)
{
    /// <summary>The surface shader undoes the same scale.</summary>
    private static readonly Vector4 MostLight = new(2, 2, 2, 1);

    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>(0, 0) is the top left corner of the picture.</summary>
    public Vector2 Uv = uv;

    /// <summary>As it is kept.</summary>
    internal PackedPaint Packed = new(byte.MaxValue, byte.MaxValue, byte.MaxValue, byte.MaxValue);

    private PackedLight _light = new(0, 0, 0, ushort.MaxValue);

    public Color Paint
    {
        readonly get => Color.From(new Vector4(Packed.X, Packed.Y, Packed.Z, Packed.W) / byte.MaxValue);
        set
        {
            var whole = Vector4.Round(Vector4.Clamp(value.ToVector4(), Vector4.Zero, Vector4.One) * byte.MaxValue);
            Packed = new((byte)whole.X, (byte)whole.Y, (byte)whole.Z, (byte)whole.W);
        }
    }

    /// <summary>Baked light: XYZ is linear lamp light that is added, up to 2; W the share of the sky's light that arrives.</summary>
    public Vector4 Light
    {
        readonly get => new Vector4(_light.X, _light.Y, _light.Z, _light.W) / ushort.MaxValue * MostLight;
        set
        {
            var whole = Vector4.Round(Vector4.Clamp(value / MostLight, Vector4.Zero, Vector4.One) * ushort.MaxValue);
            _light = new((ushort)whole.X, (ushort)whole.Y, (ushort)whole.Z, (ushort)whole.W);
        }
    }

    internal readonly record struct PackedPaint(byte X, byte Y, byte Z, byte W);

    private readonly record struct PackedLight(ushort X, ushort Y, ushort Z, ushort W);
}
