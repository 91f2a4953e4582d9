/*
 * Marks an object as picked out, in three ways that share the pair OutlineOn and OutlineOff. Two
 * togglers lay an extra material over renderers and later take the same one off; the third alters
 * the style and tint of a WorldText. With no renderers given, the first two look them up below
 * their object when they first need them. Materials and text looks that get replaced are
 * remembered at the first OutlineOn, so that a second one doesn't take the outlined look for the
 * plain one.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Game.Core.Interaction;

namespace Gloamvale.Game.World.Effects;

/// <summary>Draws a line around its object, to say that this is the one.</summary>
public sealed class OutlineToggler : Component
{
    /// <summary>Left empty, all below the object.</summary>
    public IReadOnlyList<Drawable> Renderers { get; set; } = [];

    /// <summary>An object that is the outline, and is shown in place of the line.</summary>
    public SceneObject? SpecialOutlineObject { get; init; }

    public bool IsActive { get; private set; }

    /// <summary>
    /// Made at first use and then kept, so that RemoveCoat is given the very material that AddCoat
    /// got.
    /// </summary>
    public Material OutlineMat => field ??= NewOutline();

    /// <summary>
    /// The list is a snapshot: what is added below the object later gets no line until this is
    /// called again.
    /// </summary>
    public void PresetRenderers() => Renderers = Coats.WearersBelow(Object);

    public void OutlineOn()
    {
        if (!Object.IsActiveInHierarchy)
            return;

        IsActive = true;
        if (SpecialOutlineObject is not null)
        {
            SpecialOutlineObject.IsActive = true;
            return;
        }

        if (Renderers.Count == 0)
            PresetRenderers();
        Renderers.AddCoat(OutlineMat);
    }

    /// <summary>
    /// Unlike OutlineOn it doesn't ask whether the object is active, so the line also comes off
    /// after the object was switched off.
    /// </summary>
    public void OutlineOff()
    {
        IsActive = false;
        SpecialOutlineObject?.IsActive = false;
        Renderers.RemoveCoat(OutlineMat);
    }

    private static Material NewOutline()
    {
        var outline = new Material(Shading.Outline);
        outline.Set("_OutlineColor", Color.Hex(0x8CF06E));
        outline.Set("_OutlineWidth", 5);
        return outline;
    }
}

public readonly record struct MaterialPair(Material Original, Material Swap);

/// <summary>Puts a given coat on its object, and exchanges some of its materials meanwhile.</summary>
public sealed class SpecialOutlineToggler(Material specialOutlineMat) : Component
{
    private readonly Dictionary<Drawable, Material[]> _originals = [];

    /// <summary>Left empty, all below the object.</summary>
    public IReadOnlyList<Drawable> Renderers { get; set; } = [];

    public IReadOnlyList<Drawable> SwapRenderers { get; init; } = [];

    public IReadOnlyList<MaterialPair> MaterialPairs { get; init; } = [];

    public void OutlineOn()
    {
        if (!Object.IsActiveInHierarchy)
            return;

        // TryAdd refuses a renderer that is already held, so its first materials stay on record.
        // ConvertAll fills a new array and leaves the remembered one as it was.
        foreach (var renderer in SwapRenderers.Where(renderer => _originals.TryAdd(renderer, renderer.Materials)))
            renderer.Materials = Array.ConvertAll(renderer.Materials, Swapped);
        if (Renderers.Count == 0)
            Renderers = Coats.WearersBelow(Object);
        Renderers.AddCoat(specialOutlineMat);
    }

    public void OutlineOff()
    {
        foreach (var (renderer, materials) in _originals)
            renderer.Materials = materials;
        _originals.Clear();
        Renderers.RemoveCoat(specialOutlineMat);
    }

    /// <summary>
    /// The pairs are applied in turn, each to the result of the one before: with (A, B) and (B, C),
    /// A ends as C. A material in no pair stays.
    /// </summary>
    private Material Swapped(Material material) => MaterialPairs.Aggregate(material, (now, pair) => now == pair.Original ? pair.Swap : now);
}

/// <summary>The same for a text in the world: white, with a thick green rim.</summary>
public sealed class OutlineTogglerText : Component
{
    private const float RimWidth = 0.16f;

    private (TextStyle Style, Color Tint)? _plain;

    public void OutlineOn()
    {
        if (Text() is not { } text)
            return;

        _plain ??= (text.Style, text.Tint);
        (text.Style, text.Tint) = (text.Style with { OutlineWidth = RimWidth, OutlineColor = new Color(0, 1, 0) }, Color.White);
    }

    /// <summary>
    /// Emptying _plain lets the next OutlineOn take up a style that was changed in between.
    /// </summary>
    public void OutlineOff()
    {
        if (Text() is { } text && _plain is { } plain)
            (text.Style, text.Tint, _plain) = (plain.Style, plain.Tint, null);
    }

    protected override void OnWake()
    {
        if (Object.Get<WorldText>() is null)
            Log.Warning($"No renderer in OutlineTogler on {Object.Name}");
    }

    private WorldText? Text()
    {
        var text = Object.Get<WorldText>();
        if (text is null)
            Log.Info($"Mesh is null for {Object.Name} at level {Runtime.Scenes.Active.Name}");
        return text;
    }
}
