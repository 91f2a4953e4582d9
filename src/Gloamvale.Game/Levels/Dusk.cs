/*
 * Holds the light, sky and fog settings of the evening and builds the particle effects that go
 * with it. Level1Scene takes Atmosphere as it is, while Level1Ambience calls AddSmoke and
 * AddFireflies for places it finds in the level. The Add methods make their styles anew on each
 * call and hang the emitters on the object they are given or, for fire, on new children of it.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Levels;

/// <summary>The valley's evening: a low, warm sun in the south-west against blue and violet.</summary>
public static class Dusk
{
    public static Atmosphere Atmosphere { get; } = new()
    {
        SunBearing = 232,
        SunHeight = 20,
        Sunlight = new Color(1.04f, 0.74f, 0.4f),
        Skylight = new Color(0.5f, 0.52f, 0.74f),
        Groundlight = new Color(0.43f, 0.38f, 0.5f),
        IndoorLight = new Color(0.56f, 0.5f, 0.56f),
        BakedLight = 1.3f,
        Zenith = Color.Hex(0x2F3474),
        Horizon = Color.Hex(0xC088AE),
        SunGlow = Color.Hex(0xFFAA5C),
        Clouds = 0.62f,
        Stars = 0.8f,
        Fog = Color.Hex(0x74669F),
        FogDistance = 130,
    };

    public static void AddSmoke(SceneObject chimney)
    {
        // Pull has no upward part, so it only bends the smoke sideways. The end colour has opacity
        // 0, so a puff fades out instead of vanishing at once.
        var style = new ParticleStyle
        {
            Rate = 2.5f,
            Cone = 10,
            Lifetime = (5, 7),
            Speed = (0.6f, 0.9f),
            Size = (0.5f, 0.8f),
            Growth = 3.5f,
            Pull = new Vector3(0.14f, 0, 0.04f),
            StartColor = Color.Hex(0xE8BCC0, 0.5f),
            EndColor = Color.Hex(0x9A84BC, 0),
            FadeIn = 0.08f,
        };
        chimney.Add(new ParticleEmitter(style, Spots.Puffs())).PlayInFull();
    }

    /// <summary>Flames and sparks, as wide as a hearth.</summary>
    public static void AddFire(SceneObject embers)
    {
        var flames = new ParticleStyle
        {
            Rate = 34,
            Area = new Vector3(0.6f, 0.05f, 0.15f),
            Cone = 8,
            Lifetime = (0.5f, 0.9f),
            Speed = (0.25f, 0.5f),
            Size = (0.35f, 0.6f),
            Growth = 0.3f,
            Pull = new Vector3(0, 0.7f, 0),
            StartColor = Color.Hex(0xFFB43C),
            EndColor = Color.Hex(0xE8480C, 0.3f),
            FadeIn = 0.15f,
        };
        // Sparks keep the flames' area, lifetime, pull, colours and fade-in, so a change to those
        // above changes both.
        var sparks = flames with { Rate = 4, Cone = 25, Speed = (0.6f, 1), Size = (0.05f, 0.08f), Growth = 0.7f };
        var glow = new Material(Shading.Unlit) { Blend = Blend.Additive, Picture = Spots.Flame() };
        // Each style gets a child object of its own, while both emitters share the one glow
        // material.
        foreach (var style in new[] { flames, sparks })
            embers.AddChild("Fire").Add(new ParticleEmitter(style, glow) { Reach = 20 }).PlayInFull();
    }

    public static void AddFireflies(SceneObject middle, Vector3 area)
    {
        // Rate follows the ground area, so a larger place isn't sparser: 10 by 10 gives 100 / 40 =
        // 2.5. The height, area.Y, has no part in it.
        var style = new ParticleStyle
        {
            Rate = area.X * area.Z / 40,
            Area = area,
            Lifetime = (3, 6),
            Speed = (0.1f, 0.35f),
            Size = (0.14f, 0.24f),
            StartColor = Color.Hex(0xF4F08A),
            EndColor = Color.Hex(0xFFB347, 0),
            FadeIn = 0.25f,
        };
        middle.Add(new ParticleEmitter(style, middle.Runtime.Drawing.SharedShine) { Reach = 20 });
    }
}
