/*
 * Supplies the light, sky and fog of Level1MinecraftScene: the sun stands exactly where Dusk has
 * it, but there are no clouds, and the fog distance is 500 instead of 130.
 */
namespace Gloamvale.Game.Levels.Level1;

/// <summary>Under a blanket, by the light of a torch.</summary>
public static class Blanket
{
    public static Atmosphere Atmosphere { get; } = new()
    {
        SunBearing = 232,
        SunHeight = 20,
        Sunlight = new Color(1.2f, 0.92f, 0.58f),
        Skylight = new Color(0.52f, 0.44f, 0.52f),
        Groundlight = new Color(0.5f, 0.4f, 0.36f),
        IndoorLight = new Color(0.6f, 0.5f, 0.48f),
        BakedLight = 1.2f,
        Zenith = Color.Hex(0x3A2A58),
        Horizon = Color.Hex(0x9C5A6E),
        SunGlow = Color.Hex(0xFFC880),
        Clouds = 0,
        Stars = 1,
        Fog = Color.Hex(0x7A4A66),
        FogDistance = 500,
    };
}
