namespace Gloamvale.Game.Ui.Framework.Windows;

public sealed record WindowCanvasConfig
{
    public Vector2 ReferenceResolution { get; init; } = new(1920, 1080);

    /// <summary>By default a window follows the screen's height, and shrinks further on a screen that is too narrow for it.</summary>
    public CanvasFit ScreenMatchMode { get; init; } = CanvasFit.Expand;

    public float Match { get; init; } = 1;

    /// <summary>How far above the top window it is placed; with <see cref="WindowAttribute.IgnoreSort"/>, its order.</summary>
    public int OrderRange { get; init; } = 1;

    /// <summary>Whether the pointer is free while it is open. Left out, that is so for modal windows.</summary>
    public bool? NeedsPointer { get; init; }
}
