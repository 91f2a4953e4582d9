using System.Net.NetworkInformation;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Core.Web;

/// <summary>The game's one opinion on whether it is online: the probe address answers, or none is set.</summary>
public sealed class InternetCheckerController(Runtime runtime, ServiceAddresses addresses, IWebClient web) : IInternetStatus
{
    private const int RequestTimeIntervals = 20;
    private const int TimeOutRequestTimeIntervals = 4;
    private const int MaxRespondTime = 7;
    private const int NoInternetTimeOut = 10;

    private CancellationTokenSource? _checking;
    private CancellationTokenSource? _timeOut;

    public event Action<bool>? OnInternetStatusChange;

    /// <summary>Raised again and again while the address stays silent, each time after ten seconds of game time.</summary>
    public event Action? OnNoInternetTimeOutEvent;

    public bool HasInternet { get; private set; }

    /// <summary>The first check has ended; until then <see cref="HasInternet"/> says nothing.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>The player knows of the present loss. Kept here, because the scene may change meanwhile.</summary>
    public bool IsLossTold { get; set; }

    /// <summary>Makes every probe fail from now on, to try the game as if the connection had dropped.</summary>
    public bool PretendOffline
    {
        get;
        set
        {
            field = value;
            StartInternetChecking();
        }
    }

    public void StartInternetChecking()
    {
        _checking?.Cancel();
        _checking = new CancellationTokenSource();
        KeepChecking(_checking.Token).Forget(runtime.Log);
    }

    private async Task KeepChecking(CancellationToken token)
    {
        while (true)
        {
            await CheckInternet(token);
            await runtime.Scheduler.Delay(_timeOut is null ? RequestTimeIntervals : TimeOutRequestTimeIntervals, TimeKind.Real, token);
        }
    }

    private async Task CheckInternet(CancellationToken token)
    {
        var address = addresses.Reachability;
        if (address is { IsLoopback: false } && !await runtime.Scheduler.InBackground(NetworkInterface.GetIsNetworkAvailable))
        {
            token.ThrowIfCancellationRequested();
            Conclude(isOnline: false);
            return;
        }

        // Any answer will do, an error page too.
        var isOnline = !PretendOffline
            && (address is null || (await web.Get(address, TimeSpan.FromSeconds(MaxRespondTime), token)).Code != 0);
        token.ThrowIfCancellationRequested();
        if (isOnline)
        {
            _timeOut?.Cancel();
            _timeOut = null;
        }
        else if (_timeOut is null)
        {
            // A timer that runs is left alone: probes can fail faster than it runs out.
            _timeOut = new CancellationTokenSource();
            TimeOut(_timeOut.Token).Forget(runtime.Log);
        }
        Conclude(isOnline);
    }

    private void Conclude(bool isOnline)
    {
        IsInitialized = true;
        IsLossTold &= !isOnline;
        if (HasInternet == isOnline)
            return;

        HasInternet = isOnline;
        runtime.Log.Raise(OnInternetStatusChange, isOnline);
    }

    private async Task TimeOut(CancellationToken token)
    {
        await runtime.Scheduler.Delay(NoInternetTimeOut, token);
        _timeOut = null;
        runtime.Log.Raise(OnNoInternetTimeOutEvent);
    }
}
