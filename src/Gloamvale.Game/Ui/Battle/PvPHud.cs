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

/// <summary>What a player reads during a match: score and clock, what ails him, what to do now, and what has happened.</summary>
public sealed class PvPHud : Component, IUpdate, ITakenOutEvent, IPlayerGoneEvent
{
    private const double ToastSeconds = 2.5;
    private const double StartSeconds = 1;
    private const double FightTaskSeconds = 8;
    private const float ToastSize = 42;
    private const float PointSize = 64;
    private const float TopOfNews = 138;
    private const float TopOfNewsWhileWaiting = 410;

    /// <summary>Above the pockets, from the lower edge.</summary>
    public const float LowLine = 150;

    /// <summary>Red letters would be lost on a brown wall.</summary>
    private static readonly TextStyle BadNews = SkinText.Outlined with { OutlineColor = SkinColors.Cream };

    private readonly List<Toast> _toasts = [];
    [Inject] private readonly EventAggregator _events = null!;
    [Inject] private readonly PvPLocalResult _result = null!;
    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly PvPSceneRefs _place = null!;
    private PvPHudTexts _texts = null!;
    private Canvas _canvas = null!;
    private Element _root = null!;
    private PvPScoreBoard _board = null!;
    private Label _center = null!;
    private Label _state = null!;
    private Label _culprit = null!;
    private Image _news = null!;
    private Label _task = null!;
    private Label _toast = null!;
    private Image _ice = null!;
    private PvPScreenMarker _ownMarker = null!;
    private PvPScreenMarker _goalMarker = null!;
    private PvPScreenMarker _callerMarker = null!;
    private Element _resultPanel = null!;
    private Label _resultText = null!;
    private PvPMatch? _match;
    private NetPlayerState? _player;
    private Toast _shown;
    private double _toastUntil;
    private double _startUntil;
    private double _fightTaskUntil;
    private double _outSince;
    private MatchState _lastState;
    private int _batteries;
    private bool _knowsBatteries;
    private bool _hasApple;
    private (MatchState, int, int, int, PvPBase)? _boardShown;
    private (PlayerNetState State, ulong By, int Seconds)? _stateShown;
    private (bool HasApple, AppleState Own, AppleState Theirs, ulong Carrier, bool IsAlone, bool IsRiding, bool IsKnown, MatchState State, int Stopped)?
        _taskShown;
    private int _stopped;

    public void Update()
    {
        var network = Runtime.Network;
        var player = network.IsListening ? network.Of<NetPlayerState>(network.LocalId) : null;
        if (player != _player)
            Follow(player);
        if (network.Only<PvPMatch>() is var match && match != _match)
            Follow(match);

        TellOfTheft(player);
        ShowToasts();
        ShowResult();
        _root.Shown = match is not null && player is not null;
        if (match is null || player is null)
            return;

        ShowTask(match, player);
        ShowBoard(match, player);
        TellOfBatteries(match, player);
        ShowState(player);
        _ice.Opacity = player.State == PlayerNetState.Frozen ? 0.35f : 0;
    }

    public void OnEvent(NetPlayerState target, ulong shooter)
    {
        var isHit = target == _player;
        if (!isHit && shooter != Runtime.Network.LocalId)
            return;

        _stopped += isHit ? 0 : 1;
        DropNews();
        _toasts.Add(isHit
            ? new(Runtime.Texts.Format("PvP/TAKEN_OUT_BY", NameOf(shooter)), PvPHudTexts.BadColor)
            : new(Runtime.Texts.Format("PvP/YOU_TOOK_OUT", NameOf(target.Owner)), PvPHudTexts.GoodColor));
    }

    public void OnEvent(NetPlayerState gone)
    {
        var term = gone.HasOwnerLeft ? "PvP/PLAYER_LEFT" : "PvP/PLAYER_GONE";
        _toasts.Add(new(Runtime.Texts.Format(term, NetPlayerNameTag.NameFor(Runtime.Texts, gone)), Color.White) { Gone = new(gone) });
    }

