/*
 * Carries a collider along with one triangle of a mesh.
 */
using Jitter2.Collision.Shapes;

namespace Gloamvale.Engine.Physics.Solving;

internal sealed class FaceShape(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index)
{
    public Collider Owner { get; } = owner;
}
