/*
 * Runs a delegate as one step of a behaviour tree. An exception from the delegate leaves the
 * update before any status is returned.
 */
using System.Runtime.CompilerServices;
using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Calls code, and succeeds.</summary>
public sealed class DoTask(Action action, [CallerArgumentExpression(nameof(action))] string title = "") : BehaviourTask
{
    /// <summary>
    /// Worked out on the first read, then kept.
    /// </summary>
    public override string Title => field ??= LightMethod.TitleOf(title);

    protected override Status OnUpdate(float seconds)
    {
        action();
        return Status.Success;
    }
}
