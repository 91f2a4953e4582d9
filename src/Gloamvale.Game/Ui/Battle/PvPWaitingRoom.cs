/*
 * Builds the waiting panel once in OnStart and then polls the network match each frame, showing
 * the panel only while the match waits for players and the network is connected. OnStart reads the
 * ticket and the host role to decide which of number, password and start button appear, and Update
 * leaves those choices alone. Update refreshes the goal, the two team counts, the player's own
 * team mark, the start button's state and the note, keeping the last match and counts so that
 * those texts are rewritten only on a change.
 */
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
    private Label _redMark = null!;
    private Label _greenMark = null!;
    private Label _goal = null!;
    private Label _note = null!;
    private Element _code = null!;
    private Button _start = null!;
    /// <summary>
    /// Counts of bases A and B and the team size, as last written to the labels. It is null at
    /// first, so the first comparison differs and fills both labels.
    /// </summary>
    private (int, int, int)? _shown;
    private PvPMatch? _match;

    public void Update()
    {
        var match = Runtime.Network.Only<PvPMatch>();
        // A null match fails this pattern too, which is why the code after the early return may
        // use match!.
        _root.Shown = match is { State: MatchState.WaitingForPlayers } && Runtime.Network.IsConnected;
        if (!_root.Shown)
            return;

        // The goal depends on the match's settings and config, so it is written once per match
        // object. A new match replaces _match and with it the text.
        if (match != _match)
            (_match, _goal.Text) = (match, _texts.ModeLines(match!.Settings.Mode, match.Config).Goal);
        var teams = (NetPlayerState.CountOf(Runtime.Network, PvPBase.A),
            NetPlayerState.CountOf(Runtime.Network, PvPBase.B), match!.Settings.TeamSize);
        if (_shown != teams)
            (_shown, _red.Text, _green.Text) =
                (teams, _texts.RedTeam(teams.Item1, teams.TeamSize), _texts.GreenTeam(teams.Item2, teams.TeamSize));
        // With no state for the local player yet, team is null and neither mark shows.
        var team = Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId)?.Base;
        (_redMark.Shown, _greenMark.Shown) = (team == PvPBase.A, team == PvPBase.B);
        _start.Interactable = _session.CanStartBattle;
        // Only a guest sees that the host may start, and only once the team rules allow it. The
        // host keeps the other note, having the button to go by.
        var note = !_mode.IsHost && TeamRules.CanStart(teams.Item1, teams.Item2, teams.TeamSize) ? "PvP/HOST_MAY_START" : "PvP/TASK_TRY";
        if (_note.Term != note)
            _note.Term = note;
    }

    protected override void OnStart()
    {
        var canvas = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange });
        _root = canvas.AddColumn(16).At(Anchor.Top, 0, HudLayout.Margin).Hidden();
        var teams = _root.AddHudPlate("Teams").LaidOut(new Row(44));
        (_greenMark, _green) = AddTeam(teams, PvPHudTexts.BlueTeam);
        (_redMark, _red) = AddTeam(teams, PvPHudTexts.RedTeam);
        _root.AddHudText("PvP/WAITING_FOR_PLAYERS").Wraps = false;
        _goal = _root.AddStyled("Goal", null, SkinText.Outlined, 30, SkinColors.Cream).With(goal => goal.Wraps = false);
        var number = _mode.Ticket?.Lobby?.Number ?? "";
        // Null for a guest even when the ticket has a code, so the password is displayed on the
        // host's screen alone.
        var code = _mode.IsHost ? _mode.Ticket?.Code : null;
        // With a code, the plate below carries the number as well. This line serves those who have
        // a number but no code to show.
        if (number != "" && code is null)
            _root.AddStyled("Number", null, SkinText.Outlined, 30, SkinColors.Amber)
                .With(label => label.Wraps = false).SetTerm("PvP/BATTLE_NUMBER", number);
        _note = _root.AddStyled("Note", null, SkinText.Outlined, 30, SkinColors.Lilac).With(note => note.Wraps = false);

        _code = _root.AddHudPlate("Code").Hidden();
        _code.AddHudText().With(words => words.Wraps = false).SetTerm("PvP/YOUR_PASSWORD", number);
        if (code is not null)
        {
            _code.AddStyled("Digits", null, SkinText.Title, 58, SkinColors.Amber)
                .With(digits => (digits.Text, digits.Wraps) = (code, false));
            _code.Shown = true;
        }

        // Visibility is settled here by the host role, while Update only switches whether the
        // button can be pressed.
        _start = _root.AddHudButton("StartBattle", Key.Return, Key.PadDown);
        (_start.Shown, _start.Colors) = (_mode.IsHost, _start.Colors with { Disabled = Color.White with { A = 0.5f } });
        _start.AddStyled("Word", "PvP/START", SkinText.Strong, 34, SkinColors.Amber).Wraps = false;
        _start.Pressed += _mode.StartBattle;
    }

    /// <summary>
    /// Adds one team's row, own-team mark first, and returns both parts so that Update can drive
    /// them.
    /// </summary>
    private static (Label OwnMark, Label Count) AddTeam(Element teams, Color color)
    {
        var team = teams.AddRow(12);
        return (team.AddOwnTeamMark(), team.AddHudText().With(label => (label.Color, label.Wraps) = (color, false)));
    }
}
