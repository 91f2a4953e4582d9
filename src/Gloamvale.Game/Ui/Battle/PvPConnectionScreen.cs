using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>On the way into a battle, and when the line is in trouble: what is going on, and the way back to the menu.</summary>
public sealed class PvPConnectionScreen : Component, IUpdate
{
    private const float DialogWidth = 1000;

    /// <summary>It may open in the middle of a fight, whose presses aren't meant for it.</summary>
    private const float DeafSeconds = 0.7f;

    /// <summary>Shorter troubles aren't shown: often one question to the server settles them.</summary>
    private const double SecondsUnnoticed = 0.4;

    [Inject] private readonly PvPModeController _mode = null!;
    private Element _status = null!;
    private SceneObject _trouble = null!;
    private Label _title = null!;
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

        // Shown until the host has let the client in and spawned his player.
        _status.Shown = _mode.Phase == PvPModePhase.Connecting
            || (_mode.Phase == PvPModePhase.InMatch && Runtime.Network.Of<NetPlayerState>(Runtime.Network.LocalId) is null);
        _trouble.IsActive = isInTrouble;
        if (!isInTrouble)
            return;

        var term = isReturning ? "PvP/LEFT_BATTLE_AFTER" : _mode.ErrorTerm;
        if (_message.Term != term)
            (_title.Term, _message.Term) =
                (term is "PvP/CONNECTION_LOST" or "PvP/LEFT_BATTLE_AFTER" ? "PvP/NETWORK_ERROR" : "PvP/BATTLE", term);
        _seconds.Shown = isReturning;
        if (isReturning && _mode.SecondsToReturn != _secondsShown)
            _seconds.Text = $"{_secondsShown = _mode.SecondsToReturn}";
    }

    protected override void OnStart()
    {
        _status = Object.Add(new Canvas { Order = 850 }).AddHudPlate("Status").At(Anchor.Center).Hidden();
        _status.AddIcon(Icons.Door, 52, SkinColors.Amber);
        _status.AddHudText("PvP/CONNECTING").Wraps = false;

        _trouble = Object.AddChild("Trouble");
        var canvas = _trouble.Add(new Canvas { Order = 855, NeedsPointer = true, DeafTime = DeafSeconds });
        var dialog = canvas.AddDialog("PvP/NETWORK_ERROR", DialogWidth);
        dialog.CloseButton.Hidden();
        (_title, _message) = (dialog.Title, dialog.Body.AddText());
        _seconds = dialog.Body.AddTitle();
        var leave = dialog.Buttons.AddButton("BackToMenu", "PvP/BACK_TO_MENU");
        leave.Clicked += _mode.BackToMenu;
        leave.Keys = [Key.Escape, Key.PadEast];
        _trouble.IsActive = false;
    }
}
