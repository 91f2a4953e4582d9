using Gloamvale.Game.Levels.Level2;

namespace Gloamvale.Game.Levels.Arenas;

/// <summary>
/// The light of the places in which matches are played. Men are drawn twice under a sun that casts shadows, so none does.
/// </summary>
public static class ArenaSkies
{
    /// <summary>A clear night with the moon in the north-west, over lanterns.</summary>
    public static Atmosphere AppleNight { get; } = new()
    {
        SunBearing = 318,
        SunHeight = 48,
        Sunlight = new Color(0.3f, 0.36f, 0.56f),
        Skylight = new Color(0.31f, 0.34f, 0.58f),
        Groundlight = new Color(0.24f, 0.21f, 0.34f),
        IndoorLight = new Color(0.42f, 0.36f, 0.36f),
        BakedLight = 1.5f,
        Zenith = Color.Hex(0x141A48),
        Horizon = Color.Hex(0x4C4A8C),
        SunGlow = Color.Hex(0xA8B8E8),
        Clouds = 0.35f,
        Stars = 1,
        Fog = Color.Hex(0x353A70),
        FogDistance = 130,
        ShadowDistance = 0,
    };

    /// <summary>Under ground, but light enough to see an enemy who comes out of the dark.</summary>
    public static Atmosphere CiderCellar { get; } = Level2Scene.Underground with
    {
        IndoorLight = new Color(0.95f, 0.9f, 1.05f),
        BakedLight = 1.8f,
        FogDistance = 90,
    };
}
