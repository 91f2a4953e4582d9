/*
 * Graph nodes that build the basement's quest conditions. The panel is held as a Value and read
 * only when Create runs, so it must be available by then.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Nodes;

namespace Gloamvale.Game.Story.Basement;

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
