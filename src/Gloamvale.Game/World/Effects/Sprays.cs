/*
 * Holds two base looks for bursts of particles, and builds pooled templates in which each pair of
 * style and colour becomes an emitter of its own.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.World.Effects;

/// <summary>What flies about when something bursts or is hit.</summary>
public static class Sprays
{
    public static readonly ParticleStyle Bits = new()
    {
        Burst = 14,
        Duration = 0,
        MostParticles = 32,
        Lifetime = (0.45f, 0.9f),
        Speed = (1.2f, 3.4f),
        Size = (0.04f, 0.1f),
        Pull = new Vector3(0, -9, 0),
        Growth = 0.6f,
        Spin = 400,
    };

    /// <summary>
    /// Burst, duration, cap and lifetime come from Bits, so a change there reaches this too. Bits
    /// must stay above it, as static fields are set in the order of the text.
    /// </summary>
    public static readonly ParticleStyle Cloud = Bits with
    {
        Speed = (0.6f, 2.4f),
        Size = (0.25f, 0.5f),
        Pull = new Vector3(0, 0.6f, 0),
        Drag = 3,
        Growth = 2.4f,
        Spin = 60,
        StartColor = Color.White with { A = 0.45f },
    };

    /// <summary>In that colour, fading out.</summary>
    public static ParticleStyle Colored(this ParticleStyle style, uint hex) =>
        style with { StartColor = Color.Hex(hex, style.StartColor.A), EndColor = Color.Hex(hex, 0) };

    /// <summary>Adds a template that sprays once and goes back to the pool by itself.</summary>
    public static void AddSpray(this ContentCatalog content, string key, params (ParticleStyle Style, uint Color)[] sprays) =>
        content.AddSpray<ViewParticle>(key, sprays);

    /// <summary>
    /// TView has to be a ViewParticle, since that waits for the emitters and then pushes the view.
    /// The emitters of one root share a material and differ by their styles.
    /// </summary>
    public static void AddSpray<TView>(this ContentCatalog content, string key, params (ParticleStyle Style, uint Color)[] sprays)
        where TView : ViewParticle, new() =>
        content.AddTemplate(key, root =>
        {
            root.Add<TView>();
            var dots = Spots.Puffs();
            foreach (var (style, color) in sprays)
                root.Add(new ParticleEmitter(style.Colored(color), dots));
        });
}
