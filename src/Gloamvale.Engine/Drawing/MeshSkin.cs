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
        BoneReach = new float[meshToBone.Length];
        for (var i = 0; i < weights.Length; i++)
        {
            var bone = weights[i].A;
            BoneReach[bone] = MathF.Max(BoneReach[bone], Vector3.Transform(mesh.Vertices[i].Position, meshToBone[bone]).Length());
        }
    }

    /// <summary>For each bone, the index of its node in the model.</summary>
    public int[] BoneNodes { get; }

    public Matrix4x4[] MeshToBone { get; }

    /// <summary>One entry for each vertex.</summary>
    public BoneWeights[] Weights { get; }

    /// <summary>How far from each bone its vertices lie, which gives a pose's bounds without bending the mesh.</summary>
    internal float[] BoneReach { get; }
}
