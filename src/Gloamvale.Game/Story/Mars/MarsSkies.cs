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
}
