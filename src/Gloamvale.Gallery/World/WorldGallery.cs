/*
 * Lays out the bays in one row along x and fills them from the two lists, doors first. Build sets
 * up the ground, the player and the spawner services, then places, turns and captions a bay before
 * its builder runs. BayParts holds the boxes, posts and handles that the builders put together,
 * all placed in the bay's own space.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Gallery.World;

/// <summary>A street of bays with the real player, one for each kind of door, lock and mechanism. Its keys lie before each.</summary>
public sealed class WorldGallery : SceneDefinition
{
    private const float BayWidth = 5;

    public override string Name => "Gallery/World";

    public override void Build(Scene scene)
    {
        scene.AddLawn(400);
        scene.AddPlayer(new Vector3(0, 0, -5));
        scene.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));

        foreach (var (number, (name, build)) in DoorBays.All.Concat(MechanismBays.All(scene.Container)).Index())
        {
            // The place in the joined lists sets the position: number 3 stands at x = 15, so a new
            // entry shifts the bays after it.
            var bay = scene.Add(name, Vector3.UnitX * number * BayWidth);
            // The half turn points the bay's front at the player, who starts at z = -5. It
            // precedes build because a builder may convert points to world space.
            bay.LocalAngles = new Vector3(0, 180, 0);
            bay.AddChild("Caption", Vector3.UnitY * 3).Add(new WorldText { Text = name });
            build(bay);
        }
    }
}

/// <summary>What the bays are made of. A bay's +Z looks at the street.</summary>
internal static class BayParts
{
    public const uint Wood = 0xB5764A;
    public const uint Steel = 0x8C97B0;

    /// <summary>A solid box that can be pressed, about a point of its own space.</summary>
    public static SceneObject AddSlab(
        this SceneObject parent, string name, Vector3 place, Vector3 size, uint color, Vector3 center = default)
    {
        var slab = parent.AddChild(name, place);
        // The looks and the collider share one centre, so what is seen is what is hit, while the
        // slab's own origin stays free to serve as a pivot.
        slab.AddChild("Looks", center).Add(new MeshRenderer(Shapes.Box(size), new Material(Color.Hex(color))));
        slab.Add(new BoxCollider { Center = center, Size = size });
        return slab;
    }

    /// <summary>
    /// The origin is the left edge: the box covers x from -0.6 to 0.6, and turning the leaf swings
    /// it as on a hinge.
    /// </summary>
    public static SceneObject AddLeaf(this SceneObject bay, uint color = Wood) =>
        bay.AddSlab("Leaf", new Vector3(-0.6f, 0, 0), new Vector3(1.2f, 2.2f, 0.08f), color, new Vector3(0.6f, 1.1f, 0));

    /// <summary>
    /// Returns the fitting on the post's front face, not the post, so components added to the
    /// result answer to the fitting.
    /// </summary>
    public static SceneObject AddPost(this SceneObject bay, string fitting, float x = 1.1f)
    {
        bay.AddSlab("Post", new Vector3(x, 0.8f, 0), new Vector3(0.4f, 1.6f, 0.2f), Steel);
        return bay.AddFitting(fitting, new Vector3(x, 1.25f, 0.1f)).Boxed();
    }

    public static SceneObject AddHandle(this SceneObject bay, float x)
    {
        var handle = bay.AddSlab("Lever", new Vector3(x, 1.2f, 0), new Vector3(0.1f, 0.1f, 0.5f), 0xFFB53F, Vector3.UnitZ * 0.25f);
        handle.LocalAngles = new Vector3(-45, 0, 0);
        return handle;
    }

    public static void Lay(this SceneObject bay, ItemType kind, float x = 0, string? uid = null) =>
        bay.AddChild("Item", new Vector3(x, 0, 2.5f)).Add(new ItemSpot(kind, uid));
}
