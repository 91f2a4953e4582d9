using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing;

/// <summary>One copy of a mesh, as the vertex shader reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Instance(Vector4 RowX, Vector4 RowY, Vector4 RowZ, Color Tint, float Indoors)
{
    public bool IsMirrored => Vector3.Dot(Vector3.Cross(RowX.AsVector3(), RowY.AsVector3()), RowZ.AsVector3()) < 0;

    public static Instance At(in Matrix4x4 matrix, Color tint, bool isIndoors = false)
    {
        var rows = Matrix4x4.Transpose(matrix);
        return new Instance(rows.X, rows.Y, rows.Z, tint, isIndoors ? 1 : 0);
    }
}

/// <summary>One call: copies of a part of a mesh in one material.</summary>
/// <param name="Pieces">If set, there is one copy, and only the stretches that these have chosen are drawn.</param>
internal record struct Batch(Mesh Mesh, MeshPart Part, Material Material, bool IsMirrored, MeshPieces? Pieces = null)
{
    public int FirstInstance;
    public int Instances;

    public readonly int Triangles => Pieces?.ChosenTriangles ?? Part.IndexCount / 3 * Instances;

    public readonly bool Joins(in Batch other) =>
        Mesh == other.Mesh && Material == other.Material && Part == other.Part && IsMirrored == other.IsMirrored && Pieces == other.Pieces;
}
