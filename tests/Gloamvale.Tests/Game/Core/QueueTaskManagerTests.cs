using Gloamvale.Game.Core.Queues;

namespace Gloamvale.Tests.Game.Core;

public sealed class QueueTaskManagerTests
{
    [Fact]
    public void TasksRunInTurnAndALateCompletionEndsNoOther()
    {
        var (queue, started) = (new QueueTaskManager(), new List<QueueTask>());
        for (var i = 0; i < 3; i++)
            queue.AddQueueTask(started.Add);
        started[0].Complete();
        started[0].Complete();
        Assert.Equal((2, 2), (started.Count, queue.GetTasksCount()));

        queue.ClearTasks();
        queue.AddQueueTask(started.Add);
        started[1].Complete();
        Assert.Same(started[2], queue.GetTask());
    }
}
