using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups;

namespace Gloamvale.Game.Online.Account;

/// <summary>
/// Tells a player whose key was missing or damaged, and who is new to the servers because of that, how to get his account back.
/// </summary>
public sealed class OnlineKeyNotice(OnlineKey key, FreeMenu menu, IWindowHandler windows, Runtime runtime) : ITickable
{
    public void Tick()
    {
        if (!key.IsLossUntold || !menu.IsThere)
            return;

        key.IsLossUntold = false;
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(runtime.Texts.Format("CLOUD_KEY_LOST_TEXT", key.FilePath)));
    }
}
