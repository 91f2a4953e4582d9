/*
 * Asks the player to restart by hand once a restore has taken place. The controller's event leads
 * to Show, which opens an error popup and hands itself over as the popup's callback, so the
 * request comes back when that is called.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>Where the program can't restart itself, keeps asking the player to: whatever is played now would be replaced.</summary>
public sealed class CloudSaveRestartPresenter(CloudSyncController controller, IWindowHandler windows, Runtime runtime)
    : IInitializable, IDisposable
{
    public void Initialize() => controller.EventOccurred += OnSyncEvent;

    public void Dispose() => controller.EventOccurred -= OnSyncEvent;

    private void OnSyncEvent(CloudSyncEvent syncEvent, string result)
    {
        // Other events, and a restore that needs no manual restart, pass without a popup.
        if (syncEvent == CloudSyncEvent.Restore && controller.NeedsManualRestart)
            Show();
    }

    private void Show()
    {
        runtime.Log.Info("CloudSync: asking the player to close and reopen the game");
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(runtime.Texts.Get("CLOUD_RESTART_TEXT"), Show));
    }
}
