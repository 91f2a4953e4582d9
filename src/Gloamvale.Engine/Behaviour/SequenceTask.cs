/*
 * Keeps its place between frames, so that a running child is resumed without repeating those
 * before it.
 */
namespace Gloamvale.Engine.Behaviour;

/// <summary>Runs its children one after the other until one fails.</summary>
public sealed class SequenceTask(params BehaviourTask[] children) : BehaviourTask(children)
{
    private int _current;

    public override string Title => "Sequence";

    protected override void OnStart() => _current = 0;

    protected override Status OnUpdate(float seconds)
    {
        // Goes on within the same frame after a success; without children it succeeds at once.
        for (; _current < Children.Length; _current++)
        {
            if (Tick(Children[_current], seconds) is not Status.Success and var status)
                return status;
        }

        return Status.Success;
    }
}
