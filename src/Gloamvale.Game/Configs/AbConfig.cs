using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Configs;

/// <summary>Switches of running experiments.</summary>
public struct AbConfig
{
    public bool correctParseMarker;
    public bool tutorialHotStart;
    public WindowTypeOverride[]? windowTypeOverride;
}

/// <summary>Opening one window opens another instead.</summary>
public struct WindowTypeOverride
{
    public string? tag; // Not read.
    public WindowType original;
    public WindowType @override;
}
