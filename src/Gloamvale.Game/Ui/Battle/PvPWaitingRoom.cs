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

/// <summary>Before a match: who is there, the code for friends, and the host's button to begin with those who are there.</summary>
public sealed class PvPWaitingRoom : Component, IUpdate
{
    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPMenuTexts _texts = null!;
    private Element _root = null!;
    private Label _red = null!;
    private Label _green = null!;
    private Button _start = null!;
    private (int Red, int Green, int Size)? _shown;

    public void Update()
    {
        var match = Runtime.Network.Only<PvPMatch>();
        _root.Shown = match is { State: MatchState.WaitingForPlayers } && Runtime.Network.IsConnected;
        if (!_root.Shown)
            return;

        _start.Interactable = _session.CanStartBattle;
        var teams = (NetPlayerState.CountOf(Runtime.Network, PvPBase.A), NetPlayerState.CountOf(Runtime.Network, PvPBase.B), match!.Settings.TeamSize);
        if (_shown != teams)
            (_shown, _red.Text, _green.Text) = (teams, _texts.RedTeam(teams.Item1, teams.TeamSize), _texts.GreenTeam(teams.Item2, teams.TeamSize));
    }

    protected override void OnStart()
    {
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange });
        _root = canvas.AddColumn(16).At(Anchor.Top, 0, HudLayout.Margin).Hidden();
        var teams = _root.AddHudPlate("Teams").LaidOut(new Row(44));
        _green = AddTeam(PvPHudTexts.BlueTeam);
        _red = AddTeam(PvPHudTexts.RedTeam);
        _root.AddHudText("PvP/WAITING_FOR_PLAYERS").Wraps = false;
        if (_mode is { IsHost: true, Ticket: { Code: { } code } ticket })
        {
            var plate = _root.AddHudPlate("Code");
            plate.AddHudText().With(words => words.Wraps = false).SetTerm("PvP/YOUR_PASSWORD", ticket.Lobby?.Number ?? "");
            plate.AddStyled("Digits", null, SkinText.Title, 58, SkinColors.Amber).With(digits => (digits.Text, digits.Wraps) = (code, false));
        }

        _start = _root.AddHudButton("StartBattle", Key.Return, Key.PadDown);
        _start.AddStyled("Word", "PvP/START", SkinText.Strong, 34, SkinColors.Amber).Wraps = false;
        _start.Pressed += _mode.StartBattle;
        _start.Shown = _mode.IsHost;

        Label AddTeam(Color color) => teams.AddHudText().With(label => (label.Color, label.Wraps) = (color, false));
    }
}
