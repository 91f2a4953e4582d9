namespace Gloamvale.Engine.Behaviour;

/// <summary>A task that works on one component of the tree's object, and fails when there is none.</summary>
public abstract class ActionTask<TAgent> : BehaviourTask
    where TAgent : class
{
    protected new TAgent Agent => base.Agent as TAgent ?? base.Agent.Require<TAgent>();
}
