using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;

namespace Gloamvale.Scripting.State;

public sealed class SeasonField : IStateField
{
    public string Name => "season";

    public object? Read(Runtime runtime) => runtime.Find<VexelPassManager>() is not { IsStarted: true } pass ? null : new
    {
        day = pass.CalculateCurrentDay(),
        points = pass.EarnedPoints,
        daily = Describe(runtime.Find<DailyTaskManager>()!),
        events = Describe(runtime.Find<EventTaskManager>()!),
    };

    private static List<string> Describe(TaskManager tasks) => tasks.TasksData.ConvertAll(task =>
        string.Join(' ', task.Config.type, task.Config.data, task.Config.subdata, $"{task.Progress}/{task.Config.count}", task.Status));
}
