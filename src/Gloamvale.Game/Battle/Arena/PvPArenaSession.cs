using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>Hosts a battle or joins one, lets players in, and starts and ends what hangs on that.</summary>
public sealed class PvPArenaSession(
    Runtime runtime, Scene scene, IRelaySession relay, PvPSpawner spawner, PvPConfigSource configs, PvPLocalResult localResult, PvPLog log)
    : IInitializable, ITickable, IDisposable
{
    public const string DefaultSkinId = "SKIN_DEFAULT";

    private const double RttSampleSeconds = 2;

    private readonly PvPNetworkLogContext _context = new(runtime.Network);
    private double _nextRttSample;

    public string State { get; private set; } = "Idle";

    /// <summary>For the player, until the next attempt.</summary>
    public string? LastError { get; private set; }

    public bool IsBusy { get; private set; }

    // What this player says about himself, and the battle that he hosts. Set before hosting or joining.
    public string SkinId { get; set; } = DefaultSkinId;

    public string PlayerId { get; set; } = "";

    public string Nickname { get; set; } = "";

    public ushort WeaponMask { get; set; } = PvPWeapons.AllMask;

    public PvPBattleSettings Settings { get; set; } = PvPBattleSettings.Default;

    /// <summary>Whoever leads the session tries to bring the player back. Otherwise a lost line is the match's end.</summary>
    public bool ReturnsByItself { get; set; }

    /// <summary>The most that were in the battle at one time.</summary>
    public int PlayersInBattle { get; private set; }

    public string? JoinCode => relay.JoinCode;

    public string? Region => relay.Region;

    public bool IsConnected => Network.IsListening;

    public bool CanStartBattle =>
        Network.IsHost && Match is { State: MatchState.WaitingForPlayers }
        && TeamRules.CanStart(spawner.Roster.Red, spawner.Roster.Green, spawner.Roster.TeamSize);

    private NetworkWorld Network => runtime.Network;

    private PvPMatch? Match => Network.Only<PvPMatch>();

    public void Initialize()
    {
        log.Context = _context;
        Network.Approve = Approve;
        Network.ServerStarted += OnServerStarted;
        Network.ClientConnected += OnClientConnected;
        Network.ClientDisconnected += OnClientDisconnected;
        Network.TransportFailed += OnTransportFailed;
        Network.Stopped += OnStopped;
        log.Info($"arena: ready app={BuildInfo.Get().version} platform={Environment.OSVersion.Platform}");
    }

    /// <param name="region">Null lets the service choose.</param>
    /// <param name="matchId">Names the log; by default it follows from the join code.</param>
    public Task<bool> HostAsync(string? region = null, string? matchId = null) => Open("host", "Allocating", "Hosting", async () =>
    {
        if (matchId is not null)
            log.BeginMatch(matchId, PvPRole.Host);
        var code = await relay.HostAsync(Settings.MaxPlayers, region);
        if (matchId is null)
            log.BeginMatch(PvPMatchIds.ForArena(code), PvPRole.Host);
    });

    /// <summary>True when the request is on its way. Whether the host lets this player in shows later.</summary>
    public async Task<bool> JoinAsync(string joinCode, string? matchId = null)
    {
        if (!PvPJoinCode.TryNormalize(joinCode, out var code))
        {
            LastError = $"Invalid code '{joinCode}'";
            log.Warn($"arena: {LastError}");
            return false;
        }

        return await Open("join", "Joining", "Connecting", async () =>
        {
            log.BeginMatch(matchId ?? PvPMatchIds.ForArena(code), PvPRole.Client);
            await relay.JoinAsync(code);
        });
    }

    public void Leave()
    {
        log.Info($"arena: leave (state={State})");
        Network.ShutDown();
        State = "Idle";
    }

    /// <summary>The host needn't wait until every seat is taken.</summary>
    public bool StartBattle()
    {
        if (!CanStartBattle)
            return false;

        log.Info($"match: START pressed red={spawner.Roster.Red} green={spawner.Roster.Green} size={spawner.Roster.TeamSize}");
        spawner.StartCountdownOnHost();
        return true;
    }

    public void Tick()
    {
        if (!IsConnected)
            return;

        PlayersInBattle = Math.Max(PlayersInBattle, Network.All<NetPlayerState>().Count);
        if (runtime.Clock.UnscaledTime < _nextRttSample)
            return;

        _nextRttSample = runtime.Clock.UnscaledTime + RttSampleSeconds;
        log.Info(Network.IsHost ? $"rtt_sample players={Network.Clients.Count}" : $"rtt_sample connected={Network.IsConnected}");
        Network.Of<PvPPing>(Network.LocalId)?.SendPing();
    }

    public void Dispose()
    {
        Network.Approve = null;
        Network.ServerStarted -= OnServerStarted;
        Network.ClientConnected -= OnClientConnected;
        Network.ClientDisconnected -= OnClientDisconnected;
        Network.TransportFailed -= OnTransportFailed;
        Network.Stopped -= OnStopped;

        // The network stops only after the scene, when nobody here listens any more.
        spawner.StopOnHost();
        if (log.Context == _context)
            log.Context = null;
        log.EndMatch();
    }

    private async Task<bool> Open(string operation, string begun, string done, Func<Task> findRelay)
    {
        if (IsBusy || IsConnected)
        {
            log.Warn($"arena: '{begun}' ignored (busy={IsBusy} connected={IsConnected})");
            return false;
        }

        (IsBusy, LastError, State, PlayersInBattle) = (true, null, begun, 0);
        try
        {
            await findRelay();
            scene.Token.ThrowIfCancellationRequested();
            Network.JoinData = new PvPConnectionPayload(BuildInfo.Get().version, SkinId, WeaponMask, PlayerId, Nickname).ToBytes();

            // Set first, since the host is connected inside the call.
            State = done;
            if (!Network.Start(relay.Access!))
                throw new InvalidOperationException($"starting the {operation} returned false");

            log.Info($"arena: {operation} started code={PvPJoinCode.Shortened(relay.JoinCode!)} region={Region} skin={SkinId}");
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
        if (error is OperationCanceledException)
            return;

        if (log.MatchId is null)
        {
            log.BeginMatch(
                string.Create(CultureInfo.InvariantCulture, $"arena-failed-{runtime.Calendar.GetUtcNow():yyyyMMdd-HHmmss}"),
                operation == "host" ? PvPRole.Host : PvPRole.Client);
        }
        log.Error($"arena: {operation} failed {error.GetType().Name}: {error.Message}\n{error.StackTrace}");
        Network.ShutDown();
    }

    private string? Approve(JoinRequest request)
    {
        var connected = Network.Clients.Count;
        var hasStarted = Match is { State: not MatchState.WaitingForPlayers };
        var verdict = PvPApprovalRules.Evaluate(
            request.Data, BuildInfo.Get().version, connected, Settings.MaxPlayers, hasStarted, spawner.Roster.MayReturn, out var payload);

        // Anybody can write another's id into his payload, and would take his seat with it.
        if (verdict is ApprovalReject.None && payload.PlayerId is { Length: > 0 } id && !request.Proves(id))
            verdict = ApprovalReject.BadPayload;
        if (verdict is ApprovalReject.None)
            spawner.RememberPayload(request.Client, payload);

        log.Info(
            $"approval: client={request.Client} {payload} connected={connected} "
            + $"approved={verdict is ApprovalReject.None} reject={verdict}");
        return verdict is ApprovalReject.None ? null : PvPApprovalRules.ReasonText(verdict);
    }

    private void OnServerStarted()
    {
        log.Info("net: server started");
        log.Info($"net: battle {Settings}");
        spawner.StartMatchOnHost(configs.Current.ToMatchConfig(), Settings);
    }

    private void OnClientConnected(ulong id)
    {
        log.Info($"net: client connected id={id} local={id == Network.LocalId}");
        if (!Network.IsHost)
        {
            State = "Connected";
            localResult.Clear();
            return;
        }

        spawner.SpawnPlayerOnHost(id);
        if (TeamRules.IsFull(spawner.Roster.Red, spawner.Roster.Green, spawner.Roster.TeamSize))
            spawner.StartCountdownOnHost();
    }

    private void OnClientDisconnected(ulong id)
    {
        var reason = Network.DisconnectReason;
        log.Info($"net: client disconnected id={id} local={id == Network.LocalId} reason={(reason == "" ? "-" : reason)}");
        if (Network.IsHost)
        {
            spawner.RemovePlayerOnHost(id);
            CheckTeamsLater(id).Forget(runtime.Log);
            return;
        }

        (LastError, State) = (reason == "" ? "Disconnected" : reason, "Idle");
        if (ReturnsByItself || Match is not { State: MatchState.Countdown or MatchState.Playing or MatchState.Overtime })
            return;

        var outcome = TeamRules.OutcomeWhenHostLeft(PlayersInBattle);
        localResult.Set(outcome, TeamRules.ReasonWhenHostLeft(PlayersInBattle));
        log.Info($"match: host left during the match, players={PlayersInBattle} local result={outcome} (client-side)");
    }

    /// <summary>A team that nobody has come back to by then gives up.</summary>
    private async Task CheckTeamsLater(ulong client)
    {
        if (Match is not { State: not (MatchState.WaitingForPlayers or MatchState.Finished) } match)
            return;

        var seconds = match.Config.ReconnectGraceSeconds;
        log.Info(string.Create(CultureInfo.InvariantCulture, $"match: client={client} left, team check in {seconds}s"));
        await runtime.Scheduler.Delay(seconds, match.Token);

        var forfeits = TeamRules.TeamThatForfeits(spawner.Roster.Red, spawner.Roster.Green);
        log.Info($"match: team check red={spawner.Roster.Red} green={spawner.Roster.Green} forfeits={forfeits?.ToString() ?? "-"}");
        if (forfeits is { } team)
            match.ForfeitOnHost(team);
    }

    private void OnTransportFailed()
    {
        LastError = "Transport failure";
        log.Error("net: transport failure");
    }

    private void OnStopped(bool wasHost)
    {
        log.Info($"net: {(wasHost ? "server" : "client")} stopped host={wasHost}");
        if (wasHost)
            spawner.StopOnHost();
        State = "Idle";
    }
}
