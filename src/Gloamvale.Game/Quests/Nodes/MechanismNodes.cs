/*
 * Lets quest graphs wait for props in the level and switch workers on and off. Each condition node
 * reads its scene object when its condition is created and hands it over, so the condition keeps
 * to that object even if the input would later give another. The two worker nodes hold nothing and
 * read their worker at each run, just before they start or stop it.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsGlassBrokenConditionNode : ConditionNode<IsGlassBrokenCondition>
{
    public required Value<BrokenGlass> Target { get; init; }

    protected override IsGlassBrokenCondition Create() => new(Target.Read());
}

public sealed class IsCorrectDuckPlacedConditionNode : ConditionNode<IsCorrectDucksPlacedCondition>
{
    public required Value<WashstandHandler> Target { get; init; }

    protected override IsCorrectDucksPlacedCondition Create() => new(Target.Read());
}

public sealed class IsValveOpenConditionNode : ConditionNode<IsValveOpenedCondition>
{
    public required Value<DoorVertical> Valve { get; init; }

    protected override IsValveOpenedCondition Create() => new(Valve.Read());
}

public sealed class WorkerStartNode : ActionNode
{
    public required Value<IViewWorker> Worker { get; init; }

    protected override void Run(ref Flow flow) => Worker.Read().StartWork();
}

public sealed class WorkerStopNode : ActionNode
{
    public required Value<IViewWorker> Worker { get; init; }

    protected override void Run(ref Flow flow) => Worker.Read().StopWork();
}
