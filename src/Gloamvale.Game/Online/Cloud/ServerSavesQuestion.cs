using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups;
using Gloamvale.Game.Ui.Popups.Confirmation;

namespace Gloamvale.Game.Online.Cloud;

/// <summary>
/// Asks a player whose saves are on somebody's server without his consent whether they shall stay, and deletes them if not.
/// </summary>
public sealed class ServerSavesQuestion(ServerSaves saves, CloudSyncController cloud, FreeMenu menu, IWindowHandler windows, Log log) : ITickable
{
    private bool _isDone;

    public void Tick()
    {
        if (_isDone || !menu.IsThere)
            return;

        _isDone = true;
        if (saves.AreUndecided)
            windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
                "CLOUD_SERVER_ASK_TITLE", "CLOUD_SERVER_ASK_TEXT", "POP_BUT_YES", "POP_BUT_NO", Answer));
        else if (saves.AreLeftBehind)
            saves.LeaveAsync().Forget(log);
    }

    private void Answer(bool areWanted)
    {
        saves.Decide(areWanted);
        (areWanted ? cloud.EnableAsync() : saves.LeaveAsync()).Forget(log);
    }
}
