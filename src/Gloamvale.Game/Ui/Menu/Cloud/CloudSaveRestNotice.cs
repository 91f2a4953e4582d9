using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>Says once in a run that cloud save rests until the player does something about it.</summary>
public sealed class CloudSaveRestNotice(CloudSyncController cloud, IWindowHandler windows, Runtime runtime)
{
    private bool _isTold;

    public void TryTell()
    {
        var isOutdated = cloud.Status == CloudSyncStatus.GameOutdated;
        if (_isTold || !(isOutdated || runtime.Settings.IsUnreadable))
            return;

        _isTold = true;
        windows.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(isOutdated
            ? runtime.Texts.Get("CLOUD_OUTDATED_TEXT")
            : runtime.Texts.Format("CLOUD_NO_SETTINGS_TEXT", runtime.Settings.FilePath)));
    }
}
