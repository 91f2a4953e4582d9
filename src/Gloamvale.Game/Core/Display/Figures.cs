namespace Gloamvale.Game.Core.Display;

/// <summary>How people and creatures are drawn in a level.</summary>
public static class Figures
{
    /// <summary>Nothing hides anything outdoors, and further off a figure would spend thousands of triangles on a few pixels.</summary>
    private const float Reach = 55;

    public static ModelInstance Stand(Model model, SceneObject feet)
    {
        var instance = model.Instantiate(feet);
        foreach (var renderer in instance.Renderers)
            renderer.Reach = Reach;
        feet.Add(new ContactShade());
        return instance;
    }
}
