using System.Runtime.CompilerServices;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

internal static class SolverExtensions
{
    extension(IDynamicTreeProxy shape)
    {
        public Collider Collider => ((ConvexShape)shape).Collider;
    }

    /// <summary>Setting the position refiles the shapes, drops old contact points and wakes what lay on them.</summary>
    public static void Place(this RigidBody body, Vector3 position, Quaternion rotation)
    {
        body.Data.Orientation = rotation;
        body.Position = position;
    }

    /// <summary>Otherwise the library would allocate the body's set of contacts at its first touch: on every new piece of floor.</summary>
    public static void ReserveContacts(this RigidBody body) => ContactsOf(body).EnsureCapacity(1);

    /// <summary>Fills the library's pool and tables of contacts once, so that they don't grow during a walk.</summary>
    public static void ReserveContacts(this World world, int count)
    {
        var (a, b) = (world.CreateRigidBody(), world.CreateRigidBody());
        for (var id = 0ul; id < (ulong)count; id++)
            world.GetOrCreateArbiter(0, id, a, b, out _);
        world.Remove(a);
        world.Remove(b);
    }

    /// <summary>Replaces the list with the shapes near all places that the box passes on a way.</summary>
    public static void FindNear(this DynamicTree tree, Bounds box, Vector3 way, List<IDynamicTreeProxy> found)
    {
        found.Clear();
        tree.Query(found, new JBoundingBox(box.Min + Vector3.Min(way, Vector3.Zero), box.Max + Vector3.Max(way, Vector3.Zero)));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    private static extern ref HashSet<Arbiter> ContactsOf(RigidBody body);
}
