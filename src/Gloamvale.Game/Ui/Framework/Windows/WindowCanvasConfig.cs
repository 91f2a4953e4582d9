namespace Gloamvale.Game.Ui.Framework.Windows;

public enum CanvasRenderMode
{
    /// <summary>Over the whole picture.</summary>
    Overlay = 0,

    /// <summary>Fills the camera's view from within the scene, so that things can stand before it.</summary>
    Camera = 1,

    /// <summary>Stands in the scene, where the window puts its canvas. One unit is a metre before the canvas is scaled.</summary>
    World = 2,
}

public sealed record WindowCanvasConfig
{
    /// <summary>For a window that comes over the game by itself.</summary>
    public static readonly WindowCanvasConfig Unasked = new() { ComesUnasked = true };

    public Vector2 ReferenceResolution { get; init; } = new(1920, 1080);

    public CanvasRenderMode RenderMode { get; init; }

    /// <summary>Metres before the camera, with <see cref="CanvasRenderMode.Camera"/>.</summary>
    public float PlaneDistance { get; init; } = 1;

    /// <summary>By default a window follows the screen's height, and shrinks further on a screen that is too narrow for it.</summary>
    public CanvasFit ScreenMatchMode { get; init; } = CanvasFit.Expand;

    public float Match { get; init; } = 1;

    /// <summary>How far above the top window it is placed; with <see cref="WindowAttribute.IgnoreSort"/>, its order.</summary>
    public int OrderRange { get; init; } = 1;

    /// <summary>Whether the pointer is free while it is open. Left out, that is so for modal windows.</summary>
    public bool? NeedsPointer { get; init; }

    /// <summary>
    /// The player may be hammering a button of the game: at first it takes no press, neither of the pointer nor of a key.
    /// </summary>
    public bool ComesUnasked { get; init; }
}
