namespace Gloamvale.Game.Core.Queues;

/// <summary>Runs one action at a time: an action that is requested from inside another waits until that one has ended.</summary>
public interface IActionQueue
{
    Queue<Action>? Actions { get; set; }
    bool IsActionRunning { get; set; }

    /// <summary>The queue has run empty: the moment to bring the visible state up to date.</summary>
    void QueueCompleted();
}
