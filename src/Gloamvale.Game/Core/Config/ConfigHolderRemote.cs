namespace Gloamvale.Game.Core.Config;

/// <summary>Lays the backend's values over the built-in records. It becomes ready after the first fetch, however that ends.</summary>
public sealed class ConfigHolderRemote : ConfigHolderBase, IBackendInitObserver
{
    private readonly Runtime _runtime;
    private readonly ConfigHolderSavesDataHolder _saves;
    private IRemoteConfig? _remote;

    public ConfigHolderRemote(Runtime runtime, BackendServicesFacade backend, ConfigHolderSavesDataHolder saves) : base(runtime)
    {
        _runtime = runtime;
        _saves = saves;
        backend.Attach(this);
    }

    public void OnBackendInit(BackendApp app)
    {
        _remote = app.RemoteConfig;
        _remote.Updated += Clear;
        Fetch(_remote).Forget(_runtime.Log);
    }

    protected override string? GetJsonInternal(string name) => _remote?.GetValue(name);

    private async Task Fetch(IRemoteConfig remote)
    {
        try
        {
            // Values that were fetched for another version may not fit this one.
            var version = BuildInfo.Get().version;
            var isNewVersion = _saves.Data.lastVersion != version;
            _saves.Data.lastVersion = version;

            if (!await remote.Fetch(bypassCache: isNewVersion))
                _runtime.Log.Warning("OnFetchComplete was unsuccessful");
        }
        finally
        {
            Clear();
            IsInit = true;
        }
    }
}
