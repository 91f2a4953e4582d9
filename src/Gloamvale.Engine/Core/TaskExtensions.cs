namespace Gloamvale.Engine.Core;

public static class TaskExtensions
{
    /// <summary>Lets work run on without a waiter. Its failure is logged as an exception, its cancellation is not.</summary>
    public static void Forget(this Task task, Log log)
    {
        if (!task.IsCompletedSuccessfully)
            _ = Watch(task, log);
    }

    private static Task Watch(Task task, Log log) => log.GuardAsync(() => task);
}
