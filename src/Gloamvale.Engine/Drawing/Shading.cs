namespace Gloamvale.Engine.Drawing;

/// <summary>How a material's pixels get their colour. Every shading reads "_Color"; further named values are listed here.</summary>
public enum Shading
{
    /// <summary>Sun, sky and lamps. "_Emission" adds a colour, "_Offset" shifts the picture.</summary>
    /// <remarks>Without a picture, vertices whose V is above "_MirrorsFrom" shine like metal; unlit ones show the sky.</remarks>
    Lit,

    /// <summary>Its own colour, whatever the light, times "_Brightness"; "_Offset" shifts the picture.</summary>
    Unlit,

    /// <summary>Ripples that mirror the sky and drift by "_SpeedDir" (metres a second along X and Z).</summary>
    Water,

    /// <summary>Lit, under ice: "_FrozenColor", "_FresnelContrast".</summary>
    Frozen,

    /// <summary>Lit, and grey by "_EffectAmount" (0 to 1).</summary>
    Greyed,

    /// <summary>Scan lines and a bright rim: "_ScanScale", "_RimColor".</summary>
    Hologram,

    /// <summary>Unlit, and only seen from afar: it fades in between the two distances of "_FadeIn".</summary>
    Distant,

    /// <summary>A coat: a shine towards the edges, as narrow as "_Fresnel" is high.</summary>
    Glow,

    /// <summary>A coat: a line around the shape, "_OutlineColor" and "_OutlineWidth" (pixels of a picture 1080 high).</summary>
    Outline,
}

public enum Blend
{
    Opaque,

    /// <summary>Opaque, with holes where alpha is under a half.</summary>
    Cutout,

    Alpha,
    Additive,
}
