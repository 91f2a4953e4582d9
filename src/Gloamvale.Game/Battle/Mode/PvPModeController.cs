/*
 * Leads one player through a battle as a set of phases. Initialize takes the ticket and starts
 * Connect; once in the match, Tick calls ObserveMatch, which keeps the latest score, side and
 * progress and decides when to show a result or to treat the line as lost. A guest in a running
 * battle then goes through Reconnect, while a host asks the server whether the battle was ended
 * without him. The asynchronous steps share _lifetime, which is cancelled on leaving, and
 * HandleError takes that cancellation for a normal end. The kept fields matter because the match
 * object can be gone when the result is worked out.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Wire.Api;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>
/// Tick looks at the match in InMatch alone; the other phases are moved on by the asynchronous
/// methods or by the player.
/// </summary>
public enum PvPModePhase
{
    /// <summary>The arena was opened without a battle from the menu.</summary>
    Idle = 0,
    Connecting = 1,
    InMatch = 2,
    /// <summary>
    /// For guests only: a host whose line breaks has no match to come back to and goes to Error
    /// while he asks the server.
    /// </summary>
    Reconnecting = 3,
    Results = 4,
    /// <summary>
    /// Not final while a question to the server is still open: its answer can turn this into
    /// Results.
    /// </summary>
    Error = 5,
    Leaving = 6,
}

/// <summary>
/// Takes a player who comes from the menu through his battle: into the match, back after a broken line, to the result, and to the menu.
/// </summary>
public sealed class PvPModeController(
    Runtime runtime, Scene scene, PvPSceneFlow flow, PvPBattleTickets tickets, PvPBattleLobby lobby, PvPBattleEntrance entrance,
    PvPArenaSession session, PvPConfigSource configs, PvPLocalResult localResult,
    PvPModeAnalytics analytics, PvPSettlement settlement, PvPLog log)
    : IInitializable, ITickable, IDisposable
{
    /// <summary>Well before the server would end the battle.</summary>
    private const double SecondsBeforeAsking = LobbyResults.SecondsWithoutHost - 5;

    /// <summary>
    /// Counted from the end of a question, not from its start, so a slow answer doesn't bring the
    /// next question closer.
    /// </summary>
    private const double SecondsBetweenQuestions = 1;

    /// <summary>
    /// Linked to the scene, but cancelled earlier when the player leaves, so that a pending step
    /// can't go on while the network shuts down.
    /// </summary>
    private readonly CancellationTokenSource _lifetime = CancellationTokenSource.CreateLinkedTokenSource(scene.Token);
    /// <summary>
    /// In seconds of Clock.RealTime; it stays zero until the first reconnect.
    /// </summary>
    private double _reconnectUntil;
    /// <summary>
    /// As of the last tick with a connection. It is left alone once the line is lost, because it
    /// then decides between coming back and failing.
    /// </summary>
    private bool _isInProgress;
    /// <summary>
    /// The last side and score seen. They outlive the match and player objects, so that a result
    /// can still be settled after the line is lost.
    /// </summary>
    private PvPBase _team;
    private (int Red, int Green) _score;
    private int? _siegeGoal;
    /// <summary>
    /// Keeps questions from overlapping: both ObserveMatch and OnLineLost can start one.
    /// </summary>
    private bool _isAsking;
    private double _nextQuestion;

    public PvPModePhase Phase { get; private set; }

    /// <summary>Otherwise a developer hosts and joins by hand.</summary>
    public bool IsActive => flow.EnteredFromMenu;

    /// <summary>The battle that the player has chosen, also after it has ended.</summary>
    public PvPBattleTicket? Ticket { get; private set; }

    /// <summary>What to say in <see cref="PvPModePhase.Error"/>.</summary>
    public string ErrorTerm { get; private set; } = "";

    /// <summary>There in <see cref="PvPModePhase.Results"/>.</summary>
    public PvPMatchSummary? Summary { get; private set; }

    /// <summary>
    /// Rounded up, so 0 appears only when the time has run out. With a loss at 100 and a grace of
    /// 30, the deadline is 130, and at 112.4 this gives 18.
    /// </summary>
    public int SecondsToReturn => Math.Max(0, (int)Math.Ceiling(_reconnectUntil - runtime.Clock.RealTime));

    public bool IsHost => Ticket?.Role == PvPRole.Host;

    private PvPMatch? Match => runtime.Network.Only<PvPMatch>();

    public void Initialize()
    {
        if (!IsActive)
            return;

        Ticket = tickets.Current;
        if (Ticket is null)
        {
            log.Error("mode: entered an arena without a battle, back to the menu");
            flow.LeaveToMenu("no_battle");
            return;
        }

        configs.ReadRemote();
        session.ReturnsByItself = session.IsFromLobby = true;
        // Before connecting, because ObserveMatch goes to the results as soon as there is an
        // outcome: one left from an earlier battle would end this one at its first tick.
        localResult.Clear();
        lobby.Open(Ticket);
        analytics.Begin(Ticket);
        Connect(Ticket).Forget(runtime.Log);
    }

    /// <summary>
    /// A lost line is handled once, because OnLineLost or the Reconnect it starts changes the phase
    /// before the next tick.
    /// </summary>
    public void Tick()
    {
        if (Phase == PvPModePhase.InMatch)
            ObserveMatch(Match);
    }

    /// <summary>The host needn't wait until every seat is taken.</summary>
    public void StartBattle()
    {
        // The lobby stays open to others when the session refuses to start.
        if (session.StartBattle())
            lobby.Lock();
    }

    /// <summary>Out of a battle that isn't over.</summary>
    public void Leave()
    {
        log.Info($"mode: leave pressed (phase={Phase} inProgress={_isInProgress})");
        analytics.EndQueue(PvPQueueResult.Cancelled);
        if (_isInProgress)
            EndMatch("leave");
        LeaveToMenu("leave");
    }

    /// <summary>From a result, from an error, or while reconnecting.</summary>
    public void BackToMenu()
    {
        EndMatch("disconnect");
        LeaveToMenu("menu");
    }

    /// <summary>The player has said it.</summary>
    public void NoteQuickChat(PvPQuickPhrase phrase)
    {
        if (IsActive)
            analytics.Said(phrase);
    }

    public void Dispose()
    {
        _lifetime.Cancel();
        _lifetime.Dispose();

        // Also when the scene ends otherwise, the lobby must not stay in the list.
        EndBattle("scene_ended");
    }

    private async Task Connect(PvPBattleTicket ticket)
    {
        Phase = PvPModePhase.Connecting;
        // Taken before the wait, since the source may be disposed by the time the entrance
        // answers, and its Token can't be read then.
        var token = _lifetime.Token;
        try
        {
            var isIn = await entrance.EnterAsync(ticket, token);
            // Should the entrance return normally although the player has left meanwhile, the
            // phase would otherwise go from Leaving back to InMatch.
            token.ThrowIfCancellationRequested();
            if (isIn)
            {
                Phase = PvPModePhase.InMatch;
                log.Info($"mode: in the arena {ticket}");
                return;
            }

            log.Warn($"mode: could not start the battle ({session.LastError})");
            analytics.EndQueue(PvPQueueResult.Error);
            Fail("connect_failed", IsHost ? "PvP/CONNECTION_LOST" : "PvP/BATTLE_GONE");
        }
        catch (Exception error)
        {
            HandleError("connect", error);
        }
    }

    /// <summary>
    /// Values are kept first, because the later steps and the results read them. With no match or
    /// player there, the old score and side stay.
    /// </summary>
    private void ObserveMatch(PvPMatch? match)
    {
        var player = runtime.Network.Of<NetPlayerState>(runtime.Network.LocalId);
        (_score, _team) = (match is null ? _score : (match.ScoreRed, match.ScoreGreen), player?.Base ?? _team);
        if (match is not null)
            _siegeGoal = match.Settings.Mode == PvPModeId.Siege ? match.Config.SiegeCapturesToWin : null;
        analytics.Observe(match, player);
        // True on every tick from the countdown on, so these three calls must bear being repeated.
        if (match is { State: not MatchState.WaitingForPlayers })
        {
            analytics.EndQueue(PvPQueueResult.Matched);
            lobby.Lock();
            entrance.CountBattle();
        }

        // Uses the progress of the tick before, as it is renewed only further down. The host's own
        // match is still there, so it is handed over to be held during the question.
        if (IsHost && _isInProgress && !_isAsking && runtime.Clock.RealTime >= _nextQuestion && match is not null
            && (runtime.Network.HostSilence > SecondsBeforeAsking || tickets.IsLobbyClosed))
            AskWhetherItIsOver(match).Forget(runtime.Log);

        // The server has dropped the lobby, as after a long sleep of this computer: nobody would ever come.
        if (IsHost && tickets.IsLobbyClosed && match is { State: MatchState.WaitingForPlayers } && runtime.Network.Clients.Count < 2)
            session.Leave();

        // Once the line is lost there is no match that could tell.
        if (session.IsConnected)
            _isInProgress = match is { State: MatchState.Countdown or MatchState.Playing or MatchState.Overtime };
        // The outcome is checked before the line: if the match ends and the connection breaks in
        // the same tick, the player sees the result and no reconnect.
        if (localResult.Outcome != PvPLocalOutcome.None)
            ShowResults();
        else if (!session.IsConnected && !session.IsBusy)
            OnLineLost(session.LastError ?? "disconnected");
    }

    /// <summary>
    /// Three ways out: a guest in a running battle tries to return, a host in a running battle asks
    /// the server for the end, and anybody whose battle wasn't running gets an error at once.
    /// </summary>
    private void OnLineLost(string reason)
    {
        if (!IsHost && _isInProgress)
        {
            Reconnect(reason).Forget(runtime.Log);
            return;
        }

        log.Warn($"mode: connection lost ({reason})");
        analytics.Disconnected(reason, hasReturned: false);
        analytics.EndQueue(PvPQueueResult.Error);
        if (_isInProgress)
        {
            WaitForResult();
            // A question begun while the line still held goes on, and finds the phase Error when
            // its answer comes.
            if (!_isAsking)
                AskWhetherItIsOver(null).Forget(runtime.Log);
            return;
        }

        EndMatch("disconnect");

        // A host who has left, or a match that is full, isn't shown as a fault of the line.
        Fail("disconnect",
            runtime.Network.HasHostLeft || runtime.Network.IsHostMissed ? "PvP/END_HOST_LEFT"
            : reason is "full" or "started" ? "PvP/BATTLE_GONE"
            : reason == PvPApprovalRules.ReasonText(ApprovalReject.VersionMismatch) ? "PvP/OTHER_VERSION"
            : "PvP/CONNECTION_LOST");
    }

    /// <summary>Shows that the line is lost, until the server can be asked how the battle ended.</summary>
    private void WaitForResult() => (Phase, ErrorTerm) = (PvPModePhase.Error, "PvP/CONNECTION_LOST");

    /// <summary>
    /// Relies on WaitForResult having set the phase to Error, and so changes only what is said
    /// there.
    /// </summary>
    private void GiveUpResult()
    {
        EndMatch("disconnect");
        EndBattle("disconnect");
        ErrorTerm = "PvP/END_UNKNOWN";
    }

    /// <summary>The server may have ended the battle while the host was silent: then the host takes that result.</summary>
    /// <param name="match">Null when the host's own line is lost, too.</param>
    private async Task AskWhetherItIsOver(PvPMatch? match)
    {
        _isAsking = true;
        match?.HoldOnHost(true);
        try
        {
            log.Warn($"mode: silent for {runtime.Network.HostSilence:0}s as the host, asking the server");
            var isOver = await entrance.IsEndedWithoutHostAsync(_lifetime.Token);
            match?.HoldOnHost(false);
            // During the wait the player may have left or the match may have ended by itself; the
            // answer is then out of date and is dropped.
            if (Phase is not (PvPModePhase.InMatch or PvPModePhase.Error) || localResult.Outcome != PvPLocalOutcome.None)
                return;

            if (isOver)
            {
                var (outcome, reason) = TeamRules.ResultOfLostHost(session.PlayersInBattle);
                localResult.Set(outcome, reason);
                // ShowResults follows without a wait, so no tick in InMatch comes between that
                // would take this for a lost line.
                session.Leave();
                ShowResults();
            }
            else if (Phase == PvPModePhase.Error)
            {
                // The battle isn't over for the server, but the host has lost his line and can't
                // learn more. In InMatch nothing happens here, and the match goes on.
                GiveUpResult();
            }
        }
        catch (Exception error)
        {
            HandleError("asking", error);
        }
        finally
        {
            // While one relay is away, all its hosts ask.
            (_isAsking, _nextQuestion) = (false, runtime.Clock.RealTime + SecondsBetweenQuestions);
        }
    }

    private async Task Reconnect(string reason)
    {
        Phase = PvPModePhase.Reconnecting;
        var grace = configs.Current.pvp_reconnect_grace;
        // One deadline for both waits below and for SecondsToReturn: learning the end from the
        // server gets no extra time.
        _reconnectUntil = runtime.Clock.RealTime + grace;
        log.Warn($"mode: connection lost during the match ({reason}), reconnecting for {grace:0}s");
        try
        {
            var end = await entrance.ReturnAsync(Ticket!, _reconnectUntil, _lifetime.Token);
            log.Info($"mode: reconnect ended {end}");
            analytics.Disconnected(reason, hasReturned: end == PvPReturn.Back);
            if (end == PvPReturn.Offline)
            {
                // The error is shown for now, but this method goes on and can still replace it by
                // the match or a result.
                WaitForResult();
                end = await entrance.LearnEndAsync(_reconnectUntil, _lifetime.Token);
                log.Info($"mode: the server answers again {end}");
            }

            if (end == PvPReturn.Back)
            {
                Phase = PvPModePhase.InMatch;
            }
            else if (end == PvPReturn.Offline)
            {
                GiveUpResult();
            }
            else
            {
                SetUnseenResult(end);
                ShowResults();
            }
        }
        catch (Exception error)
        {
            HandleError("reconnect", error);
        }
    }

    /// <summary>The end of a match that this player hasn't seen.</summary>
    private void SetUnseenResult(PvPReturn end)
    {
        // An end of Over without a verdict to read falls through to the last case and counts as a
        // forfeit, like the ends not named here.
        if (end == PvPReturn.Over && entrance.Verdict is { } verdict)
        {
            // Replaces the score last seen, which may be behind: if this player saw 4:4 and the
            // verdict says 5:4, the summary shows 5:4.
            _score = (verdict.Red, verdict.Green);
            localResult.Set(PvPLocalResult.From(verdict.Result, _team), verdict.Reason.ToString());
        }
        else if (end == PvPReturn.HostLeft)
        {
            var players = session.PlayersInBattle;
            localResult.Set(TeamRules.OutcomeWhenHostLeft(players), TeamRules.ReasonWhenHostLeft(players));
        }
        else
        {
            localResult.Set(PvPLocalOutcome.Loss, nameof(MatchEndReason.Forfeit));
        }
    }

    private void ShowResults()
    {
        // Set before the phase, since Results promises that there is a summary.
        Summary = settlement.Settle(_team, _score.Red, _score.Green, configs.Current) with { SiegeGoal = _siegeGoal };
        Phase = PvPModePhase.Results;
        log.Info($"mode: results outcome={Summary.Outcome} reason={Summary.Reason} green={Summary.Green} "
            + $"red={Summary.Red} reward={Summary.Grant}");
        // The verdict is null when the match object is gone or has no result yet; the lobby is
        // then ended without one.
        EndBattle("finished", Match is { Result: not MatchResult.None } match ? PvPVerdict.Of(match) : null);
    }

    /// <summary>
    /// The shared end of the asynchronous steps. A cancellation must leave the phase alone, or an
    /// error would replace Leaving.
    /// </summary>
    private void HandleError(string operation, Exception error)
    {
        if (error is OperationCanceledException)
        {
            log.Info($"mode: {operation} stopped (left the arena)");
            return;
        }

        log.Error($"mode: {operation} failed {error.GetType().Name}: {error.Message}\n{error.StackTrace}");
        analytics.EndQueue(PvPQueueResult.Error);
        EndMatch("disconnect");
        Fail($"{operation}_exception", "PvP/CONNECTION_LOST");
    }

    private void Fail(string reason, string term)
    {
        EndBattle(reason);
        (Phase, ErrorTerm) = (PvPModePhase.Error, term);
    }

    private void LeaveToMenu(string reason)
    {
        if (Phase == PvPModePhase.Leaving)
            return;

        // Set before the cancellation, whose callbacks may run at once and must already find the
        // player leaving. The lobby is ended before the flow shuts the network down.
        Phase = PvPModePhase.Leaving;
        _lifetime.Cancel();
        EndBattle(reason);
        flow.LeaveToMenu(reason);
    }

    private void EndMatch(string result)
    {
        // Base B is green, and anything else counts as red: with red 3 and green 5, a player of
        // base B reports 5 as his own and 3 as the other's.
        var (own, other) = _team == PvPBase.B ? (_score.Green, _score.Red) : (_score.Red, _score.Green);
        analytics.EndMatch(result, own, other);
    }

    /// <summary>
    /// Passes no token, because on the way out _lifetime has already been cancelled and the lobby
    /// must still be told.
    /// </summary>
    private void EndBattle(string reason, PvPVerdict? verdict = null) => lobby.End(reason, verdict).Forget(runtime.Log);
}
