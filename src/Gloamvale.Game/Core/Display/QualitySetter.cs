/*
 * Rates the device by its memory and the name of its graphics chip, and turns drawing down to
 * match. On waking, Low and SuperLow get plain drawing, and SuperLow also gets a halved render
 * scale. The frame rate limit is set at start, whatever the level.
 */
namespace Gloamvale.Game.Core.Display;

public enum QualityLevel
{
    SuperLow = 0,
    Low = 1,
    Normal = 2,
}

/// <summary>Lowers the drawing quality on a weak device; it never raises it.</summary>
public sealed class QualitySetter : Component
{
    private const int TargetFrameRate = 60;

    private static readonly string[] LowQualityGraphics =
    [
        "GE8100", "GE8300", "GE8320", "GE8322", "IMG8322", "G51", "T820", "T830", "Adreno 306", "Adreno 308", "Adreno 504", "Adreno 505",
        "Adreno 506", "Adreno 509", "Adreno 512", "Adreno 610", "Adreno 612",
    ];

    [Inject] private readonly IDeviceInfo _device = null!;

    /// <summary>
    /// Memory decides first, so 2048 is Low on whatever chip. With 3000, a name that contains "G51"
    /// is Low, and one that contains no listed entry is Normal. The search minds case.
    /// </summary>
    public static QualityLevel GetDesirableQualityLevel(long memoryMegabytes, string graphicsDevice) => memoryMegabytes switch
    {
        <= 1600 => QualityLevel.SuperLow,
        <= 2048 => QualityLevel.Low,
        _ => LowQualityGraphics.Any(graphicsDevice.Contains) ? QualityLevel.Low : QualityLevel.Normal,
    };

    protected override void OnWake()
    {
        var level = GetDesirableQualityLevel(_device.HasRAM, Runtime.Desktop.GraphicsDevice);
        if (level < QualityLevel.Normal)
            Runtime.Drawing.Quality = DrawQuality.Plain;
        if (level == QualityLevel.SuperLow)
            Runtime.Drawing.RenderScale = 0.5f;
    }

    protected override void OnStart() => Runtime.FrameRateLimit = TargetFrameRate;
}
