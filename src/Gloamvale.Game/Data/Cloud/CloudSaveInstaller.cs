/*
 * Registers the cloud save services in the container, from sign-in and state store to the
 * controller and the parts that follow it.
 */
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Data.Cloud;

public sealed class CloudSaveInstaller(bool isJustRestored) : IInstaller
{
    private static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public void Install(Container container)
    {
        container.Bind<IAuthenticateUser, FakeAuthenticateUser>();
        container.Bind<IProgressSummaryProvider, GloamvaleProgressSummaryProvider>();
        container.Bind<ICloudSaveSettings, GloamvaleCloudSaveSettings>();
        container.Bind<ICloudSyncStateStore, PlayerPrefsCloudSyncStateStore>();
        container.Bind<IAppRestarter, AppRestarter>();
        container.Bind<SaveSnapshotStorage>();
        // These values belong to this run, so they are passed by hand. With isJustRestored true,
        // the controller's sync at start asks the player where it would otherwise restore and
        // restart again.
        container.Bind<CloudSyncController>().WithArguments(new CloudClient(BuildInfo.Get().version, Platform, isJustRestored));
        container.BindInterfaces<CloudSaveAnalyticsReporter>();
        container.BindInterfaces<CloudSyncLifecycle>();
    }
}
