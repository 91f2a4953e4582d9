using Gloamvale.Game.Battle.Mode;

namespace Gloamvale.Game.Ui.Battle;

/// <summary>Takes the match's HUD off the screen once there is something else to read: a result, or trouble with the line.</summary>
public sealed class PvPHudSwitch(SceneObject hud) : Component, IUpdate
{
    [Inject] private readonly PvPModeController _mode = null!;

    public void Update() => hud.IsActive = _mode.Phase is PvPModePhase.Idle or PvPModePhase.Connecting or PvPModePhase.InMatch;
}
