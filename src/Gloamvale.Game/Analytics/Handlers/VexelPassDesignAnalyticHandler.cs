/*
 * Listens to the season pass and to the daily and event tasks once Initialize has subscribed to
 * them; a manager that the scene lacks is passed over. Both kinds of task share Follow and Report,
 * and TaskType tells them apart. Numbers are sent as text in the invariant culture.
 */
using System.Globalization;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Reports the tasks and prizes of the season, in scenes that have one.</summary>
public sealed class VexelPassDesignAnalyticHandler(
    IAnalyticsBackend backend, VexelPassManager? pass = null, DailyTaskManager? dailyTasks = null, EventTaskManager? eventTasks = null)
    : IInitializable
{
    private const int LongestDetail = 100;

    // All of them end with the same scene.
    public void Initialize()
    {
        pass?.RewardClaimed += OnRewardClaimed;
        // Anchors are counted from zero in the game and from one in the report, so index 0 is sent
        // as "1".
        pass?.AnchorReached += index => backend.LogEvent("VexelPass_AnchorReached", ("Anchor", Number(index + 1)));
        Follow("Daily", dailyTasks);
        Follow("Event", eventTasks);
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Empty parts are left out: "Lamp", no subdata and a count of 5 give "Lamp:x5". The count
    /// comes last, so a cut at the limit takes it first.
    /// </summary>
    private static string DetailOf(DailyTaskConfig task)
    {
        string?[] parts = [task.data, task.subdata, "x" + Number(task.count)];
        var detail = string.Join(':', parts.Where(part => !string.IsNullOrEmpty(part)));
        return detail.Length > LongestDetail ? detail[..LongestDetail] : detail;
    }

    /// <summary>
    /// Runs only as a subscriber of pass, so pass can't be null here.
    /// </summary>
    private void OnRewardClaimed(int index, bool golden) => backend.LogEvent(
        "VexelPass_RewardClaimed",
        ("PassType", golden ? "Golden" : "Free"), ("Anchor", Number(index + 1)), ("GoldenOwned", pass!.IsGoldenPassActive ? "1" : "0"));

    private void Follow(string kind, TaskManager? tasks)
    {
        tasks?.TaskCompletedWithData += task => Report("VexelPass_TaskCompleted", kind, task.Config);
        tasks?.TaskClaimedWithData += task => Report("VexelPass_TaskClaimed", kind, task.Config);
    }

    private void Report(string name, string kind, DailyTaskConfig task) => backend.LogEvent(
        name, ("TaskType", kind), ("TaskKind", task.type.ToString()), ("TaskDetail", DetailOf(task)), ("Points", Number(task.points)));
}
