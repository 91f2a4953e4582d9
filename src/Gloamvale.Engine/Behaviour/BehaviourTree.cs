using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Updates its root task once a frame, and stops with that task's outcome.</summary>
public sealed class BehaviourTree : Graph
{
    private readonly Func<BehaviourTree, BehaviourTask> _build;
    private readonly BehaviourTask _root;

    /// <param name="build">Declares the variables and returns the root. It runs again for each copy.</param>
    public BehaviourTree(string name, Func<BehaviourTree, BehaviourTask> build)
        : base(name)
    {
        _build = build;
        _root = Add(build(this));
    }

    public override bool NeedsUpdates => true;

    public override BehaviourTree Copy() => new(Name, _build);

    public override void Update(float seconds)
    {
        var run = Run;
        base.Update(seconds);
        if (IsRunning && run == Run && _root.Tick(seconds) is not Status.Running and var status && run == Run)
            Stop(status == Status.Success);
    }
}
