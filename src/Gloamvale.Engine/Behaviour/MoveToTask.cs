using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Walks to an object, also a moving one, as near as the floor allows. Fails without a target or a way.</summary>
public class MoveToTask : ActionTask<NavAgent>
{
    private const float WorthANewPath = 0.1f;

    public required Value<SceneObject> Target { get; init; }

    public Value<float> Speed { get; init; } = 4;

    public Value<float> KeepDistance { get; init; } = 0.1f;

    public override string Title => $"Move to {Target}";

    /// <summary>Where the target stood when the way was last asked for.</summary>
    protected Vector3? LastRequest { get; set; }

    /// <summary>Sets the agent off; false when it can't go.</summary>
    protected virtual bool Request(Vector3 position) => Agent.GoTo(position);

    protected override Status OnUpdate(float seconds)
    {
        var agent = Agent;
        agent.Speed = Speed.Read();
        if (Target.Read().OrNull()?.Position is not { } position)
            return Status.Failure;

        // An agent that was switched off has forgotten its destination, and would seem to have arrived.
        if (agent.Destination is null || LastRequest is not { } last || Vector3.Distance(last, position) > WorthANewPath)
        {
            LastRequest = position;
            if (!Request(position))
                return Status.Failure;
        }

        if (agent.Crossing is not null)
            return Status.Running;
        if (agent.Path.Status == PathStatus.None)
            return Status.Failure;

        var isNear = agent.HasArrived || agent.RemainingDistance <= agent.StoppingDistance + KeepDistance.Read();
        return isNear ? Status.Success : Status.Running;
    }

    protected override void OnEnd()
    {
        LastRequest = null;
        Graph.Agent.Get<NavAgent>()?.ClearPath();
    }
}
