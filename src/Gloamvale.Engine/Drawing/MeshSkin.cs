namespace Gloamvale.Engine.Drawing;

/// <summary>Up to four bones that move a vertex, the heaviest first. The weights add up to 1.</summary>
public readonly record struct BoneWeights(byte A, byte B, byte C, byte D, Vector4 Weights);

/// <summary>How a mesh hangs on bones.</summary>
public sealed class MeshSkin
{
    public MeshSkin(Mesh mesh, int[] boneNodes, Matrix4x4[] meshToBone, BoneWeights[] weights)
    {
        BoneNodes = boneNodes;
        MeshToBone = meshToBone;
        Weights = weights;
        BoneBounds = new Bounds?[meshToBone.Length];
        for (var i = 0; i < weights.Length; i++)
        {
            var (a, b, c, d, shares) = weights[i];
            ReadOnlySpan<byte> bones = [a, b, c, d];
            for (var slot = 0; slot < bones.Length && shares[slot] > 0; slot++)
            {
                var place = Vector3.Transform(mesh.Vertices[i].Position, meshToBone[bones[slot]]);
                BoneBounds[bones[slot]] = (BoneBounds[bones[slot]] ?? Bounds.Empty).Including(place);
            }
        }
    }

    /// <summary>For each bone, the index of its node in the model.</summary>
    public int[] BoneNodes { get; }

    public Matrix4x4[] MeshToBone { get; }

    /// <summary>One entry for each vertex.</summary>
    public BoneWeights[] Weights { get; }

    /// <summary>Around the vertices that each bone moves, in its own space. That gives a pose's bounds without bending the mesh.</summary>
    internal Bounds?[] BoneBounds { get; }
}
