using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>Opens a level's heads-up windows. Only levels have one.</summary>
public interface IHudLoader
{
    IReadOnlyList<WindowType> Windows { get; }
}

/// <summary>Holds modal windows back until the level's heads-up windows are open, so that none of those lands on top of them.</summary>
public sealed class HudDependentWindowValidator(IWindowHandler windows, WindowBuilder builder, IHudLoader? hudLoader = null)
    : IOpenWindowValidator
{
    private List<(WindowType Type, object? OpenData)> _windowsToShow = [];

    private bool IsHudOpen => hudLoader is null || hudLoader.Windows.All(windows.IsOpen);

    public bool IsHolding(WindowType type) => _windowsToShow.Exists(held => held.Type == type);

    public async Task<bool> Validate(WindowType type, object? openData)
    {
        // The error that is to be shown may be the very reason why the rest will never open.
        if (IsHudOpen || type == WindowType.ErrorPopup || !await builder.HasAttribute(type, WindowAttribute.Modal))
            return true;

        _windowsToShow.Add((type, openData));
        if (_windowsToShow.Count == 1)
            windows.OpenWindowEvent += OnWindowOpen;
        return false;
    }

    private void OnWindowOpen(WindowType type)
    {
        if (!IsHudOpen)
            return;

        windows.OpenWindowEvent -= OnWindowOpen;
        (var held, _windowsToShow) = (_windowsToShow, []);
        held.ForEach(window => windows.OpenWindow(window.Type, window.OpenData));
    }
}
