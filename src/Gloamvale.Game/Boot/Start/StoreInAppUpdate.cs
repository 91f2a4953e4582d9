namespace Gloamvale.Game.Boot.Start;

public enum UpdateAvailability
{
    Unknown = 0,
    UpdateNotAvailable = 1,
    UpdateAvailable = 2,
    DeveloperTriggeredUpdateInProgress = 3,
}

/// <param name="FailureCode">The store's code when it could not answer.</param>
public readonly record struct UpdateInfo(UpdateAvailability Availability, bool AllowsImmediateUpdate = false, string? FailureCode = null);

/// <summary>The update service of the store that the game was installed from.</summary>
public interface IUpdateService
{
    Task<UpdateInfo> GetUpdateInfo();

    /// <summary>Runs the store's own flow, which must keep the downloaded asset packs.</summary>
    Task<(string Status, string? Error)> UpdateImmediately();
}

/// <summary>The desktop game comes from no store that could update it.</summary>
public sealed class NoUpdateService : IUpdateService
{
    public Task<UpdateInfo> GetUpdateInfo() => Task.FromResult(new UpdateInfo(UpdateAvailability.UpdateNotAvailable));

    public Task<(string Status, string? Error)> UpdateImmediately() => throw new NotSupportedException("There is no store.");
}

/// <summary>Lets the store update the game before it starts. Whatever the store does, the start goes on.</summary>
public sealed class StoreInAppUpdate(IUpdateService store, Scheduler scheduler, Log log)
{
    private const float InfoTimeout = 5;

    public async Task TryImmediateUpdate()
    {
        try
        {
            var request = store.GetUpdateInfo();
            if (await scheduler.Within(InfoTimeout, request))
                await Follow(await request);
            else
                log.Info("InAppUpdate: no answer from Google Play, starting as usual");
        }
        catch (Exception error)
        {
            log.Warning("InAppUpdate: " + error.Message);
        }
    }

    private async Task Follow(UpdateInfo info)
    {
        if (info.FailureCode is not null)
        {
            log.Info($"InAppUpdate: no update info ({info.FailureCode}), starting as usual");
            return;
        }

        log.Info($"InAppUpdate: {info}");
        var isDue = info.Availability is UpdateAvailability.UpdateAvailable or UpdateAvailability.DeveloperTriggeredUpdateInProgress;
        if (!isDue || !info.AllowsImmediateUpdate)
            return;

        var (status, error) = await store.UpdateImmediately();
        log.Info($"InAppUpdate: finished with status={status} error={error}");
    }
}
