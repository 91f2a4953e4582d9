using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

/// <summary>Says how many socks the player has now: for today's job, else for the season's.</summary>
public sealed class SockCount(DailyTaskManager daily, EventTaskManager season, IWindowHandler windows, Runtime runtime)
{
    public void Take(OddSock sock)
    {
        var jobs = daily.TasksData.Concat(season.TasksData).Where(job => job.Task is CollectItemsTask task && task.Counts(sock)).ToList();
        sock.Collect();

        // A job that is done by it has said so.
        if (jobs is [var job, ..] && jobs.TrueForAll(static job => job.Progress < job.Config.count))
            windows.OpenWindow(WindowType.PopupText, runtime.Texts.Format("PASS_SOCKS", job.Progress, job.Config.count));
    }
}
