/*
 * Swaps its child's success and failure, and passes Running through so that an unfinished child is
 * ticked again.
 */
namespace Gloamvale.Engine.Behaviour;

public sealed class InvertTask(BehaviourTask child) : BehaviourTask(child)
{
    public override string Title => "Invert";

    protected override Status OnUpdate(float seconds) => Tick(Children[0], seconds) switch
    {
        Status.Success => Status.Failure,
        Status.Failure => Status.Success,
        _ => Status.Running,
    };
}
