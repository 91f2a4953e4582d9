namespace Gloamvale.Game.Core.Display;

public static class RendererHelper
{
    private static readonly Color Blue = new(0.07f, 0.6f, 0.96f);

    /// <summary>Puts this one object under ice. An <see cref="Ice"/> can also thaw it.</summary>
    public static void SetFreezeShader(this Drawable renderer) =>
        renderer.Materials = [.. renderer.Materials.Select(material => material.IsCoat ? material : Frozen(material))];

    private static Material Frozen(Material material)
    {
        var frozen = material.Copy();
        frozen.Shading = Shading.Frozen;
        frozen.Set("_FrozenColor", Blue);
        frozen.Set("_FresnelContrast", 0.8f);
        return frozen;
    }
}
