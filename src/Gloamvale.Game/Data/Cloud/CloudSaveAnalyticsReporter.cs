/*
 * Forwards each event of the cloud sync controller to analytics, under a fixed name and with the
 * controller's short result. It listens from Initialize until Dispose.
 */
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Data.Cloud;

public sealed class CloudSaveAnalyticsReporter(CloudSyncController controller, AnalyticProvider analytics) : IInitializable, IDisposable
{
    public const string ConflictShownEvent = "cloud_conflict_shown";

    /// <summary>
    /// A new CloudSyncEvent needs its name here, or Publish throws when the controller reports it.
    /// </summary>
    public static string EventName(CloudSyncEvent syncEvent) => syncEvent switch
    {
        CloudSyncEvent.Start => "cloud_start",
        CloudSyncEvent.SignIn => "cloud_sign_in",
        CloudSyncEvent.Upload => "cloud_upload",
        CloudSyncEvent.Restore => "cloud_restore",
        CloudSyncEvent.ConflictChoice => "cloud_conflict_choice",
        CloudSyncEvent.Delete => "cloud_delete",
        CloudSyncEvent.Transfer => "cloud_transfer",
        _ => throw new ArgumentOutOfRangeException(nameof(syncEvent)),
    };

    public void Initialize() => controller.EventOccurred += Publish;

    /// <summary>
    /// Unsubscribing matters because the controller's event would otherwise keep this object alive
    /// and publishing.
    /// </summary>
    public void Dispose() => controller.EventOccurred -= Publish;

    private void Publish(CloudSyncEvent syncEvent, string result) =>
        analytics.GetEvent<ICloudSaveDesignAe>().Publish(EventName(syncEvent), result);
}
