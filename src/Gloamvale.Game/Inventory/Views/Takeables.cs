using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Makes things that can be taken and thrown out of models.</summary>
public static class Takeables
{
    private const float Thinnest = 0.05f;

    /// <summary>
    /// What is smaller has a box to aim at that is larger than the thing, but never so large that it looks out of a closed lid.
    /// </summary>
    private const float EasilyAimedAt = 0.15f;
    private const float AimMargin = 0.06f;

    private const float SeenFrom = 40;
    private const float SmallSeenFrom = 24;
    private const float Small = 0.7f;

    /// <summary>A throw gives everything the same impulse, so the mass says how far a thing flies.</summary>
    public static float MassOf(ItemSize size) => size switch
    {
        ItemSize.Big => 3.5f,
        ItemSize.Middle => 2.6f,
        _ => 2,
    };

    /// <summary>A node of the item's model.</summary>
    public static SceneObject Part(this SceneObject item, string name) =>
        item.Find(name) ?? throw new KeyNotFoundException($"The model of {item.Name} has no \"{name}\".");

    /// <summary>Adds the model, a box around it, a body, its sounds and a <see cref="WorldItem"/>.</summary>
    /// <param name="size">Left out, it follows from the model's measures.</param>
    public static WorldItem AddTakeable(this SceneObject root, Model model, ItemSize? size = null, WorldItem? item = null)
    {
        foreach (var renderer in model.Instantiate(root.AddChild("Model")).Renderers)
            renderer.Reach = renderer is MeshRenderer still && still.Mesh.Bounds.Size.Length() < Small ? SmallSeenFrom : SeenFrom;

        List<Vector3> points = [];
        foreach (var node in model.Nodes)
        {
            var toModel = node.ModelMatrix;
            points.AddRange((node.Mesh?.Vertices ?? []).Select(vertex => Vector3.Transform(vertex.Position, toModel)));
        }

        item = root.MakeTakeable(points.Aggregate(Bounds.Empty, (box, point) => box.Including(point)), size, item);
        if (item.ItemSize is ItemSize.Big or ItemSize.Middle)
            item.Pose = HoldPose.BetweenTheHands(points);
        return item;
    }

    /// <summary>The same for an object that has its looks already.</summary>
    public static WorldItem MakeTakeable(this SceneObject root, Bounds shape, ItemSize? size = null, WorldItem? item = null)
    {
        item ??= new WorldItem();
        (item.Shape, item.ItemSize) = (shape, size ?? HoldPose.SizeOf(shape));
        root.Add(new BoxCollider { Center = shape.Center, Size = Vector3.Max(shape.Size, new Vector3(Thinnest)) });
        root.Add(new BoxCollider
        {
            Center = shape.Center,
            Size = Vector3.Max(shape.Size, Vector3.Min(shape.Size + new Vector3(AimMargin), new Vector3(EasilyAimedAt))),
            IsTrigger = true,
            Layer = Layers.RaycastOnly,
        });
        root.Add(new Body { Mass = MassOf(item.ItemSize), AngularDrag = 1, IsContinuous = true });
        root.Add(new BumpSounds { IsHeavy = item.ItemSize is ItemSize.Big or ItemSize.Middle });
        return root.Add(item);
    }
}
