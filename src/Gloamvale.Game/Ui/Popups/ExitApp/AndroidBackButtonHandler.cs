using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.ExitApp;

/// <summary>
/// The back key: it closes the modal windows on top, or else asks whether to leave the game. On a pad, Start does the same; the east
/// button is the key of a window's way out, and closes one. Bind it with its interfaces.
/// </summary>
public sealed class AndroidBackButtonHandler(
    IWindowHandler windows, IConfigHolder config, InputManagerBase input, InterfaceSystem ui) : IInitializable, IDisposable
{
    public const Key TargetButton = Key.Escape;

    /// <summary>A button that has these as its keys takes them while it can be pressed, like the HUD's settings button.</summary>
    public static readonly IReadOnlyList<Key> BackKeys = [TargetButton, Key.PadStart];

    private static readonly WindowType[] ExceptionWindows =
        [WindowType.RebornVehicle, WindowType.PopupReborn, WindowType.PopupRebornV2, WindowType.PopupRebornLevel4];

    private static readonly Key[] Keys = [.. BackKeys, Key.PadEast];

    /// <summary>A key that was pressed in the scene before and is let go in this one isn't meant for it.</summary>
    private bool _hasBeenPressed;

    private bool IsHeeded =>
        _hasBeenPressed && !ui.TookCancelKey && config is { IsInit: true, CommonConfig.isShowExitPopup: true }
            && !windows.IsOpen(WindowType.ExitAppPopup);

    private IWindowController? ClosableTop =>
        windows.GetTopWindow() is { } top && top.View.Has(WindowAttribute.Modal) && !ExceptionWindows.Contains(top.Type) ? top : null;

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
        if (IsHeeded && ClosableTop is { } top && !HasJustCome(top))
            top.Back();
    }

    private void OnPressEscape()
    {
        if (!IsHeeded)
            return;

        if (ClosableTop is not { } top)
            windows.OpenWindow(WindowType.ExitAppPopup);
        else if (!HasJustCome(top))
            CloseAll();
    }

    /// <summary>The window has come unasked a moment ago, so that this press wasn't meant for it.</summary>
    private static bool HasJustCome(IWindowController window) => window.View.Canvas is { DeafTime: > 0, IsNew: true };

    /// <summary>Ends at one that stays open, or that a closed one has led to: the player has to see it.</summary>
    private void CloseAll()
    {
        for (IWindowController? last = null; ClosableTop is { } top && top != last && (last is null || !top.View.Canvas.IsNew); last = top)
            top.Back();
    }
}
