using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>Gives up to four tasks a day, from as many people as possible, and for an ad shows the way to one.</summary>
public sealed class DailyTaskManager(TaskManagerInfrastructure infrastructure, Random random, IHintManager? hints = null)
    : TaskManager(infrastructure)
{
    private const int TasksOfDay = 4;

    /// <summary>So many days lie at least between two days with the same task.</summary>
    private const int DaysOfRest = 2;

    private TaskHint? _taskHint;

    /// <summary>No hint is shown or being paid for.</summary>
    public bool CanShowHint => _taskHint is null;

    protected override DailyTaskConfig[] Configs => Pass.PassConfig.dailyTasks ?? [];

    protected override ref List<TaskSaveData>? Saved => ref Infrastructure.VexelPassSavesHolder.Data.dailyTasks;

    protected override string CompletedText => "PASS_DAILY_TASK_COMPLETED";

    public override void Initialize()
    {
        base.Initialize();
        Pass.DayChanged += InitializeAndStartTasks;
    }

    public override void Dispose()
    {
        base.Dispose();
        Pass.DayChanged -= InitializeAndStartTasks;
    }

    /// <summary>Closes the season's window, so that the level can be seen.</summary>
    public void ShowHint(TaskData data)
    {
        if (hints is null || !CanShowHint || data.Task?.GetHint() is not { } hint)
            return;

        _taskHint = hint;
        Infrastructure.WindowHandler.CloseWindow(WindowType.VexelPassWindow);
        LeadTo(hint, hints).Forget(Runtime.Log);
    }

    protected override void InitializeTasks()
    {
        AlignSaved(TaskStatus.None);
        var today = Pass.CalculateCurrentDay();
        BringBackFromFuture(today);

        var tasks = Saved!.FindAll(task => task.day == today);
        if (tasks.Count == 0)
            tasks = Draw(today);
        foreach (var saved in tasks.OrderBy(static task => task.order))
            List(saved);
    }

    private List<TaskSaveData> Draw(int today)
    {
        List<TaskSaveData> drawn = [];
        HashSet<TaskOwner> owners = [];
        var candidates = Saved!.FindAll(task =>
            (task.day == 0 || today - task.day > DaysOfRest) && IsSound(Configs[task.index])
                && Infrastructure.IsAvailable(Configs[task.index]));
        while (drawn.Count < TasksOfDay && candidates.Count > 0)
        {
            var fromOthers = candidates.FindAll(task => !owners.Contains(Configs[task.index].owner));
            var index = Pick(fromOthers.Count > 0 ? fromOthers : candidates);
            candidates.RemoveAll(task => task.index == index);
            owners.Add(Configs[index].owner);
            drawn.Add(Saved![index] = new() { index = index, status = TaskStatus.InProgress, day = today, order = drawn.Count });
        }

        return drawn;
    }

    private int Pick(List<TaskSaveData> candidates)
    {
        var left = random.Next(Math.Max(1, candidates.Sum(task => Configs[task.index].weight)));
        return candidates.Find(task => (left -= Configs[task.index].weight) < 1).index;
    }

    /// <summary>
    /// Once the clock has been set back, the last tasks are today's, and those before them lie as far back as they did. Else each would
    /// rest until its own day has come round again.
    /// </summary>
    private void BringBackFromFuture(int today)
    {
        var saved = Saved!;
        var ahead = saved.Select(static task => task.day).DefaultIfEmpty().Max() - today;
        for (var i = 0; ahead > 0 && i < saved.Count; i++)
            saved[i] = saved[i] with { day = Math.Max(0, saved[i].day - ahead) };
    }

    private async Task LeadTo(TaskHint hint, IHintManager arrow)
    {
        var token = Infrastructure.Scene.Token;
        try
        {
            var isPaid = await Infrastructure.AdvertisementHandler.WatchRewarded(
                AdPlacement.vexel_pass_daily_task_hint, RewardedState.VexelPassDailyTaskHint, Runtime.Scheduler);
            if (!isPaid || token.IsCancellationRequested)
                return;

            var end = Runtime.Clock.Time + Pass.PassConfig.dailyTaskHintDuration;
            arrow.ShowHint(hint.Target);
            await Runtime.Scheduler.While(() => hint.IsValid && Runtime.Clock.Time < end, token);
            arrow.HideHint(hint.Target);
        }
        finally
        {
            _taskHint = null;
        }
    }
}
