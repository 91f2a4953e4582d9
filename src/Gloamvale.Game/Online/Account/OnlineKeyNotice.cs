using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Online.Account;

/// <summary>
/// Tells a player whose key was missing or damaged, and who is new to the servers because of that, how to get his account back.
/// </summary>
public sealed class OnlineKeyNotice(OnlineKey key, IWindowHandler windows, Runtime runtime)
{
    public void TryTell()
    {
        if (!key.IsLossUntold)
            return;

        key.IsLossUntold = false;
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(runtime.Texts.Format("CLOUD_KEY_LOST_TEXT", key.FilePath)));
    }
}
