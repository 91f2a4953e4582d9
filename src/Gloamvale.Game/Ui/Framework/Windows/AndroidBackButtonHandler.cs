using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Ui.Framework.Queue;

namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>
/// The back key: it closes the modal window on top, or else asks whether to leave the game, but never in the middle of a film.
/// Over an offer that it can't close it opens the settings, as it does in the level around it.
/// On a pad, Start does the same; the east button only closes, because it has another use in play. Bind it with its interfaces.
/// </summary>
public sealed class AndroidBackButtonHandler(IWindowHandler windows, IConfigHolder config, InputManagerBase input, InterfaceSystem ui,
    PromptMessageWindowValidator prompts, InputState pointer)
    : IInitializable, IDisposable
{
    public const Key TargetButton = Key.Escape;

    /// <summary>A button that has these as its keys takes them while it can be pressed: the HUD's settings button, "Stay".</summary>
    public static readonly IReadOnlyList<Key> BackKeys = [TargetButton, Key.PadStart];

    private static readonly WindowType[] ExceptionWindows =
        [WindowType.RebornVehicle, WindowType.PopupReborn, WindowType.PopupRebornV2, WindowType.PopupRebornLevel4];

    private static readonly Key[] Keys = [.. BackKeys, Key.PadEast];

    /// <summary>A key that was pressed in the scene before and is let go in this one isn't meant for it.</summary>
    private bool _hasBeenPressed;

    private bool IsExceptionOnTop => windows.GetTopWindow() is { } top && ExceptionWindows.Contains(top.Type);

    public void Initialize()
    {
        Array.ForEach(Keys, key => input.SubscribeBtnDown(key, OnDown));
        input.SubscribeBtnUp(TargetButton, OnPressEscape);
        input.SubscribeBtnUp(Key.PadStart, OnPressEscape);
        input.SubscribeBtnUp(Key.PadEast, OnPressPadBack);
    }

    public void Dispose()
    {
        Array.ForEach(Keys, key => input.UnSubscribeBtnDown(key, OnDown));
        input.UnSubscribeBtnUp(TargetButton, OnPressEscape);
        input.UnSubscribeBtnUp(Key.PadStart, OnPressEscape);
        input.UnSubscribeBtnUp(Key.PadEast, OnPressPadBack);
    }

    private void OnDown() => _hasBeenPressed = true;

    private void OnPressPadBack()
    {
        // In play, where he crouches with it, the line stays.
        if (!pointer.IsPointerCaught)
            windows.CloseWindow(WindowType.PopupText);
        if (ClosableTop() is not null)
            OnPressEscape();
    }

    private void OnPressEscape()
    {
        if (!_hasBeenPressed || ui.TookCancelKey || !config.IsInit || !config.CommonConfig.isShowExitPopup || windows.IsOpen(WindowType.ExitAppPopup))
            return;

        // It is a line over the window that he means.
        windows.CloseWindow(WindowType.PopupText);
        if (ClosableTop() is { } top)
        {
            // Nobody hammers this key: once the window is there to be seen, it is meant for it.
            if (top.View.Canvas is not { IgnoresKeysWhileOpening: true, IsNew: true })
                top.Back();
        }
        else if (!prompts.IsLocked)
        {
            windows.OpenWindow(IsExceptionOnTop ? WindowType.SettingsPopup : WindowType.ExitAppPopup);
        }
    }

    private IWindowController? ClosableTop() => windows.HasModalWindows() && !IsExceptionOnTop ? windows.GetTopWindow() : null;
}
