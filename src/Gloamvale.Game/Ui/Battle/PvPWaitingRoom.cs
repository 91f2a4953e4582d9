using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Before a match: who is there, the code for friends, and the host's way to begin with those he has.</summary>
public sealed class PvPWaitingRoom : Component, IUpdate
{
    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPMenuTexts _texts = null!;
    private Element _root = null!;
    private Label _red = null!;
    private Label _green = null!;
    private Element _code = null!;
    private Button _start = null!;
    private (int, int, int)? _shown;

    public void Update()
    {
        var match = Runtime.Network.Only<PvPMatch>();
        _root.Shown = match is { State: MatchState.WaitingForPlayers } && Runtime.Network.IsConnected;
        if (!_root.Shown)
            return;

        var teams = (NetPlayerState.CountOf(Runtime.Network, PvPBase.A), NetPlayerState.CountOf(Runtime.Network, PvPBase.B), match!.Settings.TeamSize);
        if (_shown != teams)
            (_shown, _red.Text, _green.Text) = (teams, _texts.RedTeam(teams.Item1, teams.TeamSize), _texts.GreenTeam(teams.Item2, teams.TeamSize));
        _start.Shown = _mode.IsHost && _session.CanStartBattle;
    }

    protected override void OnStart()
    {
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange });
        _root = canvas.AddColumn(16).At(Anchor.Top, 0, HudLayout.Margin).Hidden();
        var teams = _root.AddHudPlate("Teams").LaidOut(new Row(44));
        _red = teams.AddHudText().With(label => (label.Color, label.Wraps) = (PvPHudTexts.RedTeam, false));
        _green = teams.AddHudText().With(label => (label.Color, label.Wraps) = (PvPHudTexts.GoodColor, false));
        _root.AddHudText("PvP/WAITING_FOR_PLAYERS").Wraps = false;
        _root.AddStyled("Note", "PvP/TASK_TRY", SkinText.Outlined, 30, SkinColors.Lilac).Wraps = false;

        _code = _root.AddHudPlate("Code").Hidden();
        _code.AddHudText("PvP/YOUR_PASSWORD").Wraps = false;
        if (_mode is { IsHost: true, Ticket.Code: { } code })
        {
            _code.AddStyled("Digits", null, SkinText.Title, 58, SkinColors.Amber).With(digits => (digits.Text, digits.Wraps) = (code, false));
            _code.Shown = true;
        }

        _start = _root.AddHudButton("StartBattle", Key.Return, Key.PadDown);
        _start.AddStyled("Word", "PvP/START", SkinText.Strong, 34, SkinColors.Amber).Wraps = false;
        _start.Pressed += _mode.StartBattle;
    }
}
