/*
 * Holds the popups on either side of deleting the cloud copy: Ask wants a confirmation, and
 * ShowResult says how it ended. Neither deletes anything; that is up to the caller's onConfirmed,
 * after which the caller shows the result.
 */
using Gloamvale.Engine.Texts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;

namespace Gloamvale.Game.Ui.Menu.Cloud;

public static class CloudSaveDeleteDialog
{
    public static void Ask(IWindowHandler windows, Action onConfirmed)
    {
        var question = new ConfirmationPopupData(
            "CLOUD_DELETE_TITLE", "CLOUD_DELETE_TEXT", CloudSaveStatusText.DeleteTerm, "CLOUD_DELETE_CANCEL",
            OnAnswer, closeButtonEnabled: true, destroys: true);
        windows.OpenWindow(WindowType.ConfirmationPopup, question);

        // A refusal ends here, and the caller isn't told of it.
        void OnAnswer(bool accepted)
        {
            if (accepted)
                onConfirmed();
        }
    }

    public static void ShowResult(IWindowHandler windows, TextTables texts, bool deleted) =>
        windows.OpenWindow(WindowType.SimplePopupText, texts.Get(deleted ? "CLOUD_DELETE_DONE" : "CLOUD_DELETE_FAILED"));
}
