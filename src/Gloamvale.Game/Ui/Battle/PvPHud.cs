using System.Globalization;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>What a player reads during a match: score and clock, the effect of a hit, and what to do now.</summary>
public sealed class PvPHud : Component, IUpdate, ITakenOutEvent
{
    private const double StartSeconds = 1;
    private const double FightTaskSeconds = 8;
    private const float TopOfNews = 138;
    private const float TopOfNewsWhileWaiting = 410;

    /// <summary>Above the pockets, from the lower edge.</summary>
    public const float LowLine = 150;

    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly PvPLocalResult _result = null!;
    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly PvPSceneRefs _arena = null!;
    private PvPHudTexts _texts = null!;
    private Canvas _canvas = null!;
    private Element _root = null!;
    private PvPScoreBoard _board = null!;
    private Label _center = null!;
    private Label _state = null!;
    private Image _plate = null!;
    private Label _task = null!;
    private Label _toast = null!;
    private PvPNews _news = null!;
    private Image _ice = null!;
    private Element _resultPanel = null!;
    private Label _resultText = null!;
    private PvPMatch? _match;
    private NetPlayerState? _player;
    private double _startUntil;
    private double _fightTaskUntil;
    private double _outSince;
    private double _takenOutAt = double.NegativeInfinity;
    private MatchState _lastState;
    private (MatchState, int, int, int, PvPBase)? _boardShown;
    private (PlayerNetState State, int Seconds)? _stateShown;
    private (bool HasApple, AppleState Own, AppleState Theirs, ulong Carrier,
        bool IsAlone, bool IsRiding, bool IsKnown, MatchState State, int Stopped)?
        _taskShown;
    private int _stopped;

    public void Update()
    {
        var network = Runtime.Network;
        var player = network.IsListening ? network.Of<NetPlayerState>(network.LocalId) : null;
        if (player != _player)
            (_player, _stateShown, _taskShown) = (player, null, null);
        if (network.Only<PvPMatch>() is var match && match != _match)
            Follow(match);

        ShowResult();
        _root.Shown = match is not null && player is not null;
        if (match is null || player is null)
            return;

        ShowTask(match, player);
        ShowBoard(match, player);
        ShowState(player);
        _ice.Opacity = player.State == PlayerNetState.Frozen ? 0.35f : PvPHudTexts.FlashAlpha(Clock.UnscaledTime - _takenOutAt);
    }

    public void OnEvent(NetPlayerState target, ulong shooter)
    {
        if (target == _player)
            _takenOutAt = Clock.UnscaledTime;
        else if (shooter == Runtime.Network.LocalId)
            _stopped++;
    }

