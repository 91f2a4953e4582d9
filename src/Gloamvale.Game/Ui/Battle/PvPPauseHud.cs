using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>What a player may change during a match, and the way out of it. The match waits for nobody.</summary>
public sealed class PvPPauseHud : Component, IUpdate
{
    private const float DialogWidth = 1100;

    [Inject] private readonly PvPArenaSession _session = null!;
    [Inject] private readonly PvPModeController _mode = null!;
    [Inject] private readonly SettingsHolder _settings = null!;
    private Canvas _canvas = null!;
    private Button _open = null!;
    private Dialog _dialog = null!;
    private Label _question = null!;

    /// <summary>Also while the way into the battle is being looked for.</summary>
    private bool CanLeave => _mode.IsActive ? _mode.Phase is PvPModePhase.Connecting or PvPModePhase.InMatch : _session.IsConnected;

    public void Update()
    {
        if (_dialog.Shown && !CanLeave)
            Show(false);
        _open.Shown = CanLeave && !_dialog.Shown;

        // Before the match begins, leaving needs no warning: the battle can be joined again from the list.
        var hasBegun = Runtime.Network.Only<PvPMatch>() is { State: not MatchState.WaitingForPlayers };
        if (_question.Shown != hasBegun)
            (_question.Shown, _dialog.Title.Term) = (hasBegun, hasBegun ? "PvP/PAUSE" : "PvP/WAITING_FOR_PLAYERS");
        var question = Runtime.Network.IsHost ? "PvP/HOST_LEAVE_QUESTION" : "PvP/LEAVE_QUESTION";
        if (_question.Term != question)
            _question.Term = question;
    }

    protected override void OnStart()
    {
        _open = Object.Add(new Canvas { Order = HudLayout.Canvas.OrderRange })
            .AddHudButton("Pause", Key.Escape, Key.PadStart).At(Anchor.TopLeft, HudLayout.Margin, HudLayout.Margin);
        _open.AddIcon(Icons.Gear, 34, SkinColors.Cream);
        _open.Pressed += () => Show(true);

        _canvas = Object.AddChild("Dialog").Add(new Canvas { Order = 800 });
        _dialog = _canvas.AddDialog("PvP/PAUSE", DialogWidth);
        AddToggle("SETTINGS_MUSIC", Icons.Music, _settings.Music, isOn => _settings.Music = isOn);
        AddToggle("SETTINGS_SOUNDS", Icons.Sound, _settings.Sounds, isOn => _settings.Sounds = isOn);
        var sensitivity = _dialog.Body.AddCaptionedRow("SETTINGS_SENSITIVITY", HudIcons.Aim).AddSlider("Sensitivity");
        sensitivity.Value = _settings.Sensitivity;
        sensitivity.Changed += value => _settings.Sensitivity = value;
        _question = _dialog.Body.AddNote("PvP/LEAVE_QUESTION");

        _dialog.Buttons.AddButton("Leave", "PvP/LEAVE", ButtonKind.Secondary).Clicked += _mode.IsActive ? _mode.Leave : _session.Leave;
        _dialog.Buttons.AddButton("Stay", "PvP/CONTINUE").Clicked += () => Show(false);
        _dialog.CloseButton.Clicked += () => Show(false);
        _dialog.CloseButton.Keys = [Key.Escape, Key.PadEast, Key.PadStart];
        Show(false);
    }

    private void AddToggle(string term, Artwork icon, bool isOn, Action<bool> change)
    {
        var toggle = _dialog.Body.AddCaptionedRow(term, icon).AddToggle(term);
        toggle.Value = isOn;
        toggle.Changed += change;
    }

    private void Show(bool isOpen) => _dialog.Shown = _canvas.NeedsPointer = isOpen;
}
