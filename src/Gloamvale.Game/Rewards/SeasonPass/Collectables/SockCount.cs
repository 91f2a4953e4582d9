using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

/// <summary>
/// Says how many socks the player has now: for today's job, else for the season's. It hears of a sock before the jobs do, so one that is done by
/// it has the last word.
/// </summary>
public sealed class SockCount(DailyTaskManager daily, EventTaskManager season, IWindowHandler windows, Runtime runtime) : ICollectItemEvent
{
    public void OnEvent(VexelPassCollectableItem item)
    {
        var jobs = daily.TasksData.Concat(season.TasksData);
        if (item is OddSock && jobs.FirstOrDefault(job => job.Task is CollectItemsTask task && task.Counts(item)) is { } job)
            windows.OpenWindow(WindowType.PopupText, runtime.Texts.Format("PASS_SOCKS", job.Progress + 1, job.Config.count));
    }
}
