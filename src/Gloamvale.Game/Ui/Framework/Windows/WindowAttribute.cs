namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Traits that a window's template lists. They are identities, never combined as bits.</summary>
public enum WindowAttribute
{
    None = 1,

    /// <summary>Blocks the windows below, down to and including the next modal one.</summary>
    Modal = 2,

    /// <summary>Keeps its own drawing order and is not counted when other windows are placed.</summary>
    IgnoreSort = 4,

    /// <summary>Fitted to the screen's safe area.</summary>
    IphoneXAdapt = 8,

    /// <summary>Refused while offline.</summary>
    InternetDependable = 16,

    /// <summary>Every open instance has its own controller, view and container.</summary>
    AsTransient = 32,

    OpenWithSingleTouch = 64,

    /// <summary>Held back while prompt messages are blocked.</summary>
    PromptMessage = 128,

    /// <summary>
    /// Says something in passing: opened again while open, it takes the new data without a further place in the stack, and it never counts
    /// as the top window.
    /// </summary>
    OnePlace = 256,
}
