/*
 * Turns a quality choice into a render scale, and stores the choice and the window size it is
 * measured against. Init restores a stored choice, or on a first run records the current size and
 * picks High. Both paths end in SetGraphics, which saves the choice, so the next Init finds it.
 */
namespace Gloamvale.Game.Core.Display;

public enum GraphicsQuality
{
    Low = 0,
    Mid = 1,
    High = 2,
}

/// <summary>
/// Draws the world at a stored share of the size that the window first had. The window and the interface keep their resolution.
/// </summary>
public sealed class ResolutionManager(Runtime runtime)
{
    private const string QualityKey = "resolution_prefs";
    private const string WidthKey = "resolution_prefs_X";
    private const string HeightKey = "resolution_prefs_Y";
    private const float SmallestScale = 0.1f;

    public GraphicsQuality Graphics { get; private set; } = GraphicsQuality.High;

    private Vector2 DefaultResolution => new(
        runtime.Settings.GetInt(WidthKey, (int)runtime.Desktop.ScreenSize.X),
        runtime.Settings.GetInt(HeightKey, (int)runtime.Desktop.ScreenSize.Y));

    public void Init()
    {
        if (runtime.Settings.Has(QualityKey))
            LoadGraphicsSettings(runtime.Settings.GetInt(QualityKey));
        else
            SetResolutionFirstTime();
    }

    public void SetResolutionFirstTime()
    {
        runtime.Settings.SetInt(WidthKey, (int)runtime.Desktop.ScreenSize.X);
        runtime.Settings.SetInt(HeightKey, (int)runtime.Desktop.ScreenSize.Y);
        SetGraphics(GraphicsQuality.High);
    }

    /// <summary>
    /// A stored number other than 0 or 1, even an unknown one, becomes High.
    /// </summary>
    public void LoadGraphicsSettings(int index) => SetGraphics(index is 0 or 1 ? (GraphicsQuality)index : GraphicsQuality.High);

    public void SetGraphics(GraphicsQuality quality)
    {
        Graphics = quality;
        runtime.Settings.SetInt(QualityKey, (int)quality);
        // With a stored height of 1080, Mid asks for 540: that is 0.5 in a window 1080 high and
        // 0.25 in one of 2160. High in a window of 720 would give 1.5 and is held at 1.
        runtime.Drawing.RenderScale = Math.Clamp(ResolVector(quality).Y / runtime.Desktop.ScreenSize.Y, SmallestScale, 1);
        runtime.Drawing.Quality = DrawQuality.Plain;
    }

    public Vector2 ResolVector(GraphicsQuality quality) => DefaultResolution * ShareOf(quality);

    private static float ShareOf(GraphicsQuality quality) => quality switch
    {
        GraphicsQuality.Low => 0.25f,
        GraphicsQuality.Mid => 0.5f,
        _ => 1,
    };
}
