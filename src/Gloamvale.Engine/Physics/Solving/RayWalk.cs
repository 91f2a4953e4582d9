using System.Runtime.Intrinsics;
using Jitter2.Collision;

namespace Gloamvale.Engine.Physics.Solving;

/// <summary>
/// Comes to each shape whose box a ray enters, the nearer of two branches first. The library's own walk takes twice as long.
/// </summary>
/// <param name="ahead">The branches that are left. It is only lent, so that no ray allocates.</param>
internal ref struct RayWalk(DynamicTree tree, Ray ray, float length, Stack<(int Node, float Distance)> ahead)
{
    // Along an axis that it doesn't follow at all, the way is as good as endless.
    private readonly Vector3 _wayPerMetre =
        Vector3.One / Vector3.ConditionalSelect(Vector3.Equals(ray.Direction, Vector3.Zero), new Vector3(1e-12f), ray.Direction);

    private bool _hasBegun;

    /// <summary>What begins beyond it is left out. A search for the nearest hit shortens it with each hit.</summary>
    public float Length { get; set; } = length;

    public ConvexShape Current { get; private set; } = null!;

    public bool MoveNext()
    {
        if (!_hasBegun)
        {
            ahead.Clear();
            if (tree.Root != DynamicTree.NullNode)
                ahead.Push((tree.Root, 0));
            _hasBegun = true;
        }

        while (ahead.TryPop(out var next))
        {
            if (next.Distance >= Length)
                continue;

            ref readonly var node = ref tree.Nodes[next.Node];
            if (node.IsLeaf)
            {
                Current = (ConvexShape)node.Proxy!;
                return true;
            }

            var (near, far) = ((Node: node.Left, Distance: DistanceTo(node.Left)), (Node: node.Right, Distance: DistanceTo(node.Right)));
            if (far.Distance < near.Distance)
                (near, far) = (far, near);
            ahead.Push(far);
            ahead.Push(near);
        }

        return false;
    }

    /// <summary>Infinite for a miss.</summary>
    private readonly float DistanceTo(int node)
    {
        ref readonly var box = ref tree.Nodes[node].ExpandedBox;
        var (toMin, toMax) =
            ((box.VectorMin.AsVector3() - ray.Origin) * _wayPerMetre, (box.VectorMax.AsVector3() - ray.Origin) * _wayPerMetre);
        var (enters, leaves) = (Vector3.Min(toMin, toMax), Vector3.Max(toMin, toMax));
        var enter = MathF.Max(MathF.Max(0, enters.X), MathF.Max(enters.Y, enters.Z));
        return enter <= MathF.Min(leaves.X, MathF.Min(leaves.Y, leaves.Z)) ? enter : float.PositiveInfinity;
    }
}