    protected override void OnStart()
    {
        _texts = new PvPHudTexts(Runtime.Texts);
        _events.Subscribe<ITakenOutEvent>(this);
        _canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange - 1 });
        _root = _canvas.Add("Match").Filling();
        _ice = _root.AddImage("Ice", color: Color.Hex(0x9FD4FF)).Filling();

        // Over every bar, behind which the marker of an apple near by would be lost.
        _root.Object.AddChild("Apples").Add(new PvPAppleMarkers(_arena)).OrderOverride = HudLayout.Canvas.OrderRange + 2;
        _board = _root.Add<PvPScoreBoard>("Score");

        // Task and news share one plate, which is readable before any wall.
        _plate = _root.AddHudPlate("News");
        _task = AddLine(_plate, 36);
        _toast = AddLine(_plate, 42);
        _news = Object.Add(new PvPNews(_toast, _events));

        _center = AddLine(_root, 110).At(Anchor.Center, 0, -120);

        // Low on the screen, where it covers no player's name.
        _state = AddLine(_root, 44).At(Anchor.Bottom, 0, -LowLine);

        _resultPanel = _canvas.AddPanel("Result").At(Anchor.Center).Hidden();
        _resultText = AddLine(_resultPanel, 60);
        _resultPanel.AddButton("LeaveResult", "PvP/LEAVE").Clicked += () =>
        {
            if (_session.IsConnected)
                _session.Leave();
            _result.Clear();
        };
    }

    private static Label AddLine(Element parent, float size) =>
        parent.AddStyled("Line", null, SkinText.Outlined, size, SkinColors.Cream)
            .With(line => (line.ReadsTags, line.Wraps) = (false, false));

    private void Follow(PvPMatch? match)
    {
        _match = match;
        _lastState = default;
        _boardShown = default;
        _stopped = 0;
        _board.Forget();
    }

    private string NameOf(ulong client) =>
        NetPlayerNameTag.NameFor(Runtime.Texts, Runtime.Network.Of<NetPlayerState>(client));

    /// <summary>For a developer's match. Players who come from the menu get <see cref="PvPResultScreen"/>.</summary>
    private void ShowResult()
    {
        var isOver = _result.Outcome != PvPLocalOutcome.None && !_mode.IsActive;
        if (isOver == _resultPanel.Shown)
            return;

        _resultPanel.Shown = _canvas.NeedsPointer = isOver;
        if (!isOver)
            return;

        _resultText.Text = _texts.Result(_result.Outcome, _result.Reason)
            + (_match is { } match && _player is { } player ? $"\n{PvPHudTexts.Score(player.Base, match.ScoreRed, match.ScoreGreen)}" : "");
    }

    private void ShowBoard(PvPMatch match, NetPlayerState player)
    {
        if (_lastState == MatchState.Countdown && match.State == MatchState.Playing)
            _startUntil = Clock.UnscaledTime + StartSeconds;
        _lastState = match.State;
        _board.Shown = match.State != MatchState.WaitingForPlayers;
        _toast.Shown = _news.IsTelling;
        _task.Shown = _board.Shown && !_toast.Shown && _task.Text != "";
        _plate.Shown = _toast.Shown || _task.Shown;
        _center.Shown = match.State == MatchState.Countdown || Clock.UnscaledTime < _startUntil;

        var shown = (match.State, match.SecondsLeft, match.ScoreRed, match.ScoreGreen, player.Base);
        if (shown == _boardShown)
            return;

        _boardShown = shown;

        // Lower while the waiting room fills the upper half.
        _plate.At(Anchor.Top, 0, _board.Shown ? TopOfNews : TopOfNewsWhileWaiting);
        _board.Show(match, player.Base, _texts.Timer(match.State, match.SecondsLeft));
        _center.Text = match.State == MatchState.Countdown
            ? Math.Max(1, match.SecondsLeft).ToString(CultureInfo.InvariantCulture)
            : Runtime.Texts.Get("PvP/START");
    }

    private void ShowState(NetPlayerState player)
    {
        if (player.State == PlayerNetState.Out && _stateShown?.State != PlayerNetState.Out)
            _outSince = Clock.Time;
        var seconds = player.State == PlayerNetState.Out ? PvPHudTexts.OutSecondsLeft(player.OutSeconds, Clock.Time - _outSince) : 0;
        if (_stateShown == (player.State, seconds))
            return;

        _stateShown = (player.State, seconds);
        _state.Text = player.State == PlayerNetState.Out ? _texts.Respawn(seconds) : _texts.State(player.State);
    }

    private void ShowTask(PvPMatch match, NetPlayerState player)
    {
        var ownApple = AppleNet.OfBase(Runtime.Network, player.Base);
        var theirApple = AppleNet.OfBase(Runtime.Network, SpawnAssignment.Opposite(player.Base));

        // Names who carries an apple, the own one first. The player himself isn't named.
        var carried = ownApple is { State: AppleState.Carried }
            ? ownApple
            : theirApple is { State: AppleState.Carried } ? theirApple : null;
        var isAlone = NetPlayerState.CountOf(Runtime.Network, SpawnAssignment.Opposite(player.Base)) == 0;
        var (own, theirs) = (ownApple?.State ?? AppleState.AtBase, theirApple?.State ?? AppleState.AtBase);
        var carrier = carried?.Carrier ?? NetworkWorld.Nobody;
        var isRiding = player.Object.Require<NetPlayerController>().Mount is not null;
        if (match.State == MatchState.Countdown)
            _fightTaskUntil = Clock.UnscaledTime + FightTaskSeconds;

        // In modes without apples the task never changes, and disappears after a while.
        var isKnown = !match.ModeRules.HasConsoles && match.State == MatchState.Playing && Clock.UnscaledTime >= _fightTaskUntil;
        var shown = (player.HasApple, own, theirs, carrier, isAlone, isRiding, isKnown, match.State, _stopped);
        if (shown == _taskShown)
            return;

        _taskShown = shown;
        _task.Text = isAlone ? Runtime.Texts.Get("PvP/TASK_ALONE")
            : isKnown ? ""
            : _texts.Task(match.ModeRules, player.Base, player.HasApple, own, theirs, match.Config.RequireOwnAppleHome, isRiding);
        if (match.State == MatchState.Countdown && !isAlone)
            _task.Text += $"\n{_texts.Introduction(NameOf(player.Owner), player.Base, match.Settings.TeamSize)}";
        if (match.State == MatchState.Overtime && !isAlone)
            _task.Text = match.ModeRules.HasConsoles
                ? $"{_texts.LastPoint(match.ModeRules)}\n{_task.Text}"
                : _texts.LastPoint(match.ModeRules);
        if (carrier != NetworkWorld.Nobody && carrier != player.Owner)
            _task.Text += $"\n{Runtime.Texts.Format("PvP/CARRIER", NameOf(carrier))}";

        // A siege's guards can't score, so that they read how often they have stopped somebody.
        else if (_stopped > 0 && match.ModeRules.OnlyRedConsole && player.Base == PvPBase.A)
            _task.Text += $"\n{Runtime.Texts.Format("PvP/BEST_HITS", _stopped)}";
    }
}
