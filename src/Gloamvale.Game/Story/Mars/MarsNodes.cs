/*
 * Supplies two nodes for the story graph: one creates the charging station condition, the other
 * marks the tablet as taken.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Ui.Framework.Hud;

namespace Gloamvale.Game.Story.Mars;

public sealed class IsShipChargingStationChargedConditionNode : ConditionNode<IsShipChargingStationChargedCondition>
{
    protected override IsShipChargingStationChargedCondition Create() => new();
}

/// <summary>The player has the tablet from now on, and the luggage chest unlocks.</summary>
public sealed class TakeAlienTabletNode : ActionNode
{
    [Inject] private readonly HudHandler _hud = null!;
    [Inject] private readonly Level3ProgressDataHolder _progress = null!;

    public required Value<SceneObject> ChestController { get; init; }

    protected override void Run(ref Flow flow)
    {
        // The mechanism is looked up before the progress and the HUD are touched, so a lookup that
        // throws leaves both as they were.
        var mechanism = ChestController.Read().Require<LaunchMechanismController>();
        _progress.SetTabletTaken();
        _hud.AlienTabletActiveSet(true);
        mechanism.UnlockChest();
    }
}
