using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Online.Account;

/// <summary>Finds the server and signs the player in when something online is first needed, once for all who ask.</summary>
public sealed class PvPServicesBootstrap(OnlineAccount account, ServerAddress address, LocalServer localServer, PvPLog log)
{
    private Task? _pending;
    private bool _isInitialized;

    public bool IsReady => account.IsSignedIn;

    public Task EnsureSignedInAsync()
    {
        if (IsReady)
            return Task.CompletedTask;

        if (_pending is not { IsCompleted: false })
            _pending = RunAsync();
        return _pending;
    }

    private async Task RunAsync()
    {
        try
        {
            if (!_isInitialized)
            {
                log.Info("svc: initialize (state=Uninitialized)");
                if (!address.IsChosen)
                    await localServer.EnsureRunning();
                _isInitialized = true;
            }
            log.Info("svc: sign in anonymously (profile=default)");
            await account.SignInAsync();
            log.Info($"svc: ready player={account.PlayerId}");
        }
        catch (Exception error)
        {
            log.Error($"svc: failed {error.GetType().Name}: {error.Message}");
            throw;
        }
    }
}
