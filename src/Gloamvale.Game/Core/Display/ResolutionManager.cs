namespace Gloamvale.Game.Core.Display;

public enum GraphicsQuality
{
    Low = 0,
    Mid = 1,
    High = 2,
}

/// <summary>Draws the world at a stored share of the window's size. The window and the interface keep their resolution.</summary>
public sealed class ResolutionManager(Runtime runtime)
{
    private const string QualityKey = "resolution_prefs";

    public GraphicsQuality Graphics { get; private set; } = GraphicsQuality.High;

    public void Init() => LoadGraphicsSettings(runtime.Settings.GetInt(QualityKey, (int)GraphicsQuality.High));

    public void LoadGraphicsSettings(int index) => SetGraphics(index is 0 or 1 ? (GraphicsQuality)index : GraphicsQuality.High);

    public void SetGraphics(GraphicsQuality quality)
    {
        Graphics = quality;
        runtime.Settings.SetInt(QualityKey, (int)quality);
        runtime.Drawing.RenderScale = ShareOf(quality);
        runtime.Drawing.Quality = DrawQuality.Plain;
    }

    public Vector2 ResolVector(GraphicsQuality quality) => runtime.Desktop.ScreenSize * ShareOf(quality);

    private static float ShareOf(GraphicsQuality quality) => quality switch
    {
        GraphicsQuality.Low => 0.25f,
        GraphicsQuality.Mid => 0.5f,
        _ => 1,
    };
}
