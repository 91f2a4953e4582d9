using Gloamvale.Engine.Animation;

namespace Gloamvale.Engine.Models;

/// <summary>What a model file holds, in the game's space. Every copy in a scene shares its meshes and materials.</summary>
/// <param name="Nodes">Each parent comes before its children.</param>
public sealed record Model(string Name, IReadOnlyList<ModelNode> Nodes, IReadOnlyList<Clip> Clips)
{
    /// <summary>It has taken the place of a file that is missing or broken.</summary>
    public bool IsStandIn { get; init; }

    public ModelNode? FindNode(string name) => Nodes.FirstOrDefault(node => node.Name == name);

    /// <summary>A clip that the model lacks, as a stand-in lacks all, is one second of standing still.</summary>
    public Clip Clip(string name) => Clips.FirstOrDefault(clip => clip.Name == name) ?? new Clip(name, 1) { MissingFrom = Name };

    /// <summary>Builds an object for each node below <paramref name="root"/>, which gets the returned component.</summary>
    public ModelInstance Instantiate(SceneObject root)
    {
        var objects = BuildObjects(root);
        var renderers = new List<Drawable>();
        foreach (var node in Nodes)
        {
            if (node.Mesh is null)
                continue;
            Drawable looks = node.Skin is { } skin
                ? new SkinnedRenderer(node.Mesh, skin, [.. skin.BoneNodes.Select(index => objects[index])], node.Materials)
                : new MeshRenderer(node.Mesh, node.Materials);
            looks.CastsShadow = node.Extras.Flag("shadow", true);
            renderers.Add(objects[node.Index].Add(looks));
        }
        return root.Add(new ModelInstance(this, objects, renderers));
    }

    /// <summary>The bare objects, by <see cref="ModelNode.Index"/>.</summary>
    internal SceneObject[] BuildObjects(SceneObject root)
    {
        var objects = new SceneObject[Nodes.Count];
        foreach (var node in Nodes)
        {
            var made = objects[node.Index] = (node.Parent is null ? root : objects[node.Parent.Index]).AddChild(node.Name, node.Position);
            made.LocalRotation = node.Rotation;
            made.LocalScale = node.Scale;
        }
        return objects;
    }
}
