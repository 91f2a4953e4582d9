namespace Gloamvale.Game.Core.Queues;

public static class ActionQueueExtensions
{
    public static void RunAction(this IActionQueue queue, Action action)
    {
        (queue.Actions ??= []).Enqueue(action);
        if (!queue.IsActionRunning)
            queue.InvokeNext();
    }

    /// <summary>Runs what is waiting. A failure reaches the caller, but only after the rest of the queue has run.</summary>
    public static void InvokeNext(this IActionQueue queue)
    {
        if (queue.Actions is null || !queue.Actions.TryDequeue(out var action))
        {
            queue.QueueCompleted();
            return;
        }

        queue.IsActionRunning = true;
        try
        {
            action();
        }
        finally
        {
            queue.IsActionRunning = false;
            queue.InvokeNext();
        }
    }
}
