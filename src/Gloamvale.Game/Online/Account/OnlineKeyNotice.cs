using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups;

namespace Gloamvale.Game.Online.Account;

/// <summary>Tells whoever has become a new player to the servers, because his key was missing or damaged, how to get his account back.</summary>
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
