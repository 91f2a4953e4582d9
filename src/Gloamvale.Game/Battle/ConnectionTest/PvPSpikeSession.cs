using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Brings two games together over a relay, without any rules, and measures the line between them.</summary>
public sealed class PvPSpikeSession : Component, IUpdate
{
    public const int MaxPlayers = 2;

    private const string Idle = "Idle";
    private const float RttSampleSeconds = 2;

    [Inject] private readonly NetworkWorld _network = null!;
    [Inject] private readonly RelaySessionService _relay = null!;
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly TimeProvider _calendar = null!;

    private PvPNetworkLogContext _context = null!;
    private double _nextSample;

    public string State { get; private set; } = Idle;

    public string? LastError { get; private set; }

    public bool IsBusy { get; private set; }

    public bool IsConnected => _network.IsListening;

    public string? JoinCode => _relay.JoinCode;

    public string? Region => _relay.Region;

    public IPvPLogContext Line => _context;

    public int AppRttMs => OwnPing?.LastAppRttMs ?? -1;

    private PvPPing? OwnPing => _network.Of<PvPPing>(_network.LocalId);

    private bool HasRemotePeer => _network.IsHost ? _network.Clients.Count > 1 : _network.IsConnected;

    public void Host() => HostAsync().Forget(Log);

    public void Join(string code) => JoinAsync(code).Forget(Log);

    public void Ping()
    {
        if (OwnPing is { } ping)
            ping.SendPing();
        else
            _log.Warn("spike: ping skipped, no local player");
    }

    public void Leave()
    {
        _log.Info($"spike: leave (state={State})");
        _network.ShutDown();
        State = Idle;
    }

    public void Update()
    {
        if (!IsConnected || Clock.UnscaledTime < _nextSample)
            return;

        _nextSample = Clock.UnscaledTime + RttSampleSeconds;
        _log.Info(_network.IsHost ? $"rtt_sample players={_network.Clients.Count}" : $"rtt_sample connected={_network.IsConnected}");
        if (HasRemotePeer)
            OwnPing?.SendPing();
    }

    protected override void OnStart()
    {
        _log.Context = _context = new PvPNetworkLogContext(_network);
        _network.Approve = Approve;
        _network.ServerStarted += OnServerStarted;
        _network.ClientConnected += OnClientConnected;
        _network.ClientDisconnected += OnClientDisconnected;
        _network.TransportFailed += OnTransportFailed;
        _network.Stopped += OnStopped;
        _log.Info($"spike: ready app={BuildInfo.Get().version} platform={Environment.OSVersion.Platform} device={Runtime.Desktop.GraphicsDevice}");
    }

    protected override void OnDestroy()
    {
        _network.Approve = null;
        _network.ServerStarted -= OnServerStarted;
        _network.ClientConnected -= OnClientConnected;
        _network.ClientDisconnected -= OnClientDisconnected;
        _network.TransportFailed -= OnTransportFailed;
        _network.Stopped -= OnStopped;
        if (_log.Context == _context)
            _log.Context = null;
        _log.EndMatch();
    }

    private async Task HostAsync()
    {
        if (!BeginOperation("Allocating"))
            return;

        try
        {
            var code = await _relay.HostAsync(MaxPlayers);
            _log.BeginMatch(PvPMatchIds.ForSpike(code), PvPRole.Host);
            StartNetwork();
            State = "Hosting";
            _log.Info($"spike: host started code={PvPJoinCode.Shortened(code)} region={Region}");
        }
        catch (Exception error)
        {
            Fail("host", PvPRole.Host, error);
        }
        finally
        {
            IsBusy = false;
        }
    }

    private async Task JoinAsync(string typed)
    {
        if (!PvPJoinCode.TryNormalize(typed, out var code))
        {
            LastError = $"Invalid code '{typed}'";
            _log.Warn($"spike: {LastError}");
            return;
        }

        if (!BeginOperation("Joining"))
            return;

        try
        {
            _log.BeginMatch(PvPMatchIds.ForSpike(code), PvPRole.Client);
            await _relay.JoinAsync(code);
            State = "Connecting";
            StartNetwork();
            _log.Info($"spike: client started code={PvPJoinCode.Shortened(code)} region={Region}");
        }
        catch (Exception error)
        {
            Fail("join", PvPRole.Client, error);
        }
        finally
        {
            IsBusy = false;
        }
    }

    private bool BeginOperation(string label)
    {
        if (IsBusy || IsConnected)
        {
            _log.Warn($"spike: '{label}' ignored (busy={IsBusy} connected={IsConnected})");
            return false;
        }

        (IsBusy, LastError, State) = (true, null, label);
        return true;
    }

    private void StartNetwork()
    {
        // The scene may have ended while the server was asked.
        Token.ThrowIfCancellationRequested();
        if (!_network.Start(_relay.Access!))
            throw new InvalidOperationException("The network could not be started.");
    }

    private void Fail(string operation, PvPRole role, Exception error)
    {
        (LastError, State) = ($"{operation} failed: {error.Message}", Idle);
        if (_log.MatchId is null)
            _log.BeginMatch($"spike-failed-{_calendar.GetUtcNow().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}", role);
        _log.Error($"spike: {operation} failed {error.GetType().Name}: {error.Message}");
        _network.ShutDown();
    }

    private string? Approve(JoinRequest request)
    {
        var connected = _network.Clients.Count;
        var isApproved = PvPSpikeApprovalRules.CanJoin(connected, MaxPlayers);
        _log.Info($"approval: client={request.Client} payload_bytes={request.Data.Length} connected={connected} approved={isApproved}");
        return isApproved ? null : "full";
    }

    private void OnServerStarted() => _log.Info("net: server started");

    private void OnClientConnected(ulong client)
    {
        if (_network.IsHost)
            SpikePlayer.SpawnOnHost(Runtime, client, slot: _network.Clients.Count - 1);
        else
            State = "Connected";
        _log.Info($"net: client connected id={client} local={client == _network.LocalId}");
    }

    private void OnClientDisconnected(ulong client)
    {
        var (reason, isLocal) = (_network.DisconnectReason, client == _network.LocalId);
        _log.Info($"net: client disconnected id={client} local={isLocal} reason={(string.IsNullOrEmpty(reason) ? "-" : reason)}");
        if (!_network.IsHost && isLocal)
            (LastError, State) = (string.IsNullOrEmpty(reason) ? "Disconnected" : reason, Idle);
    }

    private void OnTransportFailed()
    {
        LastError = "Transport failure";
        _log.Error("net: transport failure");
    }

    private void OnStopped(bool wasHost)
    {
        _log.Info($"net: {(wasHost ? "server" : "client")} stopped host={wasHost}");
        State = Idle;
    }
}
