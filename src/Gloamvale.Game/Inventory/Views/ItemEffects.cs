/*
 * Particle looks shared by the item views, with a helper that hangs an emitter for one of them on
 * a part. The helper reads the part's WorldItem for the height, so a view must ask only once that
 * exists, or the effect sits at the part's origin. Emitters stay still until started unless told
 * to play on enable.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>The particles that some items carry.</summary>
internal static class ItemEffects
{
    public static readonly ParticleStyle Sparks = new()
    {
        Rate = 22,
        MostParticles = 16,
        Cone = 60,
        Lifetime = (0.15f, 0.4f),
        Speed = (0.15f, 0.45f),
        Size = (0.008f, 0.018f),
        StartColor = Color.Hex(0xFFE9A0),
        EndColor = Color.Hex(0xFF7A2E) with { A = 0 },
    };

    public static readonly ParticleStyle Frost = new()
    {
        Rate = 7,
        MostParticles = 16,
        Lifetime = (0.8f, 1.3f),
        Speed = (0.02f, 0.06f),
        Size = (0.03f, 0.06f),
        Growth = 2,
        FadeIn = 0.3f,
        Pull = new Vector3(0, -0.12f, 0),
        StartColor = Color.Hex(0xDDF3FF) with { A = 0.35f },
    };

    /// <summary>
    /// Keeps Frost's lifetime, growth, fade-in and colour, so changes there reach it too. It must
    /// stay below Frost, because static fields are initialised in textual order.
    /// </summary>
    public static readonly ParticleStyle Steam = Frost with { Rate = 10, Size = (0.08f, 0.14f), Pull = new Vector3(0, 0.5f, 0) };

    public static readonly ParticleStyle Confetti = new()
    {
        Burst = 40,
        Duration = 0,
        MostParticles = 40,
        Cone = 35,
        Lifetime = (1, 1.8f),
        Speed = (2, 4),
        Size = (0.03f, 0.05f),
        Drag = 2.5f,
        Pull = new Vector3(0, -3, 0),
        StartColor = Color.Hex(0xFFD84A),
        EndColor = Color.Hex(0xFF5FA2) with { A = 0.2f },
    };

    /// <summary>At the top of the item, or where the part is.</summary>
    public static ParticleEmitter AddEffect(this SceneObject part, ParticleStyle style, bool plays = false) => part
        .AddChild("Effect", Vector3.UnitY * (part.Get<WorldItem>()?.Shape.Max.Y ?? 0))
        .Add(new ParticleEmitter(style, Spots.Puffs()) { PlaysOnEnable = plays });
}
