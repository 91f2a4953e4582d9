/*
 * Supplies particle looks for level objects, and two ways to use them. AddParticles and
 * AddStunSparks hang an emitter on an object that stays in the scene, whereas BuildShards fills a
 * pooled template for a single burst, which a ViewParticle gives back.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;

namespace Gloamvale.Game.World.Effects;

/// <summary>The particles of the things in a level.</summary>
public static class WorldEffects
{
    public const string Shards = "GlassShards";

    public static readonly ParticleStyle Sparks = new()
    {
        Rate = 30,
        MostParticles = 24,
        Lifetime = (0.2f, 0.5f),
        Speed = (0.6f, 1.8f),
        Size = (0.03f, 0.06f),
        Pull = new Vector3(0, -4, 0),
        StartColor = Color.Hex(0xDDF3FF),
        EndColor = Color.Hex(0x6FB4FF) with { A = 0 },
    };

    /// <summary>
    /// Keeps only the rate of Sparks. At 30 a second and up to 1.5 s of life some 45 can be alive
    /// together, hence a higher cap than the 24 there. Sparks must stay above, as it has to be set
    /// first.
    /// </summary>
    public static readonly ParticleStyle Thoughts = Sparks with
    {
        MostParticles = 48,
        Lifetime = (0.9f, 1.5f),
        Speed = (0.3f, 0.8f),
        Size = (0.06f, 0.14f),
        Pull = new Vector3(0, 0.5f, 0),
        StartColor = Color.Hex(0xE8C8FF),
        EndColor = Color.Hex(0x7CF0C8) with { A = 0 },
    };

    public static readonly ParticleStyle Flame = new()
    {
        Rate = 45,
        MostParticles = 24,
        Area = new Vector3(0.2f, 0, 0.2f),
        Lifetime = (0.2f, 0.4f),
        Speed = (0.02f, 0.1f),
        Growth = 0.3f,
        Size = (0.05f, 0.09f),
        Pull = new Vector3(0, 2, 0),
        StartColor = Color.Hex(0x7FB8FF),
        EndColor = Color.Hex(0xFF9A3C) with { A = 0 },
    };

    /// <summary>
    /// The emitter gets a child object of its own, so it can be moved or switched off without
    /// touching the parent. With plays false, enabling it doesn't start it.
    /// </summary>
    public static ParticleEmitter AddParticles(this SceneObject parent, ParticleStyle style, Vector3 localPosition, bool plays = true) =>
        parent.AddChild("Particles", localPosition).Add(new ParticleEmitter(style, Spots.Puffs()) { PlaysOnEnable = plays });

    /// <summary>Switched off, until its machine is stunned.</summary>
    public static SceneObject AddStunSparks(this SceneObject machine)
    {
        // PlaysOnEnable stays true here, so whoever holds the returned object only has to set
        // IsActive to start the sparks.
        var sparks = machine.AddParticles(Sparks, Vector3.Zero).Object;
        sparks.IsActive = false;
        return sparks;
    }

    [Template(Shards)]
    internal static void BuildShards(SceneObject root)
    {
        // The cap equals the burst, so that all 60 splinters fit. They start within a thin upright
        // box, 0.05 deep, like a pane.
        var style = new ParticleStyle
        {
            Burst = 60,
            Duration = 0,
            MostParticles = 60,
            Area = new Vector3(1.1f, 1.6f, 0.05f),
            Lifetime = (0.5f, 1),
            Speed = (0.4f, 2.2f),
            Size = (0.06f, 0.26f),
            Pull = new Vector3(0, -9, 0),
            Spin = 500,
            StartColor = Color.Hex(0xD8F0FF) with { A = 0.85f },
        };
        // Looks for the emitters when it is handed out, not when it is added, so it may come
        // before the emitter.
        root.Add(new ViewParticle());
        root.Add(new ParticleEmitter(style, new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = Spots.Splinter() }));
    }
}
