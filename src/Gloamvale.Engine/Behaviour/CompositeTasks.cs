namespace Gloamvale.Engine.Behaviour;

/// <summary>Runs its children one after the other until one fails.</summary>
public sealed class SequenceTask(params BehaviourTask[] children) : BehaviourTask(children)
{
    private int _current;

    public override string Title => "Sequence";

    protected override void OnStart() => _current = 0;

    protected override Status OnUpdate(float seconds)
    {
        for (; _current < Children.Length; _current++)
        {
            if (Tick(Children[_current], seconds) is not Status.Success and var status)
                return status;
        }

        return Status.Success;
    }
}

/// <summary>Tries its children one after the other until one succeeds. An earlier <see cref="WhileTask"/> that comes to hold takes over.</summary>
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

/// <summary>Runs all its children side by side, until all have succeeded or one fails.</summary>
public sealed class ParallelTask(params BehaviourTask[] children) : BehaviourTask(children)
{
    private bool _isFirstFrame;

    /// <summary>The first child that has an outcome ends the others, and gives its own.</summary>
    public bool EndsWithFirst { get; init; }

    public override string Title => "Parallel";

    protected override void OnStart() => _isFirstFrame = true;

    protected override Status OnUpdate(float seconds)
    {
        var outcome = Status.Success;
        foreach (var child in Children)
        {
            if (!_isFirstFrame && !child.IsBusy)
                continue;

            var status = Tick(child, seconds);
            if (status == Status.Running)
                outcome = status;
            else if (status == Status.Failure || EndsWithFirst)
                return status;
        }

        _isFirstFrame = false;
        return outcome;
    }
}
