namespace Gloamvale.Engine.Drawing;

/// <summary>Sun, sky and fog. A light's colour is what a white wall shows under that light alone.</summary>
public sealed record Atmosphere
{
    /// <summary>Where the sun stands, in degrees from +Z towards +X.</summary>
    public float SunBearing { get; init; } = 215;

    /// <summary>Degrees above the horizon.</summary>
    public float SunHeight { get; init; } = 45;

    public Color Sunlight { get; init; } = Color.Hex(0xD8CDB4);

    /// <summary>What falls from above, in sun and shade alike.</summary>
    public Color Skylight { get; init; } = Color.Hex(0x9CA8C4);

    /// <summary>What the ground throws back.</summary>
    public Color Groundlight { get; init; } = Color.Hex(0x857E7C);

    /// <summary>Takes the sky's place in rooms, for things that have no baked light.</summary>
    public Color IndoorLight { get; init; } = Color.Hex(0xA89A94);

    /// <summary>Turns the lamp light that is baked into meshes up or down.</summary>
    public float BakedLight { get; init; } = 1;

    public Color Zenith { get; init; } = Color.Hex(0x4F86D0);
    public Color Horizon { get; init; } = Color.Hex(0xC4DAEC);

    /// <summary>The sky and the fog around the sun.</summary>
    public Color SunGlow { get; init; } = Color.Hex(0xFFF1D6);

    /// <summary>0 to 1.</summary>
    public float Clouds { get; init; } = 0.4f;

    /// <summary>0 to 1.</summary>
    public float Stars { get; init; }

    public Color Fog { get; init; } = Color.Hex(0xBCD0E4);

    /// <summary>The distance at which nearly half of a thing's colour is fog.</summary>
    public float FogDistance { get; init; } = 250;

    /// <summary>Moving things further from the camera than this cast no shadow.</summary>
    public float ShadowDistance { get; init; } = 40;

    public Vector3 ToSun => Vector3.Transform(Vector3.UnitZ, Rotations.FromAngles(-SunHeight, SunBearing));

    /// <summary>The way of a shadow for each metre that it falls.</summary>
    internal Vector3 ShadowFall => -ToSun / MathF.Max(ToSun.Y, 0.1f);
}
