namespace Gloamvale.Game.Data.Cloud;

/// <summary>Uploads when the player turns away from the game, and when it is closed.</summary>
public sealed class CloudSyncLifecycle(CloudSyncController controller, Runtime runtime) : IInitializable, IDisposable
{
    public void Initialize() => runtime.FocusChanged += OnFocusChanged;

    /// <summary>The scene has ended by now and saved its last. There is no later chance, so the interval doesn't count.</summary>
    public void Dispose()
    {
        runtime.FocusChanged -= OnFocusChanged;
        controller.SyncNowAsync().Forget(runtime.Log);
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            controller.UploadIfChangedAsync().Forget(runtime.Log);
    }
}
