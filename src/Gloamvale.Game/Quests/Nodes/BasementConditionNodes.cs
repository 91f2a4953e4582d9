/*
 * Three nodes that each make a quest condition from a scene object wired to their input. The base
 * class calls Create when the condition is first read and keeps the result, so a later change of
 * the input isn't seen.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World.Hazards;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsAlienKeyActivatedConditionNode : ConditionNode<IsAlienKeyActivatedCondition>
{
    public required Value<AlienKeyButtonActivationPanel> Panel { get; init; }

    protected override IsAlienKeyActivatedCondition Create() => new(Panel.Read());
}

public sealed class IsPortalActivatedConditionNode : ConditionNode<IsPortalActivatedCondition>
{
    public required Value<PortalPanelController> PortalPanelController { get; init; }

    protected override IsPortalActivatedCondition Create() => new(PortalPanelController.Read());
}

public sealed class IsTurretButtonActiveConditionNode : ConditionNode<IsTurretButtonActiveCondition>
{
    public required Value<TurrelBtn> Button { get; init; }

    protected override IsTurretButtonActiveCondition Create() => new(Button.Read());
}
