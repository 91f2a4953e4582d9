/*
 * Describes the level's skies as fixed atmospheres, plus a Sunrise that blends away from one of
 * them. Space and Sunrise are copies of BlueDawn with some values replaced, so a change to
 * BlueDawn reaches both. Sunrise expects a share from 0 to 1: at 0.5 the sun stands at 15.5,
 * halfway between 10 and 21, and Stars is 0.5. The share is not clamped here, and one above 1
 * would make Stars negative. SunBearing, IndoorLight, Clouds and FogDistance stay as BlueDawn has
 * them throughout the sunrise.
 */
namespace Gloamvale.Game.Story.Mars;

/// <summary>The level's light, and that of its last film.</summary>
public static class MarsSkies
{
    /// <summary>The sun is still behind the volcano. On Mars the sky is peach, and blue only around the sun.</summary>
    public static Atmosphere BlueDawn { get; } = new()
    {
        SunBearing = 1,
        SunHeight = 10,
        Sunlight = new Color(0.5f, 0.78f, 1.1f),
        Skylight = new Color(0.56f, 0.55f, 0.76f),
        Groundlight = new Color(0.58f, 0.42f, 0.48f),
        IndoorLight = new Color(0.66f, 0.58f, 0.64f),
        BakedLight = 1.3f,
        Zenith = Color.Hex(0x2E2A62),
        Horizon = Color.Hex(0xF2A58C),
        SunGlow = Color.Hex(0x4FA8F0),
        Clouds = 0.2f,
        Stars = 1,
        Fog = Color.Hex(0xB9788E),
        FogDistance = 330,
    };

    /// <summary>
    /// What is not named here comes from BlueDawn: SunHeight, Skylight, Groundlight, IndoorLight
    /// and BakedLight. BlueDawn has to stay above this property, because static initializers run
    /// from top to bottom and the copy would otherwise be made before BlueDawn has its value.
    /// </summary>
    public static Atmosphere Space { get; } = BlueDawn with
    {
        SunBearing = 110,
        Sunlight = new Color(1.1f, 1, 0.95f),
        Zenith = Color.Hex(0x0C0A24),
        Horizon = Color.Hex(0x3A2460),
        SunGlow = Color.Hex(0x28285C),
        Clouds = 0,
        Stars = 2,
        Fog = Color.Hex(0x8A4468),
        FogDistance = 3000,
    };

    /// <summary>The moon stands where the sun would.</summary>
    public static Atmosphere ValleyNight { get; } = new()
    {
        SunBearing = 215,
        SunHeight = 35,
        Sunlight = new Color(0.24f, 0.33f, 0.6f),
        Skylight = new Color(0.2f, 0.23f, 0.46f),
        Groundlight = new Color(0.14f, 0.14f, 0.3f),
        Zenith = Color.Hex(0x141A50),
        Horizon = Color.Hex(0x4C4C98),
        SunGlow = Color.Hex(0x2A3070),
        Clouds = 0.25f,
        Stars = 1.5f,
        Fog = Color.Hex(0x2E3068),
        FogDistance = 170,
    };

    /// <summary>The only morning that the player ever sees there.</summary>
    public static Atmosphere ValleyMorning { get; } = new()
    {
        SunBearing = 140,
        SunHeight = 24,
        Sunlight = new Color(0.85f, 0.72f, 0.5f),
        Skylight = new Color(0.66f, 0.72f, 0.86f),
        Groundlight = new Color(0.6f, 0.58f, 0.56f),
        BakedLight = 0,
        Zenith = Color.Hex(0x5A9CE0),
        Horizon = Color.Hex(0xFCE4C8),
        Clouds = 0.5f,
        Fog = Color.Hex(0xD4DCEC),
        FogDistance = 220,
    };

    /// <summary>From the blue dawn, at 0, to the first day of spring.</summary>
    public static Atmosphere Sunrise(float share) => BlueDawn with
    {
        SunHeight = float.Lerp(BlueDawn.SunHeight, 21, share),
        Sunlight = Color.Lerp(BlueDawn.Sunlight, new Color(1.15f, 1, 0.72f), share),
        Skylight = Color.Lerp(BlueDawn.Skylight, new Color(0.92f, 0.86f, 0.88f), share),
        Groundlight = Color.Lerp(BlueDawn.Groundlight, new Color(0.9f, 0.7f, 0.6f), share),
        BakedLight = float.Lerp(BlueDawn.BakedLight, 0.6f, share),
        Zenith = Color.Lerp(BlueDawn.Zenith, Color.Hex(0xE89C94), share),
        Horizon = Color.Lerp(BlueDawn.Horizon, Color.Hex(0xFFD8A8), share),
        SunGlow = Color.Lerp(BlueDawn.SunGlow, Color.Hex(0x8CCCF4), share),
        Stars = 1 - share,
        Fog = Color.Lerp(BlueDawn.Fog, Color.Hex(0xF0B498), share),
    };
}
