using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Levels;

/// <summary>One material of each kind that no level shows at its start: highlights, ice, shots, sparks, and what veils the view.</summary>
internal static class PassingLooks
{
    public static Material[] All()
    {
        var (spot, veil) = (Spots.Dot(), Picture.Paint(3, 3, static canvas => canvas.Clear()));
        return
        [
            new(Shading.Outline), new(Shading.Glow), new(Shading.Frozen),
            new(Shading.Lit) { Blend = Blend.Alpha }, new(Shading.Frozen) { Blend = Blend.Alpha },
            new(Shading.Unlit), new(Shading.Unlit) { Blend = Blend.Alpha }, new(Shading.Unlit) { Blend = Blend.Additive },
            new(Shading.Unlit) { Blend = Blend.Alpha, Picture = spot },
            new(Shading.Unlit) { Blend = Blend.Additive, Picture = spot },
            new(Shading.Unlit) { Blend = Blend.Alpha, Picture = veil },
            new(Shading.Unlit) { Blend = Blend.Alpha, Picture = veil, IgnoresDepth = true },
        ];
    }
}
