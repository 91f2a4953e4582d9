using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

public enum Status
{
    Running,
    Success,
    Failure,
}

/// <summary>
/// A node of a behaviour tree: started, updated in that frame and each one after it until it has an outcome, and ended.
/// One that throws fails. Its parameters are <see cref="Value{T}"/> properties, like a flow node's inputs.
/// </summary>
public abstract class BehaviourTask(params BehaviourTask[] children) : Node
{
    private bool _isRunning;

    public BehaviourTask? Parent { get; private set; }

    public sealed override bool IsBusy => _isRunning;

    protected internal sealed override bool RunsByItself => true;

    protected ReadOnlySpan<BehaviourTask> Children => children;

    internal override void Join(Graph graph)
    {
        base.Join(graph);
        foreach (var child in children)
        {
            if (child.IsInGraph)
                throw new GraphException($"{child} can't stand in a second place. Make a new task for each.");

            graph.Add(child).Parent = this;
        }
    }

    internal Status Tick(float seconds)
    {
        var status = Status.Failure;
        try
        {
            if (!_isRunning)
            {
                _isRunning = true;
                OnStart();
            }

            // What a task does may stop its tree, which has ended the task by the time the call returns.
            if (_isRunning)
                status = OnUpdate(seconds);
        }
        catch (Exception exception)
        {
            ReportOnce(exception);
        }

        if (!_isRunning)
            return Status.Failure;
        if (status != Status.Failure)
            MarkActive();
        if (status != Status.Running)
            End();
        return status;
    }

    /// <summary>Ends what runs below it first.</summary>
    internal void End()
    {
        if (!_isRunning)
            return;

        _isRunning = false;
        foreach (var child in children)
            child.End();
        try
        {
            OnEnd();
        }
        catch (Exception exception)
        {
            ReportOnce(exception);
        }
    }

    protected internal override void OnGraphStopped() => End();

    protected Status Tick(BehaviourTask child, float seconds) => _isRunning ? child.Tick(seconds) : Status.Failure;

    protected virtual void OnStart()
    {
    }

    protected virtual Status OnUpdate(float seconds) => Status.Running;

    /// <summary>After every start: with an outcome, when it is cut short, and when the tree stops.</summary>
    protected virtual void OnEnd()
    {
    }

    // A tree tries a failed task again in every frame.
    private void ReportOnce(Exception exception)
    {
        if (!HasThrown)
            Report(exception);
    }
}
