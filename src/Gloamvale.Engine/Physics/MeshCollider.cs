using Gloamvale.Engine.Physics.Solving;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics;

/// <summary>Triangles, to be met from their front. It follows its object but is always fixed: it never joins a body.</summary>
public sealed class MeshCollider(Vector3[] vertices, int[] indices) : Collider
{
    private Vector3? _scale;

    public override Bounds Bounds => vertices.Aggregate(Bounds.Empty, (bounds, vertex) => bounds.Including(Object.ToWorld(vertex)));

    private protected override bool CanJoinBody => false;

    private protected override bool Fit(SceneObject space)
    {
        var scale = ScaleOf(Object);
        if (scale == _scale)
            return false;

        _scale = scale;
        Leave();
        var mesh = new TriangleMesh(Array.ConvertAll(vertices, vertex => (JVector)(vertex * scale)), indices, ignoreDegenerated: true);
        Shapes.Clear();
        for (var index = 0; index < mesh.Indices.Length; index++)
            Shapes.Add(new FaceShape(this, mesh, index));
        return true;
    }
}
