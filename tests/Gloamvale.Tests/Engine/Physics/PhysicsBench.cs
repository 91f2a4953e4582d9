
/*
 * Gives physics tests one-line builders and a listener that records. Box, Ball and Floor create an
 * object with its collider in the test's world and return the collider, on which Falling, Floating
 * and Kinematic then put a body and Watched a Witness. Those return the new component, so a test
 * can keep the part it goes on to use. The Witness serves triggers and solid contacts alike and
 * holds its news until Take is called.
 */
namespace Gloamvale.Tests.Engine.Physics;

/// <summary>Short ways to put things into a test's world.</summary>
internal static class PhysicsBench
{
    extension(TestRuntime test)
    {
        public PhysicsWorld Physics => test.Runtime.Physics;

        public BoxCollider Box(string name, Vector3 position, Vector3? size = null, bool trigger = false) =>
            test.Runtime.CreateObject(name, position).Add(new BoxCollider { Size = size ?? Vector3.One, IsTrigger = trigger });

        public SphereCollider Ball(string name, Vector3 position, float radius = 0.5f, bool trigger = false) =>
            test.Runtime.CreateObject(name, position).Add(new SphereCollider { Radius = radius, IsTrigger = trigger });

        /// <summary>A floor whose top lies at height 0.</summary>
        public BoxCollider Floor() => test.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100));
    }

    extension(Collider collider)
    {
        public Body Falling() => collider.Object.Add<Body>();

        public Body Floating() => collider.Object.Add(new Body { HasGravity = false });

        public Body Kinematic() => collider.Object.Add(new Body { IsKinematic = true });

        public Witness Watched() => collider.Object.Add<Witness>();
    }

    /// <summary>
    /// Compares by straight distance, not axis by axis. A NaN makes the comparison false, so it
    /// fails as well.
    /// </summary>
    public static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.02f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"Expected {expected}, but was {actual}.");
}

/// <summary>Writes down what it is told: "+name" for an enter, "-name" for an exit.</summary>
internal sealed class Witness : Component, ITriggerListener, IContactListener
{
    private readonly List<string> _told = [];

    public Action<Contact>? Began { get; set; }

    /// <summary>Everything since it was last asked.</summary>
    public string Take()
    {
        // Without any news this is the empty string, which tests compare with to show that nothing
        // was told.
        var told = string.Join(' ', _told);
        _told.Clear();
        return told;
    }

    public void OnTriggerEntered(Collider other) => _told.Add($"+{other.Object.Name}");

    public void OnTriggerLeft(Collider other) => _told.Add($"-{other.Object.Name}");

    /// <summary>
    /// The name is noted before Began runs, so it stays on record even if the callback throws or
    /// destroys something.
    /// </summary>
    public void OnContactBegan(Contact contact)
    {
        OnTriggerEntered(contact.Other);
        Began?.Invoke(contact);
    }

    public void OnContactEnded(Contact contact) => OnTriggerLeft(contact.Other);
}
