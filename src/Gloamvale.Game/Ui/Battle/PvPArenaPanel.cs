using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.ConnectionTest;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Hosts and joins by hand, in a developer's run that began in an arena. F1 folds it, which gives the game the mouse.</summary>
public sealed class PvPArenaPanel : Component, IUpdate
{
    private const Key FoldKey = Key.F1;
    private const double SecondsBetweenTexts = 0.2;

    [Inject] private readonly PvPModeController _controller = null!;
    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPLog _log = null!;
    [Inject] private readonly PvPLogShare _share = null!;
    private Canvas _canvas = null!;
    private Element _panel = null!;
    private Label _state = null!;
    private Label _teams = null!;
    private Button _start = null!;
    private Button _leave = null!;
    private Element _idle = null!;
    private TextField _skin = null!;
    private TextField _code = null!;
    private Label _size = null!;
    private Button _mode = null!;
    private Button _shareLog = null!;
    private double _nextTexts;

    private PvPBattleSettings Settings
    {
        get => _session.Settings;
        set => _session.Settings = value;
    }

    public void Update()
    {
        if (!_panel.Shown)
            return;

        var network = Runtime.Network;
        var isWaitingHost = network.IsHost && network.Only<PvPMatch>() is { State: MatchState.WaitingForPlayers };
        _teams.Shown = _start.Shown = isWaitingHost;
        _start.Interactable = !_session.IsBusy && _session.CanStartBattle;
        (_leave.Shown, _idle.Shown) = (_session.IsConnected, !_session.IsConnected);
        _idle.Interactable = _leave.Interactable = !_session.IsBusy;
        _shareLog.Interactable = _log.CurrentFilePath is not null;
        if (Clock.RealTime < _nextTexts)
            return;

        _nextTexts = Clock.RealTime + SecondsBetweenTexts;
        ShowTexts(network);
    }

    protected override void OnStart()
    {
        // Not for a player who comes from the menu: he has a battle already.
        if (_controller.IsActive)
        {
            Object.Destroy();
            return;
        }

        _canvas = Object.Add(new Canvas { Order = 900 });
        var fold = _canvas.AddHudButton("Fold", FoldKey).At(Anchor.TopRight, -20, 20);
        fold.AddStyled("Word", null, SkinText.Strong, 28, SkinColors.Cream).Text = "Panel";
        fold.Pressed += () => Show(!_panel.Shown);

        _panel = _canvas.AddPanel().Sized(560, null).At(Anchor.TopRight, -20, 110);
        _state = AddLine(_panel);
        _teams = AddLine(_panel);
        _start = AddButton(_panel, "START", () => _session.StartBattle());
        _leave = AddButton(_panel, "Leave", _session.Leave);

        _idle = _panel.Add("Idle").LaidOut(new Column(16));
        var skin = _idle.AddRow(12);
        AddLine(skin).Text = "Skin";
        _skin = skin.AddTextField("Skin", width: 360);
        (_skin.MaxLength, _skin.Value) = (PvPApprovalRules.MaxSkinIdLength, _session.SkinId);
        var size = _idle.AddRow(12);
        _size = AddLine(size);
        AddButton(size, "-", () => Resize(-1));
        AddButton(size, "+", () => Resize(1));
        _mode = AddButton(_idle, "Mode", NextMode);
        AddButton(_idle, "Host", () => Begin(() => _session.HostAsync()));
        _code = _idle.AddTextField("Code", width: 440);
        _code.MaxLength = PvPJoinCode.Length;
        AddButton(_idle, "Join", () => Begin(() => _session.JoinAsync(_code.Value)));
        _shareLog = AddButton(_panel, "Share log", () => _share.Share(_log.CurrentFilePath));
        Show(true);
    }

    private void ShowTexts(NetworkWorld network)
    {
        var line = _session.Line;
        _state.Text = $"State: {_session.State}   Role: {PvPLogWriter.RoleName(line.Role)}\n"
            + (_session.JoinCode is { } code ? $"Code: {code}   Region: {_session.Region}\n" : "")
            + (_session.LastError is { } error ? $"Error: {error}\n" : "")
            + $"Ping: {Ms(_session.AppRttMs)}   Transport RTT: {Ms(line.RttMs)}   Tick: {line.Tick}\n"
            + $"Log: {Path.GetFileName(_log.CurrentFilePath) ?? "-"}";
        _teams.Text = $"Teams {Settings.TeamSize}v{Settings.TeamSize}: red {NetPlayerState.CountOf(network, PvPBase.A)}  "
            + $"green {NetPlayerState.CountOf(network, PvPBase.B)}";
        _size.Text = $"Team size {Settings.TeamSize}v{Settings.TeamSize}";
        _mode.Caption!.Text = $"Mode: {Settings.Mode}";
    }

    private static string Ms(int time) => time < 0 ? "-" : $"{time} ms";

    private static Label AddLine(Element parent) =>
        parent.AddStyled("Line", null, SkinText.Body, SkinText.SmallestSize, SkinColors.Cream).With(line => line.ReadsTags = false);

    private static Button AddButton(Element parent, string name, Action press)
    {
        var button = parent.AddButton(name, null, ButtonKind.Secondary).Sized(null, 64);
        button.MinSize = default;
        button.Caption!.Text = name;
        button.Clicked += press;
        return button;
    }

    private void Show(bool isOpen) => _panel.Shown = _canvas.NeedsPointer = isOpen;

    private void Begin(Func<Task> open)
    {
        _session.SkinId = _skin.Value;
        open().Forget(Log);
        Show(false);
    }

    private void Resize(int by)
    {
        if (TeamRules.IsValidTeamSize(Settings.TeamSize + by))
            Settings = Settings with { TeamSize = Settings.TeamSize + by };
    }

    private void NextMode() =>
        Settings = Settings with { Mode = PvPModeRules.All[((int)Settings.Mode + 1) % PvPModeRules.All.Count] };
}