    protected override void OnStart()
    {
        _texts = new PvPHudTexts(Runtime.Texts);
        _events.Subscribe<ITakenOutEvent>(this);
        _events.Subscribe<IPlayerGoneEvent>(this);
        _canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange - 1 });
        _root = _canvas.Add("Match").Filling();
        _ice = _root.AddImage("Ice", color: Color.Hex(0x9FD4FF)).Filling();
        _ownMarker = _root.Add<PvPScreenMarker>("OwnApple");
        _goalMarker = _root.Add<PvPScreenMarker>("Goal").With(goal => goal.First = _ownMarker);
        _callerMarker = _root.Add<PvPScreenMarker>("Caller").With(caller => caller.First = _goalMarker);

        _board = _root.Add<PvPScoreBoard>("Score");

        // One thing at a time, and readable before any wall.
        _news = _root.AddHudPlate("News");
        _task = AddLine(_news, 36);
        _toast = AddLine(_news, ToastSize);

        _center = AddLine(_root, 110).At(Anchor.Center, 0, -120);

        // Low enough for nobody's name to be there.
        _state = AddLine(_root, 44).At(Anchor.Bottom, 0, -LowLine);
        _culprit = AddLine(_root, 34).At(Anchor.Bottom, 0, -LowLine - 50);

        // So that no marker covers them.
        _news.CatchesPointer = _center.CatchesPointer = _state.CatchesPointer = _culprit.CatchesPointer = true;

        _resultPanel = _canvas.AddPanel("Result").At(Anchor.Center).Hidden();
        _resultText = AddLine(_resultPanel, 60);
        _resultPanel.AddButton("LeaveResult", "PvP/LEAVE").Clicked += () =>
        {
            if (_session.IsConnected)
                _session.Leave();
            _result.Clear();
        };
    }

    protected override void OnDestroy() => _match?.EventRaised -= Tell;

    private static Label AddLine(Element parent, float size) =>
        parent.AddStyled("Line", null, SkinText.Outlined, size, SkinColors.Cream)
            .With(line => (line.ReadsTags, line.Wraps) = (false, false));

    private void Follow(PvPMatch? match)
    {
        _match?.EventRaised -= Tell;
        (_match, _lastState, _boardShown, _stopped) = (match, default, default, 0);
        _board.Forget();
        _toasts.Clear();
        _match?.EventRaised += Tell;
    }

    private void Follow(NetPlayerState? player)
    {
        _player?.Object.Get<IceGun>()?.Rejected -= TellNoAmmo;
        (_player, _stateShown, _taskShown, _batteries) = (player, null, null, player?.Inventory.Batteries ?? 0);
        _player?.Object.Require<IceGun>().Rejected += TellNoAmmo;
    }

    private void Tell(PvPMatchEvent happened)
    {
        if (_player is not { } player || _texts.Event(happened, player.Base) is not { Length: > 0 } text)
            return;

        // The thief himself is told otherwise.
        if (happened.Type == PvPMatchEventType.AppleTaken && happened.Subject != player.Base && player.HasApple)
            return;

        // What was to be told of the same apple is no longer so, and of theirs nothing is while his own is away. A point stays one, and nothing
        // is told before it.
        if (happened.Apple is { } apple)
            ForgetNewsOf(apple);
        var theirs = SpawnAssignment.Opposite(player.Base);
        if (happened.Type is PvPMatchEventType.AppleTaken or PvPMatchEventType.AppleDropped && happened.Subject == player.Base)
            ForgetNewsOf(theirs);
        else if (happened.Type == PvPMatchEventType.AppleReturned && happened.Subject == theirs && !IsHome(player.Base))
            return;
        var isPoint = happened.Type == PvPMatchEventType.Captured;
        if (isPoint)
            DropNews();
        _toasts.Add(new(
            text, PvPHudTexts.EventColor(happened, player.Base), isPoint ? PointSize : ToastSize, isPoint ? null : happened.Apple));
    }

    /// <summary>His own, which he is told at once.</summary>
    private void TellOfTheft(NetPlayerState? player)
    {
        var had = _hasApple;
        _hasApple = player is { HasApple: true };
        if (had || !_hasApple)
            return;

        DropNews();
        var apple = SpawnAssignment.Opposite(player!.Base);
        _toasts.Add(new(_texts.Theft(IsHome(player.Base) || _match is { Config.RequireOwnAppleHome: false }), PvPHudTexts.GoodColor, PointSize, apple));
    }

    private bool IsHome(PvPBase apple) => AppleNet.OfBase(Runtime.Network, apple) is null or { State: AppleState.AtBase };

    private void ForgetNewsOf(PvPBase apple)
    {
        _toasts.RemoveAll(toast => toast.Apple == apple);
        if (_shown.Apple == apple)
            _toastUntil = 0;
    }

    /// <summary>What has just happened matters more than what was still to be told.</summary>
    private void DropNews()
    {
        _toasts.Clear();
        _toastUntil = 0;
    }

    /// <summary>Once, however often he presses, or the news of the match would wait behind it.</summary>
    private void TellNoAmmo(FireReject reject)
    {
        var toast = new Toast(_texts.NoAmmo(_player!.Weapon), PvPHudTexts.BadColor);
        if (_toast.Text != toast.Text && !_toasts.Contains(toast))
            _toasts.Add(toast);
    }

    /// <summary>What the first one is good for that he finds.</summary>
    private void TellOfBatteries(PvPMatch match, NetPlayerState player)
    {
        var before = _batteries;
        _batteries = player.Inventory.Batteries;
        if (_knowsBatteries || _batteries <= before || !match.IsRunning)
            return;

        _knowsBatteries = true;
        _toasts.Add(new(Runtime.Texts.Get("PvP/BATTERY_FOUND"), Color.White));
    }

    private string NameOf(ulong client) =>
        NetPlayerNameTag.NameFor(Runtime.Texts, Runtime.Network.Of<NetPlayerState>(client));

    private void ShowToasts()
    {
        while (_toasts is [{ Gone: { } back }, ..] && back.IsBack(Runtime.Network))
            _toasts.RemoveAt(0);
        if (Clock.UnscaledTime < _toastUntil && _shown.Gone?.IsBack(Runtime.Network) != true)
            return;

        if (_toasts is [var next, ..])
        {
            _toasts.RemoveAt(0);
            (_shown, _toastUntil) = (next, Clock.UnscaledTime + ToastSeconds);
            (_toast.Text, _toast.Color, _toast.FontSize) = (next.Text, next.Color, next.Size);
            _toast.Style = next.Color == PvPHudTexts.BadColor ? BadNews : SkinText.Outlined;
        }
        else if (_toast.Text != "")
        {
            _toast.Text = "";
        }
    }

    /// <summary>For a developer's match. Whoever comes from the menu is told more.</summary>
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
        {
            _startUntil = Clock.UnscaledTime + StartSeconds;
            if (match.Settings.Mode == PvPModeId.Siege)
                _toasts.AddRange([new(_texts.SiegeTask(player.Base), Color.White), new(Runtime.Texts.Get("PvP/SIEGE_CATAPULTS"), Color.White)]);
        }

        // Nobody else comes into a match that has begun.
        if (_lastState == MatchState.WaitingForPlayers && match.State is (MatchState.Playing or MatchState.Overtime))
            _toasts.Add(new(Runtime.Texts.Get("PvP/YOU_ARE_BACK"), SkinColors.Amber));
        _lastState = match.State;
        _board.Shown = match.State != MatchState.WaitingForPlayers;
        _toast.Shown = _toast.Text != "";
        _task.Shown = _board.Shown && !_toast.Shown && _task.Text != "";
        _news.Shown = _toast.Shown || _task.Shown;
        _center.Shown = match.State == MatchState.Countdown || Clock.UnscaledTime < _startUntil;

        var shown = (match.State, match.SecondsLeft, match.ScoreRed, match.ScoreGreen, player.Base);
        if (shown == _boardShown)
            return;

        _boardShown = shown;

        // The waiting room has the upper half to itself.
        _news.At(Anchor.Top, 0, _board.Shown ? TopOfNews : TopOfNewsWhileWaiting);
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
        if (_stateShown == (player.State, player.FrozenBy, seconds))
            return;

        _stateShown = (player.State, player.FrozenBy, seconds);
        _state.Text = player.State == PlayerNetState.Out ? _texts.Respawn(seconds) : _texts.State(player.State);

        // The modes that send him home tell it otherwise.
        var isHeld = PlayerStates.IsDisabled(player.State) && player.State != PlayerNetState.Out && player.FrozenBy != NetworkWorld.Nobody;
        _culprit.Text = isHeld ? Runtime.Texts.Format("PvP/TAKEN_OUT_BY", NameOf(player.FrozenBy)) : "";
    }

    private void ShowMarkers(NetPlayerState player, AppleNet? ownApple, AppleNet? theirApple)
    {
        // A thief looks for his home, not for the apple that stands there.
        PointTo(_ownMarker, player.HasApple && ownApple is { State: AppleState.AtBase } ? null : ownApple, "PvP/YOUR_CONSOLE");
        if (player.HasApple)
            _goalMarker.PointTo(_place.ApplePoint(player.Base), Icons.Home, NetPlayerNameTag.ColorFor(player.Base), Runtime.Texts.Get("PvP/YOUR_HOME"));
        else
            PointTo(_goalMarker, theirApple, "PvP/THEIR_CONSOLE");
        ShowCaller(player);
    }

    /// <summary>"Over here!" would be no help without a place.</summary>
    private void ShowCaller(NetPlayerState player)
    {
        _callerMarker.PointNowhere();
        foreach (var other in Runtime.Network.All<NetPlayerVisual>())
        {
            if (other.NameTag is { Phrase: { } phrase } tag && other.Object.Require<NetPlayerState>().Base == player.Base)
                _callerMarker.PointTo(tag.Object, phrase.Icon, NetPlayerNameTag.ColorFor(player.Base), phrase.Text);
        }
    }

    /// <summary>A carried apple's marker stands above the carrier's name.</summary>
    private void PointTo(PvPScreenMarker marker, AppleNet? apple, string term)
    {
        var carrier = apple is { State: AppleState.Carried } ? Runtime.Network.Of<NetPlayerState>(apple.Carrier) : null;
        var tag = carrier?.Object.Require<NetPlayerVisual>().NameTag;
        marker.PointTo(tag?.Object ?? apple?.Object, Icons.WhiteApple, NetPlayerNameTag.ColorFor(apple?.Owning ?? PvPBase.A), Runtime.Texts.Get(term));
    }

    private void ShowTask(PvPMatch match, NetPlayerState player)
    {
        var ownApple = AppleNet.OfBase(Runtime.Network, player.Base);
        var theirApple = AppleNet.OfBase(Runtime.Network, SpawnAssignment.Opposite(player.Base));
        ShowMarkers(player, ownApple, theirApple);

        // The own apple matters more. Nobody needs to be told that he carries one himself.
        var carried = ownApple is { State: AppleState.Carried } ? ownApple : theirApple is { State: AppleState.Carried } ? theirApple : null;
        var isAlone = NetPlayerState.CountOf(Runtime.Network, SpawnAssignment.Opposite(player.Base)) == 0;
        var (own, theirs) = (ownApple?.State ?? AppleState.AtBase, theirApple?.State ?? AppleState.AtBase);
        var carrier = carried?.Carrier ?? NetworkWorld.Nobody;
        var isRiding = player.Object.Require<NetPlayerController>().Mount is not null;
        if (match.State == MatchState.Countdown)
            _fightTaskUntil = Clock.UnscaledTime + FightTaskSeconds;

        // Without apples it is the same all the time.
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
            _task.Text = match.ModeRules.HasConsoles ? $"{_texts.LastPoint(match.ModeRules)}\n{_task.Text}" : _texts.LastPoint(match.ModeRules);
        if (carrier != NetworkWorld.Nobody && carrier != player.Owner)
            _task.Text += $"\n{Runtime.Texts.Format("PvP/CARRIER", NameOf(carrier))}";

        // The score counts only apples, and a siege's guards bring none.
        else if (_stopped > 0 && match.ModeRules.OnlyRedConsole && player.Base == PvPBase.A)
            _task.Text += $"\n{Runtime.Texts.Format("PvP/BEST_HITS", _stopped)}";
    }

    /// <param name="Apple">Whose apple it tells of, until something else happens to that one.</param>
    private readonly record struct Toast(string Text, Color Color, float Size = ToastSize, PvPBase? Apple = null)
    {
        /// <summary>Who has gone, so that it isn't told when he is back.</summary>
        public PvPGonePlayer? Gone { get; init; }
    }
}
