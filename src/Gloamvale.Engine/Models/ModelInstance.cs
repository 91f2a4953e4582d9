namespace Gloamvale.Engine.Models;

/// <summary>One copy of a model in a scene.</summary>
public sealed class ModelInstance(Model model, IReadOnlyList<SceneObject> nodes, IReadOnlyList<Drawable> renderers) : Component
{
    public Model Model => model;

    /// <summary>The object of each node, by <see cref="ModelNode.Index"/>.</summary>
    public IReadOnlyList<SceneObject> Nodes => nodes;

    public IReadOnlyList<Drawable> Renderers => renderers;
}
