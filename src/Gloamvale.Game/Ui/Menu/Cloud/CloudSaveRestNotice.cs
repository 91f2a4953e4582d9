using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>Says once in a run, when the main menu is free, that cloud save rests until the player does something about it.</summary>
public sealed class CloudSaveRestNotice(CloudSyncController cloud, FreeMenu menu, IWindowHandler windows, Runtime runtime) : ITickable
{
    private bool _isTold;

    public void Tick()
    {
        var isOutdated = cloud.Status == CloudSyncStatus.GameOutdated;
        if (_isTold || !(isOutdated || runtime.Settings.IsUnreadable) || !menu.IsThere)
            return;

        _isTold = true;
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(isOutdated
            ? runtime.Texts.Get("CLOUD_OUTDATED_TEXT")
            : runtime.Texts.Format("CLOUD_NO_SETTINGS_TEXT", runtime.Settings.FilePath)));
    }
}
