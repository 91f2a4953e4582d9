/*
 * Boils a material, its mesh and the lamps down to the few facts that change the surface shader,
 * and turns them into its defines. Variants compare by value, so materials with the same needs can
 * share one program. Facts that make no difference are therefore set to false instead of being
 * passed on.
 */
namespace Gloamvale.Engine.Drawing.Gpu;

/// <summary>The surface shader's switches. Software drawing runs both sides of a branch, so each case is its own program.</summary>
internal readonly record struct ShaderVariant(Shading? Shading, Blend Blend, bool HasPicture, bool HasLamps, bool IsBaked, bool IsFine)
{
    /// <summary>
    /// Only a cutout with a picture has holes to leave out of the depth. Everything else shares the
    /// default variant, whose missing shading becomes DEPTH.
    /// </summary>
    public static ShaderVariant ForDepth(Material material) => material is { Blend: Blend.Cutout, Picture: not null }
        ? new ShaderVariant { Blend = Blend.Cutout, HasPicture = true }
        : default;

    public static ShaderVariant For(Material material, Mesh mesh, bool hasUnbakedLamps, bool isFine)
    {
        var isLit = IsLit(material.Shading);
        // A lit material on a baked mesh gets neither LAMPS nor BAKED until there is an unbaked
        // lamp, and then gets both. On a mesh without baked light it gets LAMPS alone.
        var hasLamps = isLit && (!mesh.HasBakedLight || hasUnbakedLamps);
        var isBaked = hasLamps && mesh.HasBakedLight;
        return new(material.Shading, material.Blend, material.Picture is not null, hasLamps, isBaked, isLit && isFine);
    }

    /// <summary>
    /// Additive turns on both BLENDED and ADDITIVE. Hologram and Glow are unlit but still get
    /// NORMAL, for their bright edges.
    /// </summary>
    public IEnumerable<string> Switches()
    {
        (string Name, bool IsOn)[] switches =
        [
            (Shading?.ToString().ToUpperInvariant() ?? "DEPTH", true),
            ("CUTOUT", Blend == Blend.Cutout),
            ("BLENDED", Blend is Blend.Alpha or Blend.Additive),
            ("ADDITIVE", Blend == Blend.Additive),
            ("PICTURE", HasPicture),
            ("LIGHT", IsLit(Shading)),
            ("NORMAL", HasLamps || HasBrightEdges(Shading)),
            ("LAMPS", HasLamps),
            ("BAKED", IsBaked),
            ("FINE", IsFine),
        ];
        return switches.Where(entry => entry.IsOn).Select(entry => entry.Name);
    }

    private static bool IsLit(Shading? shading) =>
        shading is Drawing.Shading.Lit or Drawing.Shading.Greyed or Drawing.Shading.Frozen or Drawing.Shading.Water;

    private static bool HasBrightEdges(Shading? shading) =>
        shading is Drawing.Shading.Frozen or Drawing.Shading.Water or Drawing.Shading.Hologram or Drawing.Shading.Glow;
}
