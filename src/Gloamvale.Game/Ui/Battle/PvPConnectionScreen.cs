using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>On the way into a battle, and when the line is in trouble: what is going on, and the way back to the menu.</summary>
public sealed class PvPConnectionScreen : Component, IUpdate
{
    private const float DialogWidth = 1000;

    /// <summary>Often one question to the server settles it.</summary>
    private const double SecondsUnnoticed = 0.4;

    [Inject] private readonly PvPModeController _mode = null!;
    private Canvas _canvas = null!;
    private Element _status = null!;
    private Dialog _trouble = null!;
    private Label _message = null!;
    private Label _seconds = null!;
    private int _secondsShown = -1;
    private double _lostAt;

    public void Update()
    {
        var isReturning = _mode.Phase == PvPModePhase.Reconnecting;
        if (!isReturning)
            _lostAt = Clock.RealTime;
        var isInTrouble = _mode.Phase == PvPModePhase.Error || Clock.RealTime - _lostAt > SecondsUnnoticed;

        // A client is in only when the host has let him in and given him a place.
        _status.Shown = _mode.Phase == PvPModePhase.Connecting
            || (_mode.Phase == PvPModePhase.InMatch && Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is null);
        if (isInTrouble != _trouble.Shown)
            _trouble.Shown = _canvas.NeedsPointer = isInTrouble;
        if (!isInTrouble)
            return;

        var term = isReturning ? "PvP/LEFT_BATTLE_AFTER" : _mode.ErrorTerm;
        if (_message.Term != term)
            _message.Term = term;
        _seconds.Shown = isReturning;
        if (isReturning && _mode.SecondsToReturn != _secondsShown)
            _seconds.Text = $"{_secondsShown = _mode.SecondsToReturn}";
    }

    protected override void OnStart()
    {
        _canvas = Object.Add(new Canvas { Order = 850 });
        _status = _canvas.AddHudPlate("Status").At(Anchor.Center).Hidden();
        _status.AddIcon(Icons.Door, 52, SkinColors.Amber);
        _status.AddHudText("PvP/CONNECTING").Wraps = false;

        _trouble = _canvas.AddDialog("PvP/NETWORK_ERROR", DialogWidth).Hidden();
        _trouble.CloseButton.Hidden();
        _message = _trouble.Body.AddText();
        _seconds = _trouble.Body.AddTitle();
        var leave = _trouble.Buttons.AddButton("BackToMenu", "PvP/BACK_TO_MENU");
        leave.Clicked += _mode.BackToMenu;
        leave.Keys = [Key.Escape, Key.PadEast];
    }
}
