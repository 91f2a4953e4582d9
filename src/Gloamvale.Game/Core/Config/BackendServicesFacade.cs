namespace Gloamvale.Game.Core.Config;

/// <summary>The services of a started backend.</summary>
public sealed record BackendApp(IRemoteConfig RemoteConfig);

public interface IBackendInitObserver
{
    void OnBackendInit(BackendApp app);
}

/// <summary>Holds the backend's users back until the start road lets it begin.</summary>
public sealed class BackendServicesFacade(IRemoteConfig remoteConfig, Log log)
{
    private readonly List<IBackendInitObserver> _observers = [];

    public BackendApp? App { get; private set; }

    public void Init()
    {
        if (App is not null)
            return;

        App = new BackendApp(remoteConfig);
        foreach (var observer in _observers)
            log.Guard(observer, observer => observer.OnBackendInit(App));
    }

    public void Attach(IBackendInitObserver observer)
    {
        if (App is null)
            _observers.Add(observer);
        else
            observer.OnBackendInit(App);
    }
}
