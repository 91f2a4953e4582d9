using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Ui.Menu.Cloud;

/// <summary>What the status row's button does: it turns cloud save back on, or syncs now. The row's status tells how it went.</summary>
public static class CloudSyncButton
{
    private const float CloudEnableTimeout = 15;

    public static void Press(CloudSyncController cloud, Runtime runtime) =>
        (cloud.Status == CloudSyncStatus.OptedOut ? EnableAsync(cloud, runtime.Scheduler) : cloud.SyncNowAsync()).Forget(runtime.Log);

    private static async Task EnableAsync(CloudSyncController cloud, Scheduler scheduler)
    {
        using var patience = new CancellationTokenSource();
        if (!await scheduler.Within(CloudEnableTimeout, cloud.EnableAsync(patience.Token)))
            patience.Cancel();
    }
}
