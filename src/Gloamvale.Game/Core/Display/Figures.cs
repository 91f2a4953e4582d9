namespace Gloamvale.Game.Core.Display;

/// <summary>How people and creatures are drawn in a level.</summary>
public static class Figures
{
    /// <summary>Nothing hides anything outdoors, and further off a figure would spend thousands of triangles on a few pixels.</summary>
    private const float ReachInHeights = 26;

    public static ModelInstance Stand(Model model, SceneObject feet)
    {
        var instance = model.Instantiate(feet);
        var height = model.Nodes.Max(node => node.Mesh?.Bounds.Size.Y ?? 0);
        foreach (var renderer in instance.Renderers)
            renderer.Reach = Math.Max(height, 1) * ReachInHeights;
        feet.Add(new ContactShade(Math.Min(height, 1.3f)));
        return instance;
    }
}
