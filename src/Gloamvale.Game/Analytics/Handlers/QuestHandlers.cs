/*
 * Reports the progress of quests and window mini-games, with the time they took. The quest
 * handlers attach to a store in Initialize and leave it in Dispose; in between, Update receives
 * the data and uses marks to report each step once. Starts and completions are seen by different
 * handlers or calls, so the start time travels between them through the shared AnalyticsOnceStore,
 * under a key that both sides must spell alike. Mini-games are timed apart from this, in memory,
 * from the windows' open and close events.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Framework.Windows;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Game.Analytics.Handlers;

public static class AnalyticsDifficultyHelper
{
    /// <summary>
    /// Ten times the mode's number, as text: a mode numbered 2 gives "20". A number the enumeration
    /// doesn't define gives "0", the same as a mode numbered 0.
    /// </summary>
    public static string ToAnalyticsData(this DifficultyMode mode) => Enum.IsDefined(mode) ? $"{(int)mode * 10}" : "0";
}

/// <summary>Follows one of the quests' stores for as long as its level lasts.</summary>
public abstract class QuestAnalyticHandler<T>(QuestsDataHolder<T> holder, AnalyticsOnceStore marks, TimeProvider time)
    : IQuestDataObserver<T>, IInitializable, IDisposable
{
    public void Initialize() => holder.Attach(this);

    public abstract void Update(int questId, T data);

    public void Dispose() => holder.Detach(this);

    protected bool IsFirst(string mark) => marks.TryMark(mark);

    /// <summary>
    /// Wall-clock time is stored here, not a timer reading, which is why DurationSince must check
    /// that the clock hasn't gone back.
    /// </summary>
    protected void NoteTime(string key) => marks.SetTimestamp(key, time.GetUtcNow());

    /// <summary>Nothing when the start is unknown, or the clock has been set back.</summary>
    protected (string, object?)[] DurationSince(string key) => marks.TryGetTimestamp(key, out var start) && time.GetUtcNow() >= start
        ? [("Duration", (long)(time.GetUtcNow() - start).TotalSeconds)]
        : [];
}

public sealed class QuestArcTaskStartProgressAnalyticHandler(
    IAnalyticsBackend backend, QuestTaskStatusHolder tasks, DifficultyDataHolder difficulty, AnalyticsOnceStore marks, TimeProvider time)
    : QuestAnalyticHandler<QuestTaskStatuses>(tasks, marks, time)
{
    private readonly string _difficultyValue = difficulty.GetCurrentDifficultyMode.ToAnalyticsData();

    public override void Update(int questId, QuestTaskStatuses data)
    {
        // The status is tested before the mark, so a task in another state doesn't use up its
        // mark. Missing data counts as an empty list.
        foreach (var task in (data.data ?? []).Where(task => task.status == TaskStatus.Active && IsFirst($"quest.start.{task.id}")))
        {
            // Reached only on the first report, so a later update of the same task can't move its
            // start. The complete handler reads this very key.
            NoteTime($"quest.start_time.{task.id}");
            backend.LogEvent(
                "QuestArcProgress", ("Status", "Start"), ("QuestId", "QuestArcTaskStart"), ("Difficulty", _difficultyValue),
                ("TaskId", task.id));
        }
    }
}

public sealed class QuestArcTaskCompleteProgressAnalyticHandler(
    IAnalyticsBackend backend, QuestTaskStatusHolder tasks, DifficultyDataHolder difficulty, AnalyticsOnceStore marks, TimeProvider time)
    : QuestAnalyticHandler<QuestTaskStatuses>(tasks, marks, time)
{
    private readonly string _difficultyValue = difficulty.GetCurrentDifficultyMode.ToAnalyticsData();

    public override void Update(int questId, QuestTaskStatuses data)
    {
        // If no start time is known the event is still sent, only without Duration.
        foreach (var task in (data.data ?? []).Where(task => task.status == TaskStatus.Complete && IsFirst($"quest.complete.{task.id}")))
        {
            backend.LogEvent("QuestArcProgress",
            [
                ("Status", "Complete"), ("QuestId", "QuestArcTaskComplete"), ("Difficulty", _difficultyValue), ("TaskId", task.id),
                .. DurationSince($"quest.start_time.{task.id}"),
            ]);
        }
    }
}

public sealed class QuestArcCompleteDesignAnalyticHandler(
    IAnalyticsBackend backend, QuestStatusHolder statuses, AnalyticsOnceStore marks, TimeProvider time)
    : QuestAnalyticHandler<QuestStatus>(statuses, marks, time)
{
    public override void Update(int questId, QuestStatus data)
    {
        // Acceptance logs nothing and only notes the time. An arc accepted at 10:00:00 and
        // completed at 10:02:30 is reported with a Duration of 150.
        if (data == QuestStatus.Accepted && IsFirst($"arc.accepted.{questId}"))
            NoteTime($"arc.accept_time.{questId}");
        else if (data == QuestStatus.Completed && IsFirst($"arc.completed.{questId}"))
            backend.LogEvent("QuestArcComplete", [("ArcId", questId), .. DurationSince($"arc.accept_time.{questId}")]);
    }
}

/// <summary>Reports how long a window mini-game has been open, over all tries, when it is solved.</summary>
public sealed class MinigameCompleteDesignAnalyticHandler(
    IAnalyticsBackend backend, IWindowHandler windows, TimeProvider time, MinigamesMediator? minigames = null) : IInitializable
{
    /// <summary>
    /// OpenSince has a value only while the window counts as open; ActiveTime is the sum of the
    /// stretches already closed.
    /// </summary>
    private readonly Dictionary<WindowType, (long? OpenSince, TimeSpan ActiveTime)> _activity = [];

    // Both the windows' events and the mediator end with the level.
    public void Initialize()
    {
        windows.OpenWindowEvent += OnOpened;
        windows.CloseWindowEvent += StopCounting;
        minigames?.OnMiniGameComplete += OnComplete;
    }

    private void OnOpened(WindowType type)
    {
        // Opening again starts a new stretch and keeps the earlier total, which is zero for a
        // window not seen before.
        if (MinigamesMediator.MinigameWindows.Contains(type))
            _activity[type] = (time.GetTimestamp(), _activity.GetValueOrDefault(type).ActiveTime);
    }

    private void StopCounting(WindowType type)
    {
        // Matches only while a stretch is running, so a close without an opening, or a second
        // stop, adds nothing.
        if (_activity.GetValueOrDefault(type) is ({ } since, var before))
            _activity[type] = (null, before + time.GetElapsedTime(since));
    }

    private void OnComplete(WindowType type)
    {
        // The window may still be open when the game is solved, so the running stretch is added
        // first. Open for 20 seconds, closed, then solved 15 seconds after reopening gives 35. A
        // game whose window was never seen opening isn't reported.
        StopCounting(type);
        if (_activity.TryGetValue(type, out var activity))
            backend.LogEvent(EventId.MiniGameComplete, ("Name", type), ("Duration", (long)activity.ActiveTime.TotalSeconds));
    }
}
