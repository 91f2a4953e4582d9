using System.Globalization;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The session of a battle: lets players in, and starts and ends what hangs on that.</summary>
public sealed class PvPArenaSession(
    Runtime runtime, Scene scene, IRelaySession relay, PvPSpawner spawner, PvPConfigSource configs, PvPLocalResult localResult, PvPLog log)
    : PvPRelaySession("arena", runtime, scene, relay, log)
{
    public const string DefaultSkinId = "SKIN_DEFAULT";

    private readonly Runtime _runtime = runtime;
    private readonly PvPLog _log = log;
    private readonly Dictionary<PvPBase, int> _departures = [];

    // What this player tells the host, and the battle that he hosts. Set before hosting or joining.
    public string SkinId { get; set; } = DefaultSkinId;

    public string PlayerId { get; set; } = "";

    public string Nickname { get; set; } = "";

    public ushort WeaponMask { get; set; } = PvPWeapons.AllMask;

    public PvPBattleSettings Settings { get; set; } = PvPBattleSettings.Default;

    /// <summary>When the line is lost the session's owner reconnects. Otherwise that ends the match for this player.</summary>
    public bool ReturnsByItself { get; set; }

    /// <summary>Its players come from a lobby, so each of them has an id.</summary>
    public bool IsFromLobby { get; set; }

    /// <summary>The most that were in the battle at one time.</summary>
    public int PlayersInBattle { get; private set; }

    public bool CanStartBattle =>
        Network.IsHost && Match is { State: MatchState.WaitingForPlayers }
        && TeamRules.CanStart(spawner.Roster.Red, spawner.Roster.Green, spawner.Roster.TeamSize);

    protected override int MaxPlayers => Settings.MaxPlayers;

    protected override byte[] JoinData => new PvPConnectionPayload(PvPVersion.Current, SkinId, WeaponMask, PlayerId, Nickname).ToBytes();

    private PvPMatch? Match => Network.Only<PvPMatch>();

    /// <summary>The host needn't wait until every seat is taken.</summary>
    public bool StartBattle()
    {
        if (!CanStartBattle)
            return false;

        _log.Info($"match: START pressed red={spawner.Roster.Red} green={spawner.Roster.Green} size={spawner.Roster.TeamSize}");
        spawner.StartCountdownOnHost();
        return true;
    }

    public override void Tick()
    {
        if (IsConnected)
            PlayersInBattle = Math.Max(PlayersInBattle, Network.All<NetPlayerState>().Count);
        base.Tick();
    }

    public override void Dispose()
    {
        // The network stops only after the scene, when nobody here listens any more.
        spawner.StopOnHost();
        base.Dispose();
    }

    protected override void OnOpening()
    {
        Network.SecondsToReturn = configs.Current.pvp_reconnect_grace;

        // A client that comes back is still in the same battle.
        if (!ReturnsByItself)
            PlayersInBattle = 0;
    }

    protected override string MatchIdFor(string joinCode) => PvPMatchIds.ForArena(joinCode);

    protected override string? Approve(JoinRequest request)
    {
        // The id must be proven: with another player's id in the payload, a client would take his seat.
        var isProven = PvPConnectionPayload.TryParse(request.Data, out var claimed)
            && claimed.PlayerId is not "" && request.Proves(claimed.PlayerId!);

        // The player's newest line replaces an older one, whose end may not have been noticed yet.
        if (isProven && spawner.Roster.ClientOf(claimed.PlayerId!) is { } older)
            Network.LetGo(older, "replaced");

        var connected = Network.Clients.Count;
        var hasStarted = Match is { State: not MatchState.WaitingForPlayers };
        var verdict = PvPApprovalRules.Evaluate(
            request.Data, PvPVersion.Current, connected, Settings.MaxPlayers, hasStarted, spawner.Roster.MayReturn, out var payload);

        if (verdict is ApprovalReject.None && !isProven && (IsFromLobby || payload.PlayerId is not ""))
            verdict = ApprovalReject.BadPayload;
        if (verdict is ApprovalReject.None)
            spawner.RememberPayload(request.Client, payload);

        _log.Info(
            $"approval: client={request.Client} {payload} connected={connected} "
            + $"approved={verdict is ApprovalReject.None} reject={verdict}");
        return verdict is ApprovalReject.None ? null : PvPApprovalRules.ReasonText(verdict);
    }

    protected override void OnServerStarted()
    {
        base.OnServerStarted();
        _log.Info($"net: battle {Settings}");
        var config = configs.Current.ToMatchConfig(Settings.TeamSize);
        Network.SecondsToReturn = config.ReconnectGraceSeconds;
        spawner.StartMatchOnHost(config, Settings);
    }

    protected override void OnClientConnected(ulong client)
    {
        base.OnClientConnected(client);
        if (!Network.IsHost)
        {
            localResult.Clear();
            return;
        }

        spawner.SpawnPlayerOnHost(client);
        if (TeamRules.IsFull(spawner.Roster.Red, spawner.Roster.Green, spawner.Roster.TeamSize))
            spawner.StartCountdownOnHost();
    }

    protected override void OnClientDisconnected(ulong client)
    {
        base.OnClientDisconnected(client);
        if (Network.IsHost)
        {
            spawner.Roster.TryGet(client, out var team, out _);
            spawner.RemovePlayerOnHost(client);
            CheckTeamLater(team, client).Forget(_runtime.Log);
            return;
        }

        if (ReturnsByItself || Match is not { State: MatchState.Countdown or MatchState.Playing or MatchState.Overtime })
            return;

        var outcome = TeamRules.OutcomeWhenHostLeft(PlayersInBattle);
        localResult.Set(outcome, TeamRules.ReasonWhenHostLeft(PlayersInBattle));
        _log.Info($"match: host left during the match, players={PlayersInBattle} local result={outcome} (client-side)");
    }

    protected override void OnStopped(bool wasHost)
    {
        base.OnStopped(wasHost);
        if (wasHost)
            spawner.StopOnHost();
    }

    /// <summary>After the grace period, a team that is still empty forfeits.</summary>
    private async Task CheckTeamLater(PvPBase team, ulong client)
    {
        if (Match is not { State: not (MatchState.WaitingForPlayers or MatchState.Finished) } match)
            return;

        var departure = _departures[team] = _departures.GetValueOrDefault(team) + 1;
        var seconds = match.Config.ReconnectGraceSeconds;
        _log.Info(string.Create(CultureInfo.InvariantCulture, $"match: client={client} left, team check in {seconds}s"));

        // While the host is silent nobody can come back, so the period stands still.
        for (var left = seconds; left > 0; left -= match.IsHostMissed ? 0 : _runtime.Clock.Delta)
            await _runtime.Scheduler.NextFrame(match.Token);

        // If another player has left the team since, its period runs anew.
        var forfeits = departure == _departures[team] && TeamRules.TeamThatForfeits(spawner.Roster.Red, spawner.Roster.Green) == team;
        _log.Info($"match: team check red={spawner.Roster.Red} green={spawner.Roster.Green} forfeits={(forfeits ? $"{team}" : "-")}");
        if (forfeits)
            match.ForfeitOnHost(team);
    }
}
