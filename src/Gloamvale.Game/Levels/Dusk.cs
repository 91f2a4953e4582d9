using Gloamvale.Game.Core;

namespace Gloamvale.Game.Levels;

/// <summary>The valley's evening: a low, warm sun in the south-west against blue and violet.</summary>
public static class Dusk
{
    public static Atmosphere Atmosphere { get; } = new()
    {
        SunBearing = 232,
        SunHeight = 20,
        Sunlight = new Color(1.02f, 0.76f, 0.44f),
        Skylight = new Color(0.6f, 0.6f, 0.8f),
        Groundlight = new Color(0.52f, 0.44f, 0.54f),
        IndoorLight = new Color(0.68f, 0.58f, 0.58f),
        Zenith = Color.Hex(0x2F3474),
        Horizon = Color.Hex(0xB784AE),
        SunGlow = Color.Hex(0xFFB870),
        Clouds = 0.45f,
        Stars = 0.8f,
        Fog = Color.Hex(0x7F6CA6),
        FogDistance = 150,
    };

    /// <summary>Small things indoors end at 12 m, walls and furniture at 25 m.</summary>
    public static void LimitDistances(Camera camera)
    {
        camera.LayerDistances[Layers.InteriorStuff] = 12;
        camera.LayerDistances[Layers.InteriorCull] = 25;
    }
}
