using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Alert;

namespace Gloamvale.Game.Boot.Packs;

/// <summary>What a download has to say to the player.</summary>
public sealed class AssetPackAlerts(IWindowHandler windows, Runtime runtime)
{
    /// <summary>Ends when the player wants to try again; cancelling takes the alert away.</summary>
    public Task ShowNetworkError(CancellationToken token = default) => Ask("LOADING_SPACE_NO_INTERNET", "POP_BUT_TRY_AGAIN", token);

    public Task ShowSuccess() => Ask("LOADING_SPACE_SUCCESS", "LOADING_SPACE_GAME", default);

    /// <summary>Its button ends the game.</summary>
    public void ShowFailure(AssetPackFailure failure) => Open(
        failure == AssetPackFailure.InsufficientStorage ? "LOADING_SPACE_NOT_ENOUGH_SPACE" : "LOADING_SPACE_ERROR",
        "LOADING_SPACE_OK",
        () => runtime.Quit());

    private void Open(string topic, string acceptKey, Action? onAccept = null) =>
        windows.OpenWindow(WindowType.AlertPopup, new AlertPopupData($"{topic}_TITLE", $"{topic}_TEXT", acceptKey, onAccept));

    // Waits for the window and not for its button, so that an alert which is closed in any other way holds nobody up.
    private async Task Ask(string topic, string acceptKey, CancellationToken token)
    {
        Open(topic, acceptKey);
        if (windows.GetTopWindow() is not AlertPopupController alert)
            return;

        var opening = alert.ConcreteView.Token;
        await runtime.Scheduler.Until(() => opening.IsCancellationRequested, token).Quietly();
        if (!opening.IsCancellationRequested)
            alert.Close();
    }
}
