/*
 * Keeps three flags that say whether a pass prize, a daily task or an event task is waiting, and
 * announces their changes. Initialize hooks Update to the events of the pass and both task
 * managers, then calls it once for what is already there. Update works the flags out anew from the
 * current data, so they are right at once, while UnclaimedStatusChanged follows a frame later.
 */
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using TaskStatus = Gloamvale.Game.Rewards.SeasonPass.Tasks.TaskStatus;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Knows whether anything waits to be claimed, for the marks on buttons and tabs.</summary>
public sealed class VexelPassHelper(VexelPassManager pass, DailyTaskManager dailyTasks,
    EventTaskManager eventTasks, Scene scene) : IInitializable
{
    private bool _isNewsDue;

    /// <summary>Comes a frame after the change, and once for all changes of a frame.</summary>
    public event Action? UnclaimedStatusChanged;

    public bool HasUnclaimedPassReward { get; private set; }

    public bool HasUnclaimedDailyTask { get; private set; }

    public bool HasUnclaimedEventTask { get; private set; }

    public bool HasAnythigUnclaimed => HasUnclaimedPassReward || HasUnclaimedDailyTask || HasUnclaimedEventTask;

    public void Initialize()
    {
        pass.AnchorsStatusChanged += Update;
        pass.Started += Update;
        foreach (TaskManager tasks in (TaskManager[])[dailyTasks, eventTasks])
        {
            tasks.TasksChanged += Update;
            tasks.TaskCompleted += Update;
            tasks.TaskClaimed += Update;
        }

        Update();
    }

    private static bool HasUnclaimed(TaskManager tasks) => tasks.TasksData.Exists(static task => task.Status == TaskStatus.Completed);

    private void Update()
    {
        var before = (HasUnclaimedPassReward, HasUnclaimedDailyTask, HasUnclaimedEventTask);
        HasUnclaimedPassReward = pass.AnchorsData.Any(static anchor =>
            anchor.FreePassRewardsStatus == VexelPassRewardStatus.Unlocked
                || anchor.GoldenPassRewardsStatus == VexelPassRewardStatus.Unlocked);
        HasUnclaimedDailyTask = HasUnclaimed(dailyTasks);
        HasUnclaimedEventTask = HasUnclaimed(eventTasks);
        // Claiming a task can lead here twice, by AnchorsStatusChanged and then TaskClaimed, yet
        // _isNewsDue allows only one announcement. Flags that change back within the frame are
        // announced all the same.
        if (before != (HasUnclaimedPassReward, HasUnclaimedDailyTask, HasUnclaimedEventTask) && !_isNewsDue)
            Announce().Forget(scene.Runtime.Log);
    }

    private async Task Announce()
    {
        _isNewsDue = true;
        await scene.Runtime.Scheduler.NextFrame(scene.Token);
        // Cleared before the event, so that a change caused by a listener gets an announcement of
        // its own.
        _isNewsDue = false;
        scene.Runtime.Log.Raise(UnclaimedStatusChanged);
    }
}
