namespace Gloamvale.Engine.Behaviour;

/// <summary>
/// Tries its children one after the other until one succeeds. An earlier <see cref="WhileTask"/> that comes to hold takes over.
/// </summary>
public sealed class SelectorTask(params BehaviourTask[] children) : BehaviourTask(children)
{
    private int _current;

    public override string Title => "Selector";

    protected override void OnStart() => _current = 0;

    protected override Status OnUpdate(float seconds)
    {
        for (var i = 0; i < _current; i++)
        {
            if (Children[i] is WhileTask earlier && earlier.HasComeToHold())
            {
                // Ended first, so that its clearing up doesn't undo what the other begins.
                Children[_current].End();
                _current = i;
            }
        }

        for (; _current < Children.Length; _current++)
        {
            if (Tick(Children[_current], seconds) is not Status.Failure and var status)
                return status;
        }

        return Status.Failure;
    }
}
