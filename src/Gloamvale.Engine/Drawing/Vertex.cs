using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing;

[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal, Vector2 uv)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>(0, 0) is the top left corner of the picture.</summary>
    public Vector2 Uv = uv;

    public Color Paint = Color.White;

    /// <summary>Baked light: XYZ is linear lamp light that is added, W the share of the sky's light that arrives.</summary>
    public Vector4 Light = Vector4.UnitW;
}
