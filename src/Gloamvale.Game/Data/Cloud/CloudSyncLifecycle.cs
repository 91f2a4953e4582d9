namespace Gloamvale.Game.Data.Cloud;

/// <summary>Uploads when the player turns away from the game, and when it is closed.</summary>
public sealed class CloudSyncLifecycle(CloudSyncController controller, Runtime runtime) : IInitializable, IDisposable
{
    private const float SecondsAtTheEnd = 5;

    public void Initialize() => runtime.FocusChanged += OnFocusChanged;

    /// <summary>The scene has ended by now and saved its last.</summary>
    public void Dispose()
    {
        runtime.FocusChanged -= OnFocusChanged;
        var upload = UploadTheLast();
        upload.Forget(runtime.Log);
        runtime.Scheduler.Finish(upload, SecondsAtTheEnd);
    }

    private async Task UploadTheLast()
    {
        // One may be under way that began before the last save.
        while (controller.Status == CloudSyncStatus.Busy)
            await Task.Yield();
        await controller.UploadIfChangedAsync(isLast: true);
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            controller.UploadIfChangedAsync().Forget(runtime.Log);
    }
}
