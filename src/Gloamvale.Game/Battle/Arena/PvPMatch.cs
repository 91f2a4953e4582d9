/*
 * Keeps a match's settings, score, clock, outcome and broken windows in replicated values, while a
 * MatchRules that exists only on the host decides most of them. InitOnHost must come before the
 * spawn, because OnSpawned builds the rules from the pending values. After that, the host's calls
 * for countdown, points and forfeit, and its tick in Update, change the rules, and WriteState
 * copies them into the replicated values. Events reach the clients through Raise. Quick chat takes
 * its own path: a client asks the host, which checks the phrase and passes it to the recipients
 * that QuickChatRules picks.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>The match itself, of which there is one. The host runs its rules, and everybody sees their state.</summary>
[Template(TemplateKey, Label = NetworkWorld.TemplateLabel)]
public sealed class PvPMatch : NetComponent, IUpdate
{
    public const string TemplateKey = "Battle/Match";

    private readonly Replicated<PvPMatchConfig> _config = new();
    private readonly Replicated<MatchState> _state = new();
    private readonly Replicated<PvPBattleSettings> _settings = new();
    private readonly Replicated<int> _scoreRed = new();
    private readonly Replicated<int> _scoreGreen = new();
    private readonly Replicated<int> _secondsLeft = new();
    private readonly Replicated<MatchResult> _result = new();
    private readonly Replicated<MatchEndReason> _endReason = new();
    /// <summary>
    /// Ids of the broken windows. BreakGlassOnHost adds an id only once, and OnSpawned goes through
    /// the list to bring the scene into line with it.
    /// </summary>
    private readonly ReplicatedList<int> _brokenGlass = new();

    private readonly QuickChatLimiter _quickChatLimiter = new();
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPLocalResult _localResult = null!;
    [Inject] private readonly PvPSceneRefs _place = null!;
    [Inject] private readonly EventAggregator _events = null!;
    /// <summary>
    /// Used only until OnSpawned copies it on the host; the defaults stand if InitOnHost was not
    /// called.
    /// </summary>
    private PvPMatchConfig _pendingConfig = PvPMatchConfig.Defaults;
    private PvPBattleSettings _pendingSettings = PvPBattleSettings.Default;
    /// <summary>
    /// Null on a client and before the spawn. The tests of the form "_rules?.X(...) != true" treat
    /// null like a refusal, so these methods then return without any effect.
    /// </summary>
    private MatchRules? _rules;
    private HostSilences? _silences;
    /// <summary>
    /// Not replicated: it holds back only the computer on which HoldOnHost was called.
    /// </summary>
    private bool _isHeld;

    public event Action<PvPMatchEvent>? EventRaised;

    /// <summary>
    /// Raised from Update when a tick reports a change during the countdown, before WriteState, so
    /// a handler still reads Countdown from State.
    /// </summary>
    public event Action? MatchStartedOnHost;

    public event Action<MatchState>? StateChanged;

    public PvPMatchConfig Config => _config.Value;

    public MatchState State => _state.Value;

    public PvPBattleSettings Settings => _settings.Value;

    public int ScoreRed => _scoreRed.Value;

    public int ScoreGreen => _scoreGreen.Value;

    public PvPModeRules ModeRules => PvPModeRules.For(Settings.Mode);

    /// <summary>Of the countdown or of the match, rounded up.</summary>
    public int SecondsLeft => _secondsLeft.Value;

    public MatchResult Result => _result.Value;

    public MatchEndReason EndReason => _endReason.Value;

    /// <summary>
    /// A missed host stops play although the state still says Playing or Overtime.
    /// </summary>
    public bool IsRunning => State is (MatchState.Playing or MatchState.Overtime) && !IsHostMissed;

    /// <summary>The host is silent: the others can't do anything until it is back.</summary>
    public bool IsHostMissed => _isHeld || Network.HostSilence > NetworkWorld.UsualSilence;

    /// <summary>Players try their weapons while they wait.</summary>
    public bool CanShoot => IsRunning || (State == MatchState.WaitingForPlayers && !IsHostMissed);

    /// <summary>
    /// A siege gets no overtime, hence the 0, and names a winner for when time is up. The other
    /// modes pass null there and take their overtime from the config.
    /// </summary>
    public static MatchRules RulesFor(PvPMatchConfig config, PvPModeId mode) => mode switch
    {
        PvPModeId.Siege => new(PointsToWin(config, mode), config.SiegeSeconds, 0, PvPModeRules.For(mode).TimeUpWinner),
        PvPModeId.TeamFight => new(PointsToWin(config, mode), config.TfMatchSeconds, config.OvertimeSeconds, null),
        _ => new(PointsToWin(config, mode), config.MatchSeconds, config.OvertimeSeconds, null),
    };

    /// <summary>
    /// Red is base A: whatever isn't B reads the red score.
    /// </summary>
    public int Score(PvPBase team) => team == PvPBase.B ? ScoreGreen : ScoreRed;

    /// <summary>The points that the team needs, or 0 when it only has to be better, or to hold out.</summary>
    public int Goal(PvPBase team) => ModeRules.OnlyRedConsole && team == PvPBase.A ? 0 : PointsToWin(Config, Settings.Mode);

    /// <summary>Before the match is spawned.</summary>
    public void InitOnHost(PvPMatchConfig config, PvPBattleSettings settings) => (_pendingConfig, _pendingSettings) = (config, settings);

    /// <summary>
    /// PvPSpawner calls this last, when players and items are in place. If the rules refuse,
    /// nothing is logged or written.
    /// </summary>
    public void StartCountdownOnHost()
    {
        if (_rules?.StartCountdown(Clock.Time) != true)
            return;

        _log.Info($"match: countdown {MatchRules.CountdownSeconds}s");
        WriteState();
    }

    /// <summary>The team has brought an apple home.</summary>
    public void CaptureOnHost(PvPBase scorer)
    {
        // The host check comes first, so that during a silence the rules are not even asked and
        // the score stays as it is.
        if (IsHostMissed || _rules?.Capture(scorer) != true)
            return;

        // Written before the events, so that the host's own replicated score already counts this
        // point when they are logged.
        WriteState();
        Raise(PvPMatchEventType.Captured, scorer);
        // A winning capture raises two events, Captured and then Finished.
        if (_rules.State == MatchState.Finished)
            RaiseEnd();
    }

    /// <summary>A hit, which is a point where the mode says so.</summary>
    public void HitScoredOnHost(PvPBase scorer)
    {
        // Counts through the same Capture as an apple does, but raises no Captured event; only the
        // score changes, and Finished follows if this point ends the match.
        if (!ModeRules.HitScores || IsHostMissed || _rules?.Capture(scorer) != true)
            return;

        _log.Info($"match: hit point for {scorer} score={_rules.ScoreRed}:{_rules.ScoreGreen}");
        WriteState();
        if (_rules.State == MatchState.Finished)
            RaiseEnd();
    }

    public void ForfeitOnHost(PvPBase teamThatLeft)
    {
        // Unlike a point, a forfeit is not held back by IsHostMissed, so the match can end while
        // the host is held.
        if (_rules?.Forfeit(teamThatLeft) != true)
            return;

        WriteState();
        RaiseEnd();
    }

    /// <summary>Until it is known whether the match still is one.</summary>
    public void HoldOnHost(bool isHeld) => _isHeld = isHeld;

    /// <param name="glass">The window.</param>
    /// <param name="by">For the log.</param>
    public void BreakGlassOnHost(PvPGlass? glass, string by)
    {
        // A window that is already on the list is left alone, so a second hit on it neither adds
        // nor logs anything.
        if (!Network.IsHost || glass is null || _brokenGlass.Contains(glass.Id))
            return;

        _brokenGlass.Add(glass.Id);
        _log.Info($"glass: broke id={glass.Id} name={glass.Object.Name} by={by} at={glass.Object.Position}");
    }

    /// <summary>Tells everybody, if this is the host.</summary>
    public void Raise(PvPMatchEventType type, PvPBase subject)
    {
        if (Network.IsHost)
            Call(MatchEventClientRpc, type, subject);
    }

    public void SendQuickChat(PvPQuickPhrase phrase)
    {
        // Before the spawn nothing is sent. The phrase isn't published here but in
        // QuickChatClientRpc, once the host has let it through.
        if (!IsSpawned)
            return;

        _log.Info($"chat: send {phrase}");
        Call(QuickChatServerRpc, (byte)phrase);
    }

    public void Update()
    {
        if (!IsSpawned)
            return;

        // Stands before the check for rules because clients, which have none, need their result
        // too.
        NoteLocalResult();
        if (_rules is null || _silences is null)
            return;

        // Noted before the return below, or the frames of the silence itself would go unrecorded.
        // Waiting for players doesn't count as silence.
        _silences.Note(Clock.Time, Clock.RealTime, IsHostMissed && State != MatchState.WaitingForPlayers);
        if (IsHostMissed)
            return;
        // The host is back: the silence is closed and handed to the rules before they tick, so
        // that this tick already reckons with the postponement.
        if (_silences.IsSilent)
            _rules.Postpone(_silences.End(Clock.Time, Clock.RealTime));

        // Tick changes the state, so the old one is kept to recognise the end of the countdown.
        var before = _rules.State;
        if (_rules.Tick(Clock.Time))
        {
            if (before == MatchState.Countdown)
                Log.Raise(MatchStartedOnHost);
            if (_rules.State == MatchState.Overtime)
                Raise(PvPMatchEventType.Overtime, PvPBase.A);
            else if (_rules.State == MatchState.Finished)
                RaiseEnd();
        }
        // Written on every tick and not only on a change of state, because the seconds left run
        // down in between.
        WriteState();
    }

    protected override void OnSpawned()
    {
        // A window may still be broken in the scene without being on this match's list; it is
        // mended so that both agree.
        foreach (var window in _place.Windows)
        {
            if (window.IsBroken && !_brokenGlass.Contains(window.Id))
                window.Mend();
        }

        // For a player who joins late the windows are broken without a sound.
        for (var i = 0; i < _brokenGlass.Count; i++)
            ShowGlassBroken(_brokenGlass[i], withEffect: false);
        // Registered after the loop, so that only windows which break from now on come with the
        // effect.
        _brokenGlass.Added += id => ShowGlassBroken(id, withEffect: true);

        if (Network.IsHost)
        {
            (_config.Value, _settings.Value) = (_pendingConfig, _pendingSettings);
            // From here on this is the host that runs the match: Update goes past its null check
            // only with both the rules and the silences set.
            _rules = RulesFor(_pendingConfig, _pendingSettings.Mode);
            _silences = new HostSilences(_pendingConfig.ReconnectGraceSeconds);
            WriteState();
        }

        _state.Changed += OnStateChanged;
        _scoreRed.Changed += LogScore;
        _scoreGreen.Changed += LogScore;
        // An old outcome would make NoteLocalResult believe that this match's result has already
        // been noted.
        _localResult.Clear();
        _log.Info($"match: spawn {Settings} config {Config} state={State}");
    }

    protected override void OnDespawned() => _log.Info("match: despawn");

    [ClientCall]
    private void MatchEventClientRpc(PvPMatchEventType type, PvPBase subject)
    {
        _log.Info($"match: event {type} subject={subject} score={ScoreRed}:{ScoreGreen}");
        Log.Raise(EventRaised, new PvPMatchEvent(type, subject));
    }

    [HostCall(FromAnybody = true)]
    private void QuickChatServerRpc(byte phrase)
    {
        var sender = Caller;
        // The byte comes from a client, so it is checked before it is cast to a phrase. A sender
        // without a player has no team from which recipients could be chosen.
        if (Network.Of<NetPlayerState>(sender) is not { } player || !QuickChatRules.IsValid(phrase) || Config.QuickChatOff)
        {
            // Looked up again because the compiler doesn't count the pattern's variable as
            // assigned in this branch.
            var hasPlayer = Network.Of<NetPlayerState>(sender) is not null;
            _log.Warn($"chat: dropped phrase={phrase} from={sender} off={Config.QuickChatOff} player={hasPlayer}");
            return;
        }

        // The real clock runs on while a player has paused the game.
        if (!_quickChatLimiter.TryAccept(sender, Clock.RealTime, Config.QuickChatCooldown))
        {
            _log.Info($"chat: too soon from={sender}");
            return;
        }

        // Each player's owner and team as the host knows them; the client sends nothing but the
        // phrase.
        var everybody = Network.All<NetPlayerState>().Select(each => (each.Owner, each.Base));
        foreach (var recipient in QuickChatRules.Recipients(player.Base, (PvPQuickPhrase)phrase, everybody))
            CallTo(recipient, QuickChatClientRpc, sender, phrase);
    }

    [ClientCall]
    private void QuickChatClientRpc(ulong sender, byte phrase)
    {
        if (!QuickChatRules.IsValid(phrase))
            return;

        _log.Info($"chat: {sender} says {(PvPQuickPhrase)phrase}");
        _events.Publish<IQuickChatEvent, ulong, PvPQuickPhrase>(sender, (PvPQuickPhrase)phrase);
    }

    /// <summary>
    /// Shared by RulesFor and Goal, so that the goal on show is the one the rules play to.
    /// </summary>
    private static int PointsToWin(PvPMatchConfig config, PvPModeId mode) => mode switch
    {
        PvPModeId.Siege => config.SiegeCapturesToWin,
        PvPModeId.TeamFight => config.TfScoreToWin,
        _ => config.CapturesToWin,
    };

    /// <summary>
    /// Sets the outcome once per match, as soon as state and result have both arrived and the local
    /// player, whose team decides between won and lost, can be found.
    /// </summary>
    private void NoteLocalResult()
    {
        // After leaving the match its result has been read, and must not be set again.
        if (Network.IsShuttingDown || State != MatchState.Finished || Result == MatchResult.None
            || _localResult.Outcome != PvPLocalOutcome.None
            || Network.Of<NetPlayerState>(Network.LocalId) is not { } player)
            return;

        _localResult.Set(PvPLocalResult.From(Result, player.Base), EndReason.ToString());
        _log.Info($"match: local result={_localResult.Outcome} reason={EndReason}");
    }

    /// <summary>
    /// Needs _rules, so callers check it first. Seconds are rounded up: 12.3 left is written as 13,
    /// and 0 appears only when no time is left.
    /// </summary>
    private void WriteState()
    {
        _state.Value = _rules!.State;
        _scoreRed.Value = _rules.ScoreRed;
        _scoreGreen.Value = _rules.ScoreGreen;
        _secondsLeft.Value = (int)Math.Ceiling(_rules.TimeLeft(Clock.Time));
        _result.Value = _rules.Result;
        _endReason.Value = _rules.EndReason;
    }

    /// <summary>
    /// Reads the rules and not the replicated values, because Update calls it before WriteState,
    /// when those are still a tick behind.
    /// </summary>
    private void RaiseEnd()
    {
        var rules = _rules!;
        _log.Info($"match: finished result={rules.Result} reason={rules.EndReason} score={rules.ScoreRed}:{rules.ScoreGreen}");
        Raise(PvPMatchEventType.Finished, PvPBase.A);
    }

    private void OnStateChanged(MatchState previous, MatchState current)
    {
        _log.Info($"match: state {previous}->{current} score={ScoreRed}:{ScoreGreen} left={SecondsLeft}s");
        Log.Raise(StateChanged, current);
    }

    private void LogScore(int previous, int current) => _log.Info($"match: score {ScoreRed}:{ScoreGreen}");

    /// <summary>
    /// An id without a window in this scene is only logged, and the other windows are still shown.
    /// </summary>
    private void ShowGlassBroken(int id, bool withEffect)
    {
        if (_place.FindGlass(id) is { } glass)
            glass.ShowBroken(withEffect);
        else
            _log.Warn($"glass: no window id={id} in this scene");
    }
}
