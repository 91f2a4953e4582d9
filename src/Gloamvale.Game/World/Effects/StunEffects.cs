/*
 * Shows that a character is stunned, by a pooled view that is moved to him in every late update.
 * Follow ties the view to a carrier, Finish stops its emitters, and LateUpdate pushes it once none
 * of them is alive. StunEffects builds the four templates: a ring of solid stars, two clouds and a
 * striped stream. They differ in their meshes or emitters and in whether they turn with the
 * carrier.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.World.Effects;

/// <summary>Particles that stay with a stunned character, and go back to the pool when the last of them has faded.</summary>
public sealed class StunEffect(bool turnsWithHim) : View, ILateUpdate
{
    /// <summary>
    /// Only emitters made by Emit are in here, and only these are stopped and waited for.
    /// </summary>
    private readonly List<ParticleEmitter> _emitters = [];
    private SceneObject? _carrier;
    private bool _isFinishing;

    /// <summary>In degrees a second, about the vertical.</summary>
    public float Spin { get; init; }

    /// <summary>
    /// Needed each time the view is handed out: a reused one may still be marked as finishing, and
    /// would be pushed at its next late update.
    /// </summary>
    public void Follow(SceneObject carrier) => (_carrier, _isFinishing) = (carrier, false);

    public void Finish()
    {
        _isFinishing = true;
        _emitters.ForEach(static emitter => emitter.Stop());
    }

    public void LateUpdate()
    {
        // Without a living carrier the view stays where it was, so its last particles can still
        // fade there. The angle comes from the clock, not from a sum: at 10 s a Spin of 200 gives
        // 2000 % 360 = 200 degrees. The remainder is taken before the cast, which keeps the float
        // exact in a long session.
        if (_carrier.OrNull() is { } carrier)
            Object.SetPose(carrier.Position, turnsWithHim ? carrier.Rotation : Rotations.FromAngles(0, (float)(Clock.Time * Spin % 360)));
        // With no emitters, as for the stars, nothing is waited for and the view goes at the first
        // late update after Finish.
        if (_isFinishing && !_emitters.Exists(static emitter => emitter.IsAlive))
            Push();
    }

    /// <summary>For the template. The particles fly along the angles' z.</summary>
    public void Emit(ParticleStyle style, Vector3 place, Vector3 angles = default)
    {
        var source = Object.AddChild("Emitter", place);
        source.LocalAngles = angles;
        _emitters.Add(source.Add(new ParticleEmitter(style, Spots.Puffs())));
    }
}

public sealed class StunEffects : ITemplateSet
{
    public const string Stars = "DizzyStarsEffect";
    public const string Sparks = "ShockSparksEffect";
    public const string Frost = "FrostMistEffect";
    public const string Rainbow = "RainbowSpewEffect";

    private static readonly uint[] RainbowColors = [0xFF5A5A, 0xFFA63F, 0xFFE94A, 0x5FDB6A, 0x4FB4FF, 0xB07CFF];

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
            root.Add(new StunEffect(turnsWithHim: false) { Spin = 200 });
            var (star, gold, ink) = (Star(0.15f), new Material(Color.Hex(0xFFD84A), Shading.Unlit), new Material(Shading.Outline));
            ink.Set("_OutlineColor", SkinColors.Ink);
            ink.Set("_OutlineWidth", 2f);
            // Four stars, at 0, 90, 180 and 270 degrees. Place and angles turn by the same yaw, so
            // each star's z points away from the middle.
            for (var yaw = 0; yaw < 360; yaw += 90)
            {
                var place = root.AddChild("Star", Vector3.Transform(new Vector3(0, 0.45f, 0.42f), Rotations.FromAngles(0, yaw)));
                place.LocalAngles = new Vector3(0, yaw, 0);
                place.Add(new MeshRenderer(star, gold, ink) { CastsShadow = false });
            }
        });
        AddCloud(Sparks,
            Tinted(Cloud with { Rate = 90, Lifetime = (0.1f, 0.3f), Speed = (1, 3), Size = (0.04f, 0.1f), FadeIn = 0 }, 0xBDF1FF));
        AddCloud(Frost, Tinted(Cloud with { Size = (0.05f, 0.1f), Pull = new Vector3(0, -0.5f, 0) }, 0xE6F7FF));
        content.AddTemplate(Rainbow, root =>
        {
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
            // Six colours have the indices 0 to 5, so taking off 2.5 centres them: they start from
            // -0.075 to 0.075 across and fan out from -7.5 to 7.5 degrees. With another number of
            // colours, 2.5 must become half of the count less one.
            foreach (var (index, color) in RainbowColors.Index())
                effect.Emit(Tinted(stream, color, fadesTo: 0.8f), new Vector3((index - 2.5f) * 0.03f, 0, 0),
                    new Vector3(0, (index - 2.5f) * 3, 0));
        });

        void AddCloud(string key, ParticleStyle style) =>
            content.AddTemplate(key, root => root.Add(new StunEffect(turnsWithHim: false)).Emit(style, Vector3.UnitY * 1.1f));
    }

    /// <summary>Five points, thick in the middle, upright across its z.</summary>
    private static Mesh Star(float radius)
    {
        // The rim has ten corners, 36 degrees apart, by turns at the full radius and at 0.45 of
        // it: 0.15 and 0.0675 for a radius of 0.15.
        List<Vertex> vertices = [];
        var rim = Enumerable.Range(0, 10).Select(corner => Vector3.Transform(
            Vector3.UnitY * radius * (corner % 2 == 0 ? 1 : 0.45f), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, corner * MathF.Tau / 10)))
                .ToList();
        for (var corner = 0; corner < rim.Count; corner++)
        {
            var (here, next) = (rim[corner], rim[(corner + 1) % rim.Count]);
            // Each edge of the rim is joined to a peak in front and one behind. The back takes the
            // edge the other way round, so that its normal points outward too.
            AddFace(here, next, Vector3.UnitZ * radius * 0.3f);
            AddFace(next, here, Vector3.UnitZ * radius * -0.3f);
        }

        // The faces share no corners, as each needs its own flat normal: 10 edges, 2 faces and 3
        // corners make 60 vertices, listed in order.
        return new Mesh([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);

        void AddFace(Vector3 first, Vector3 second, Vector3 third)
        {
            var normal = Vector3.Normalize(Vector3.Cross(second - first, third - first));
            vertices.AddRange([new(first, normal, default), new(second, normal, default), new(third, normal, default)]);
        }
    }

    /// <summary>
    /// Both colours are replaced, together with any alpha the style had.
    /// </summary>
    private static ParticleStyle Tinted(ParticleStyle style, uint color, float fadesTo = 0) =>
        style with { StartColor = Color.Hex(color), EndColor = Color.Hex(color, fadesTo) };
}
