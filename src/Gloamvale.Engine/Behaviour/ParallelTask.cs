namespace Gloamvale.Engine.Behaviour;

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
