/*
 * Runs the season pass window: it reads prizes, tasks, points and the time left from the managers
 * and hands them to the view. Opening waits until the pass is ready, then subscribes to the
 * managers and shows the prize tab; button events from the view switch tabs or open other windows.
 * The chosen tab is kept in one field, and change events redraw by it. Tags, prizes and task rows
 * are pooled views on shelves, where a later fill can overtake an earlier one, so a redraw stops
 * when its fill reports false. Closing unsubscribes and empties the shelves.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using TaskStatus = Gloamvale.Game.Rewards.SeasonPass.Tasks.TaskStatus;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>
/// The three tab values must stay consecutive and in the order of TabType, because the view adds
/// VexelPassTab to a tab to get its button and the window subtracts it again: 4 - 3 = 1 is
/// DailyTasks.
/// </summary>
public enum ButtonType
{
    Back = 0,
    Info = 1,
    ActivateGoldenPass = 2,
    VexelPassTab = 3,
    DailyTasksTab = 4,
    EventTasksTab = 5,

    /// <summary>For developers.</summary>
    AddPoints = 6,
}

/// <summary>
/// The values are also indexes into the view's array of tabs, so they must run from 0 without gaps.
/// </summary>
public enum TabType
{
    VexelPass = 0,
    DailyTasks = 1,
    EventTasks = 2,
}

/// <summary>The season's notebook: the prizes on their lines, today's jobs, and those of the season.</summary>
public sealed class VexelPassWindow(
    VexelPassWindowView view, IWindowHandler windows, VexelPassManager pass, DailyTaskManager dailyTasks, EventTaskManager eventTasks,
    ISceneController scenes, TimeManager time, IInternetStatus internet, VexelPassHelper news, VexelPassSavesHolder saves, ViewPool pool)
    : Controller<VexelPassWindowView>(view, windows), VexelPassWindowView.IBtnClick
{
    private readonly ViewShelf<VexelPassRewardItem> _rewardItems = new(pool);
    private readonly ViewShelf<VexelPassAnchorTag> _tags = new(pool);
    private readonly ViewShelf<VexelPassDailyTaskView> _dailyTaskViews = new(pool);
    private readonly ViewShelf<VexelPassEventTaskView> _eventTaskViews = new(pool);
    /// <summary>
    /// Set before the tab's views have arrived, so that an event in between redraws the new tab and
    /// not the one just left.
    /// </summary>
    private TabType _tab;

    public override void Open(object? openData)
    {
        // Holds until OnClose resumes the game with the same key; the timer here and the tutorial
        // count unscaled time.
        time.PauseGame(this);
        OpenSeason(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        time.ResumeGame(this);
        // Removing a handler that was not added does nothing, so this also works when the window
        // closes before OpenSeason has subscribed.
        pass.EarnedPointsChanged -= OnEarnedPointsChanged;
        pass.GoldenPassStatusChanged -= OnGoldenPassStatusChanged;
        pass.AnchorsStatusChanged -= OnAnchorsStatusChanged;
        dailyTasks.TasksChanged -= ShowTabAnew;
        dailyTasks.TaskCompleted -= ShowTabAnew;
        eventTasks.TaskCompleted -= ShowTabAnew;
        internet.OnInternetStatusChange -= OnInternetStatusChange;
        news.UnclaimedStatusChanged -= UpdateNotification;
        ConcreteView.Tutorial.CompleteTutorial -= OnCompleteTutorial;
        ConcreteView.Tutorial.Clear();
        // Clearing a shelf also makes a fill that still waits for a view give it back instead of
        // keeping it.
        _rewardItems.Clear();
        _tags.Clear();
        _dailyTaskViews.Clear();
        _eventTaskViews.Clear();
    }

    public void OnEvent(ButtonType button)
    {
        switch (button)
        {
            case ButtonType.Back:
                Close();
                break;
            case ButtonType.Info:
                WindowHandler.OpenWindow(WindowType.VexelPassInfoPopup);
                break;
            case ButtonType.ActivateGoldenPass:
                WindowHandler.OpenWindow(WindowType.GoldenPassPopup);
                break;
            case ButtonType.AddPoints:
                pass.AddPoints(VexelPassWindowView.PointsToAdd);
                break;
            default:
                // The tab buttons end up here: EventTasksTab gives 5 - 3 = 2, which is EventTasks.
                // Another kind of button needs a case above, or it would be taken for a tab.
                Show((TabType)(button - ButtonType.VexelPassTab));
                break;
        }
    }

    /// <summary>
    /// Sort key for the season's tasks: completed but unclaimed ones go to the top, claimed ones to
    /// the end, and any other status lies between.
    /// </summary>
    private static int RankOf(TaskData task) => task.Status switch { TaskStatus.Completed => 0, TaskStatus.Claimed => 2, _ => 1 };

    private async Task OpenSeason(CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => pass.IsInitizlized, token);
        // With no steps there is no track to lay out and no next step to count towards, so the
        // window closes before it subscribes.
        if (pass.AnchorsCount == 0)
        {
            Close();
            return;
        }

        pass.EarnedPointsChanged += OnEarnedPointsChanged;
        pass.GoldenPassStatusChanged += OnGoldenPassStatusChanged;
        pass.AnchorsStatusChanged += OnAnchorsStatusChanged;
        dailyTasks.TasksChanged += ShowTabAnew;
        dailyTasks.TaskCompleted += ShowTabAnew;
        eventTasks.TaskCompleted += ShowTabAnew;
        internet.OnInternetStatusChange += OnInternetStatusChange;
        news.UnclaimedStatusChanged += UpdateNotification;
        ConcreteView.SetSeason(pass.GoldenPassProductId);
        UpdatePointsToNextAnchor();
        UpdatedTimer(token).Forget(Runtime.Log);
        await SelectTab(TabType.VexelPass, token);
        // A fill that was overtaken or cleared ends without an exception, so SelectTab can return
        // normally after the window has closed; this keeps the tutorial from starting then.
        token.ThrowIfCancellationRequested();
        if (!saves.Data.tutorialCompleted)
            TryShowTutorial();
    }

    private void Show(TabType tab) => SelectTab(tab, Token).Forget(Runtime.Log);

    private Task SelectTab(TabType tab, CancellationToken token)
    {
        _tab = tab;
        ConcreteView.SelectTab(tab);
        UpdateNotification();
        return tab switch
        {
            TabType.VexelPass => UpdateVexelPassTab(token),
            TabType.DailyTasks => UpdateDailyTasksTab(token),
            _ => UpdateEventTasksTab(token),
        };
    }

    private async Task UpdateVexelPassTab(CancellationToken token)
    {
        // Up to two prizes a step, the free one before the golden one, without those that have no
        // rewards. Three steps of which one lacks golden rewards give 5 entries. The array is
        // taken before the waits, so the count asked of the shelf and the data zipped with it
        // below agree.
        var prizes = pass.AnchorsData
            .SelectMany(static anchor => new[] { (Anchor: anchor, IsGolden: false), (Anchor: anchor, IsGolden: true) })
            .Where(static prize => (prize.IsGolden ? prize.Anchor.GoldenPassRewards : prize.Anchor.FreePassRewards) is [_, ..])
            .ToArray();
        ConcreteView.RebuildPassRewardsLayout(pass.FirstUnlockedAnchorIndex + 1, pass.AnchorsCount);
        UpdateGoldenPassStatus();
        if (!await _tags.Fill(pass.AnchorsCount, ConcreteView.TrackContent, token)
            || !await _rewardItems.Fill(prizes.Length, ConcreteView.TrackContent, token))
            return;

        foreach (var (index, tag) in _tags.Views.Index())
        {
            ConcreteView.PlaceAnchorTag(tag, index);
            if (index == pass.AnchorsCount - 1)
                tag.SetInfinityIndex();
            else
                tag.SetIndex(index + 1);
            tag.SetStatus(pass.GetAnchorData(index).FreePassRewardsStatus != VexelPassRewardStatus.Locked);
        }

        foreach (var (item, (anchor, isGolden)) in _rewardItems.Views.Zip(prizes))
        {
            ConcreteView.PlaceRewardItem(item, anchor.Index, isGolden);
            item.Initialize(anchor, isGolden);
        }

        // Comes after the layout on purpose: while the view has no swaying items, its track jumps
        // to the current step, and on later redraws it glides there.
        ConcreteView.SetSwaying(_rewardItems.Views);
        ConcreteView.SetAnchorsProgress(pass.LastUnlockedAnchorIndex + 1);
    }

    private async Task UpdateDailyTasksTab(CancellationToken token)
    {
        var tasks = dailyTasks.TasksData.ToArray();
        ConcreteView.HasDailyTasks = tasks.Length > 0;
        if (!await _dailyTaskViews.Fill(tasks.Length, ConcreteView.DailyTasksContent, token))
            return;

        foreach (var (row, task) in _dailyTaskViews.Views.Zip(tasks))
            row.Setup(task, hintsAllowed: !scenes.IsMainMenu());
    }

    private async Task UpdateEventTasksTab(CancellationToken token)
    {
        var tasks = eventTasks.TasksData.OrderBy(RankOf).ThenBy(static task => task.Index).ToArray();
        if (!await _eventTaskViews.Fill(tasks.Length, ConcreteView.EventTasksContent, token))
            return;

        foreach (var (row, task) in _eventTaskViews.Views.Zip(tasks))
            row.Setup(task);
    }

    private void UpdatePointsToNextAnchor()
    {
        // PassPoints counts from the season's start, while Config.points is the length of one
        // step. With 620 earned, 500 at the step before and a length of 200, the bar shows
        // 120/200. The first step has none before it and counts from 0.
        var next = pass.GetNextAnchorData();
        var reached = next.Index > 0 ? pass.GetAnchorData(next.Index - 1).PassPoints : 0;
        ConcreteView.SetNextAnchorIndex(next.Index + 1);
        ConcreteView.SetPointsToNextAnchor(pass.EarnedPoints - reached, next.Config.points);
    }

    private void UpdateGoldenPassStatus() => ConcreteView.UpdatedGoldenPassStatus(pass.IsGoldenPassActive);

    private void UpdateNotification() =>
        ConcreteView.SetNotificationDots(news.HasUnclaimedPassReward, news.HasUnclaimedDailyTask, news.HasUnclaimedEventTask);

    private async Task UpdatedTimer(CancellationToken token)
    {
        // The loop has no exit of its own and ends when the delay is cancelled through the token.
        while (true)
        {
            ConcreteView.SetTimeLeft(pass.TimeLeft);
            await Runtime.Scheduler.Delay(1, TimeKind.Unscaled, token);
        }
    }

    private void TryShowTutorial()
    {
        ConcreteView.Tutorial.CompleteTutorial += OnCompleteTutorial;
        ConcreteView.Tutorial.StartTutorial();
    }

    private void OnCompleteTutorial()
    {
        ConcreteView.Tutorial.CompleteTutorial -= OnCompleteTutorial;
        ConcreteView.Tutorial.Clear();
        saves.Data.tutorialCompleted = true;
        // A lost connection is ignored while the tutorial runs, so it is looked at here, once the
        // tutorial is done.
        if (!internet.HasInternet)
            Close();
    }

    private void OnEarnedPointsChanged(int earned, int max) => UpdatePointsToNextAnchor();

    private void OnGoldenPassStatusChanged(bool isActive) => UpdateGoldenPassStatus();

    private void OnAnchorsStatusChanged()
    {
        UpdatePointsToNextAnchor();
        // A hidden prize tab needs no redraw, since choosing it builds it from current data.
        if (_tab == TabType.VexelPass)
            UpdateVexelPassTab(Token).Forget(Runtime.Log);
    }

    // Midnight brings new jobs, and some are done by what happens in the window or without the player.
    private void ShowTabAnew()
    {
        // The prize tab doesn't show tasks and is redrawn by OnAnchorsStatusChanged instead.
        if (_tab != TabType.VexelPass)
            Show(_tab);
    }

    private void OnInternetStatusChange(bool hasInternet)
    {
        if (!hasInternet && saves.Data.tutorialCompleted)
            Close();
    }
}
