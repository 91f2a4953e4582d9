/*
 * Runs a relay connection from the first attempt to the end, while a subclass decides who may
 * join, how many, and how the log is named. HostAsync and JoinAsync both pass through Open, which
 * takes one attempt at a time, waits for the relay, starts the network and turns an exception into
 * LastError and a result of false. After that the network's events move State, and Tick samples
 * the round trip. Initialize must run before the first attempt, since it sets the approval and
 * subscribes to the events; Dispose undoes both.
 */
using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Connection;

/// <summary>Hosts over a relay or joins a host there, says how that stands, and measures the line.</summary>
/// <param name="name">Begins its lines in the log.</param>
public abstract class PvPRelaySession(string name, Runtime runtime, Scene scene, IRelaySession relay, PvPLog log)
    : IInitializable, ITickable, IDisposable
{
    private const double RttSampleSeconds = 2;

    private readonly PvPNetworkLogContext _line = new(runtime.Network);
    private double _nextRttSample;

    /// <summary>
    /// Here a host goes from Idle through Allocating to Hosting, and a client from Idle through
    /// Joining and Connecting to Connected. Subclasses may set it too.
    /// </summary>
    public string State { get; protected set; } = "Idle";

    /// <summary>For the player, until the next attempt.</summary>
    public string? LastError { get; protected set; }

    /// <summary>
    /// Covers only the work inside Open. A client that still waits for the host's approval is no
    /// longer busy.
    /// </summary>
    public bool IsBusy { get; private set; }

    /// <summary>
    /// Says only that the network is listening. Whether a client was let in shows in State, which
    /// OnClientConnected sets.
    /// </summary>
    public bool IsConnected => Network.IsListening;

    public string? JoinCode => relay.JoinCode;

    public string? Region => relay.Region;

    public IPvPLogContext Line => _line;

    /// <summary>Frames included; -1 before it is known.</summary>
    public int AppRttMs => OwnPing?.LastAppRttMs ?? -1;

    protected NetworkWorld Network => runtime.Network;

    /// <summary>
    /// Null while the local player has no such object, so callers must allow for that.
    /// </summary>
    protected PvPPing? OwnPing => Network.Of<PvPPing>(Network.LocalId);

    protected abstract int MaxPlayers { get; }

    /// <summary>What the host is told with the wish to join.</summary>
    protected virtual byte[] JoinData => [];

    public virtual void Initialize()
    {
        log.Context = _line;
        Network.Approve = Approve;
        Network.ServerStarted += OnServerStarted;
        Network.ClientConnected += OnClientConnected;
        Network.ClientDisconnected += OnClientDisconnected;
        Network.TransportFailed += OnTransportFailed;
        Network.Stopped += OnStopped;
        log.Info($"{name}: ready app={BuildInfo.Get().version} platform={Environment.OSVersion.Platform} "
            + $"device={runtime.Desktop.GraphicsDevice}");
    }

    /// <param name="region">Null lets the service choose.</param>
    /// <param name="matchId">Names the log; by default it follows from the join code.</param>
    public Task<bool> HostAsync(string? region = null, string? matchId = null) => Open("host", "Allocating", "Hosting", async () =>
    {
        // With a given id the log begins before the relay is asked and catches its failure too.
        // Without one the id needs the join code, which is there only after the answer.
        if (matchId is not null)
            log.BeginMatch(matchId, PvPRole.Host);
        var code = await relay.HostAsync(MaxPlayers, region);
        if (matchId is null)
            log.BeginMatch(MatchIdFor(code), PvPRole.Host);
    });

    /// <summary>True when the request is on its way. Whether the host lets this player in shows later.</summary>
    public async Task<bool> JoinAsync(string joinCode, string? matchId = null)
    {
        if (!PvPJoinCode.TryNormalize(joinCode, out var code))
        {
            // Turned down before Open, so State and a running attempt stay as they are.
            LastError = $"Invalid code '{joinCode}'";
            log.Warn($"{name}: {LastError}");
            return false;
        }

        return await Open("join", "Joining", "Connecting", async () =>
        {
            log.BeginMatch(matchId ?? MatchIdFor(code), PvPRole.Client);
            await relay.JoinAsync(code);
        });
    }

    public void Leave()
    {
        log.Info($"{name}: leave (state={State})");
        Network.ShutDown();
        State = "Idle";
    }

    public virtual void Tick()
    {
        if (!IsConnected || runtime.Clock.UnscaledTime < _nextRttSample)
            return;

        // Counted from now and not from the time that was due, so a long frame is not followed by
        // a burst of samples.
        _nextRttSample = runtime.Clock.UnscaledTime + RttSampleSeconds;
        log.Info(Network.IsHost ? $"rtt_sample players={Network.Clients.Count}" : $"rtt_sample connected={Network.IsConnected}");
        OwnPing?.SendPing();
    }

    public virtual void Dispose()
    {
        Network.Approve = null;
        Network.ServerStarted -= OnServerStarted;
        Network.ClientConnected -= OnClientConnected;
        Network.ClientDisconnected -= OnClientDisconnected;
        Network.TransportFailed -= OnTransportFailed;
        Network.Stopped -= OnStopped;
        // Another session may have put its own context there since, and that one must stay.
        if (log.Context == _line)
            log.Context = null;
        log.EndMatch();
    }

    /// <summary>Null admits the client, a text says why not.</summary>
    protected abstract string? Approve(JoinRequest request);

    /// <summary>Names the log of a match that has no lobby.</summary>
    protected abstract string MatchIdFor(string joinCode);

    protected virtual void OnServerStarted() => log.Info("net: server started");

    protected virtual void OnClientConnected(ulong client)
    {
        log.Info($"net: client connected id={client} local={client == Network.LocalId}");
        if (!Network.IsHost)
            State = "Connected";
    }

    protected virtual void OnClientDisconnected(ulong client)
    {
        var reason = Network.DisconnectReason;
        log.Info($"net: client disconnected id={client} local={client == Network.LocalId} reason={(reason == "" ? "-" : reason)}");
        // For a host a leaving client changes nothing here, as it goes on hosting. An empty reason
        // becomes "Disconnected", so that the player has something to read.
        if (!Network.IsHost)
            (LastError, State) = (reason == "" ? "Disconnected" : reason, "Idle");
    }

    protected virtual void OnStopped(bool wasHost)
    {
        log.Info($"net: {(wasHost ? "server" : "client")} stopped host={wasHost}");
        // LastError is left alone, so the reason for the end can still be shown.
        State = "Idle";
    }

    /// <summary>
    /// Called once an attempt is accepted and State is set, but before the relay is asked.
    /// </summary>
    protected virtual void OnOpening()
    {
    }

    private void OnTransportFailed()
    {
        LastError = "Transport failure";
        log.Error("net: transport failure");
    }

    private async Task<bool> Open(string operation, string begun, string done, Func<Task> findRelay)
    {
        // An ignored attempt returns before anything is set, so it can't overwrite the state or
        // error of the one that runs.
        if (IsBusy || IsConnected)
        {
            log.Warn($"{name}: '{begun}' ignored (busy={IsBusy} connected={IsConnected})");
            return false;
        }

        (IsBusy, LastError, State) = (true, null, begun);
        OnOpening();
        try
        {
            await findRelay();

            // The scene may have ended while the server was asked.
            scene.Token.ThrowIfCancellationRequested();
            // Must be in place before Start, since it goes out with the wish to join.
            Network.JoinData = JoinData;

            // Set first, since the host is connected inside the call.
            State = done;
            // Thrown so that a refused start takes the same way out through Fail as any other
            // error.
            if (!Network.Start(relay.Access!))
                throw new InvalidOperationException($"starting the {operation} returned false");

            log.Info($"{name}: {operation} started code={PvPJoinCode.Shortened(relay.JoinCode!)} region={Region}");
            return true;
        }
        catch (Exception error)
        {
            Fail(operation, error);
            return false;
        }
        finally
        {
            IsBusy = false;
        }
    }

    private void Fail(string operation, Exception error)
    {
        (LastError, State) = ($"{operation} failed: {error.Message}", "Idle");
        // A cancelled attempt, as when the scene ends, resets the state but is not logged as an
        // error. The scene is checked before Network.Start, so in that case no network has been
        // started yet.
        if (error is OperationCanceledException)
            return;

        // Hosting without a match id can fail before any log was begun. One is then begun under a
        // name made from the UTC time, so that the error has a place to go.
        if (log.MatchId is null)
        {
            log.BeginMatch(
                string.Create(CultureInfo.InvariantCulture, $"{name}-failed-{runtime.Calendar.GetUtcNow():yyyyMMdd-HHmmss}"),
                operation == "host" ? PvPRole.Host : PvPRole.Client);
        }
        log.Error($"{name}: {operation} failed {error.GetType().Name}: {error.Message}\n{error.StackTrace}");
        Network.ShutDown();
    }
}
