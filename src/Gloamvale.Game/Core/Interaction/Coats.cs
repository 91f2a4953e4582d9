namespace Gloamvale.Game.Core.Interaction;

/// <summary>Puts glows and outlines on and takes them off, each without disturbing the others or the renderers' own materials.</summary>
public static class Coats
{
    /// <summary>Particles, lines and texts can't.</summary>
    public static bool CanWear(Drawable renderer) => renderer is MeshRenderer or SkinnedRenderer;

    public static List<Drawable> WearersBelow(SceneObject root) => root.GetAllInChildren<Drawable>(includeInactive: true).FindAll(CanWear);

    public static void AddCoat(this IReadOnlyList<Drawable> renderers, Material coat)
    {
        for (var index = 0; index < renderers.Count; index++)
        {
            if (renderers[index] is { IsDestroyed: false } renderer && !renderer.Materials.Contains(coat))
                renderer.Materials = [.. renderer.Materials, coat];
        }
    }

    public static void RemoveCoat(this IReadOnlyList<Drawable> renderers, Material coat)
    {
        for (var index = 0; index < renderers.Count; index++)
        {
            if (renderers[index] is { IsDestroyed: false } renderer && Array.IndexOf(renderer.Materials, coat) is >= 0 and var slot)
                renderer.Materials = [.. renderer.Materials.AsSpan(0, slot), .. renderer.Materials.AsSpan(slot + 1)];
        }
    }
}
