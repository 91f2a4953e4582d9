using Gloamvale.Game.Core;

namespace Gloamvale.Game.World;

/// <summary>Puts the small parts of art/fittings.py on objects, and makes drawn things solid enough to aim at.</summary>
public static class Fittings
{
    public const string ModelKey = "Models/World/Fittings";

    private const float SeenFrom = 18;

    /// <summary>The object itself shows the part, whose front is +Z.</summary>
    public static SceneObject Wearing(this SceneObject thing, string part, string modelKey = ModelKey)
    {
        var node = TownsOwn(thing, part) ?? thing.Runtime.Content.Require<Model>(modelKey).FindNode($"Vis_{part}")
            ?? throw new KeyNotFoundException($"There is no fitting \"{part}\".");
        thing.Add(new MeshRenderer(node.Mesh!, node.Materials) { Reach = SeenFrom, CastsShadow = false });
        return thing;
    }

    /// <summary>What the object shows already gives way to the looks that the town has for this part, if there are any.</summary>
    public static void WearTownsOwn(this SceneObject thing, string part)
    {
        if (TownsOwn(thing, part) is { } node)
        {
            foreach (var renderer in thing.GetAllInChildren<MeshRenderer>())
                (renderer.Mesh, renderer.Materials) = (node.Mesh!, node.Materials);
        }
    }

    public static SceneObject AddFitting(this SceneObject parent, string part, Vector3 localPosition = default) =>
        parent.AddChild(part, localPosition).Wearing(part);

    /// <summary>A box around its mesh, on the object itself, where the hands look for what can be used.</summary>
    public static SceneObject Boxed(this SceneObject thing, float margin = 0.02f)
    {
        var shape = thing.Require<MeshRenderer>().Mesh.Bounds;
        thing.Add(new BoxCollider { Center = shape.Center, Size = shape.Size + new Vector3(2 * margin) });
        return thing;
    }

    /// <summary>
    /// A box that is only aimed at: nothing bumps into it. It must end before the eyes of whoever stands as near as he can, since a look
    /// from within a box doesn't meet it.
    /// </summary>
    public static SceneObject AimedAt(this SceneObject thing, Vector3 size, Vector3 center = default)
    {
        thing.Layer = Layers.RaycastOnly;
        thing.Add(new BoxCollider { Center = center, Size = size, IsTrigger = true });
        return thing;
    }

    public static SceneObject AddTrigger(this SceneObject parent, string name, Vector3 localPosition, Vector3 size)
    {
        var trigger = parent.AddChild(name, localPosition);
        trigger.Add(new BoxCollider { Size = size, IsTrigger = true });
        return trigger;
    }

    /// <summary>It shines in its tint.</summary>
    public static MeshRenderer AddBulb(this SceneObject parent, Vector3 localPosition, float radius, Color color) => parent
        .AddChild("Bulb", localPosition)
        .Add(new MeshRenderer(Shapes.Sphere(radius), new Material(Color.White, Shading.Unlit))
        {
            Tint = color,
            Reach = SeenFrom,
            CastsShadow = false,
        });

    private static ModelNode? TownsOwn(SceneObject thing, string part) =>
        thing.Runtime.Scenes.Active.Container.TryResolve<TownsParts>()?.Model.FindNode($"Vis_{part}");
}

/// <summary>Looks for some of the parts that a town has of its own, as the one of cardboard does.</summary>
public sealed record TownsParts(Model Model);
