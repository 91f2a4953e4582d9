/*
 * Puts the condition on a turret button into a quest graph; the button is read when Create builds
 * the condition.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.World.Hazards;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsTurretButtonActiveConditionNode : ConditionNode<IsTurretButtonActiveCondition>
{
    public required Value<TurrelBtn> Button { get; init; }

    protected override IsTurretButtonActiveCondition Create() => new(Button.Read());
}
