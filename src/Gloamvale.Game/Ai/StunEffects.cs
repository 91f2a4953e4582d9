/*
 * Defines the particle effects for stunned characters and keeps them in place while they play.
 * StunEffects registers one template for each key, whose root carries a StunEffect with its
 * emitters. In use, Follow names the carrier, LateUpdate copies his position in each frame, and
 * Finish stops the emitters. The return to the pool is left to LateUpdate, which waits until no
 * particle is alive.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ai;

/// <summary>Particles that stay with a stunned character, and go back to the pool when the last of them has faded.</summary>
public sealed class StunEffect(bool turnsWithHim) : View, ILateUpdate
{
    private readonly List<ParticleEmitter> _emitters = [];
    private SceneObject? _carrier;
    private bool _isFinishing;

    /// <summary>In degrees a second, about the vertical.</summary>
    public float Spin { get; init; }

    /// <summary>
    /// Clearing the flag matters on reuse: an effect from the pool is still marked as finishing and
    /// has no live particles, so the next LateUpdate would push it straight back.
    /// </summary>
    public void Follow(SceneObject carrier) => (_carrier, _isFinishing) = (carrier, false);

    public void Finish()
    {
        _isFinishing = true;
        _emitters.ForEach(static emitter => emitter.Stop());
    }

    public void LateUpdate()
    {
        // With a spin of 300, 1.5 seconds give 450 degrees, which wrap to 90. The wrap comes
        // before the cast to float, so the angle stays precise as the clock grows. Without a
        // carrier the last pose stays.
        if (_carrier.OrNull() is { } carrier)
            Object.SetPose(carrier.Position, turnsWithHim ? carrier.Rotation : Rotations.FromAngles(0, (float)(Clock.Time * Spin % 360)));
        if (_isFinishing && !_emitters.Exists(static emitter => emitter.IsAlive))
            Push();
    }

    /// <summary>For the template. The particles fly along the angles' z.</summary>
    public void Emit(ParticleStyle style, Vector3 place, Vector3 angles = default)
    {
        var source = Object.AddChild("Emitter", place);
        source.LocalAngles = angles;
        // An emitter missing from this list would be neither stopped nor waited for.
        _emitters.Add(source.Add(new ParticleEmitter(style, Spots.Puffs())));
    }
}

public sealed class StunEffects : ITemplateSet
{
    public const string Stars = "DizzyStarsEffect";
    public const string Sparks = "ShockSparksEffect";
    public const string Frost = "FrostMistEffect";
    public const string Feathers = "FeathersEffect";
    public const string Glitter = "GlitterEffect";
    public const string Rainbow = "RainbowSpewEffect";

    /// <summary>
    /// The offsets in AddTo are centred on 2.5, the middle index of six colours. Another count
    /// needs another middle.
    /// </summary>
    private static readonly uint[] RainbowColors = [0xFF5A5A, 0xFFA63F, 0xFFE94A, 0x5FDB6A, 0x4FB4FF, 0xB07CFF];

    /// <summary>
    /// The base of the cloud effects. Each takes a copy by "with", so a value changed here reaches
    /// those that don't set their own.
    /// </summary>
    private static readonly ParticleStyle Cloud = new()
    {
        Rate = 14,
        MostParticles = 40,
        Area = new Vector3(0.7f, 1.5f, 0.7f),
        Lifetime = (0.9f, 1.5f),
        Speed = (0.1f, 0.4f),
        FadeIn = 0.15f,
    };

    public void AddTo(ContentCatalog content)
    {
        content.AddTemplate(Stars, root =>
        {
            var effect = root.Add(new StunEffect(turnsWithHim: false) { Spin = 300 });
            var trail = Tinted(new() { Rate = 50, MostParticles = 20, Lifetime = (0.3f, 0.3f), Speed = (0, 0), Size = (0.17f, 0.17f) },
                0xFFE066);
            // Three emitters stand on a circle at 0, 120 and 240 degrees. In the 0.3 seconds that
            // a particle lives, the spin carries its emitter 90 degrees on.
            for (var yaw = 0; yaw < 360; yaw += 120)
                effect.Emit(trail with { Growth = 0.2f }, Vector3.Transform(new Vector3(0, 0.45f, 0.42f), Rotations.FromAngles(0, yaw)));
        });
        AddCloud(Sparks,
            Tinted(Cloud with { Rate = 90, Lifetime = (0.1f, 0.3f), Speed = (1, 3), Size = (0.04f, 0.1f), FadeIn = 0 }, 0xBDF1FF));
        AddCloud(Frost, Tinted(Cloud with { Size = (0.05f, 0.1f), Pull = new Vector3(0, -0.5f, 0) }, 0xE6F7FF));
        AddCloud(Feathers, Tinted(Cloud with
        {
            Burst = 18,
            Rate = 6,
            Size = (0.07f, 0.13f),
            Speed = (0.5f, 1.8f),
            Drag = 2.5f,
            Pull = -Vector3.UnitY,
        }, 0xFFF3C4));
        AddCloud(Glitter, Tinted(Cloud with { Rate = 24, Size = (0.04f, 0.1f), Pull = new Vector3(0, 0.6f, 0) }, 0xFF9BE0));
        content.AddTemplate(Rainbow, root =>
        {
            // The stream has a direction, so it must turn with the carrier, unlike the clouds and
            // stars.
            var effect = root.Add(new StunEffect(turnsWithHim: true));
            var stream = new ParticleStyle
            {
                Rate = 50,
                MostParticles = 48,
                Cone = 2,
                Lifetime = (0.7f, 0.8f),
                Speed = (2.4f, 2.6f),
                Size = (0.09f, 0.1f),
                Growth = 2,
                Pull = new Vector3(0, -6, 0),
            };
            // The colours lie side by side and fan out: index 0 sits at -0.075 and is turned by
            // -7.5 degrees, index 5 at 0.075 and 7.5.
            foreach (var (index, color) in RainbowColors.Index())
                effect.Emit(Tinted(stream, color, fadesTo: 0.8f), new Vector3((index - 2.5f) * 0.03f, 0, 0),
                    new Vector3(0, (index - 2.5f) * 3, 0));
        });

        void AddCloud(string key, ParticleStyle style) =>
            content.AddTemplate(key, root => root.Add(new StunEffect(turnsWithHim: false)).Emit(style, Vector3.UnitY * 1.1f));
    }

    /// <summary>
    /// Start and end share one colour, and only the end's opacity differs: 0 fades the particle
    /// out, 0.8 leaves it nearly solid.
    /// </summary>
    private static ParticleStyle Tinted(ParticleStyle style, uint color, float fadesTo = 0) =>
        style with { StartColor = Color.Hex(color), EndColor = Color.Hex(color, fadesTo) };
}
