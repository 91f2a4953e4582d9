/*
 * Connects one quest's data to its card in the journal. SetData fills the card and picks the
 * current task, and outside the main menu AddHints gives that task a slip with hints and two buy
 * buttons. Both ways to buy end in ShowNextHint, which stores a higher count in the hint holder.
 * The holder reports changes to Update, which redraws the slip from the stored state.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>One quest in the journal: its tasks, the hints of the current one, and the two ways to buy the next.</summary>
public sealed class DetectiveQuestPanel(
    QuestInfo quest,
    DetectiveQuestPanelView view,
    HintVideos videos,
    QuestHintHolder hints,
    IConfigHolder configs,
    IApplesHolder apples,
    IWindowHandler windows,
    IAudioSystem audio,
    SceneController scenes,
    DifficultyDataHolder difficulty,
    NoInternetDisablerFactory blockers) : IQuestDataObserver<QuestHints>, IDisposable
{
    /// <summary>
    /// Stays at Default until SetData finds the current task, and so also tells whether one has
    /// been found.
    /// </summary>
    private TaskId _currentTaskId;
    private NoInternetDisabler? _blocker;

    /// <summary>Null unless the quest is under way.</summary>
    public Element? CurrentTask { get; private set; }

    private int Price => difficulty.GetCurrentDifficultyMode switch
    {
        DifficultyMode.Ghost => configs.QuestsConfigs.hintGhostPrice,
        DifficultyMode.Normal => configs.QuestsConfigs.hintNormalPrice,
        _ => configs.QuestsConfigs.hintHardPrice,
    };

    /// <summary>
    /// Read from the holder at each use, so there is no copy here that could fall behind. It is
    /// also the index of the first hint not yet bought.
    /// </summary>
    private int Bought => hints.BoughtCount(quest.id, _currentTaskId);

    // A scene that is no numbered level, such as a gallery, has its own catalogue.
    private HintData[] Hints =>
        scenes.ActiveLevelIndex is var level && (level == quest.availableOnLevel || level == 0)
            ? quest.GetHints(_currentTaskId)
            : [quest.defaultHint];

    public void SetData(int number, QuestStatus status, QuestTaskStatuses tasks)
    {
        view.Init(quest.titleKey, quest.descriptionKey, number, status);
        view.DetailsButton.Clicked += () => audio.PlaySound(UiSounds.Button);
        foreach (var task in quest.taskViewInfo)
        {
            // In a completed or claimed quest each task is shown as complete, whatever status was
            // saved for it.
            var (saved, isDone) = (tasks.Find(task.id), status is QuestStatus.Completed or QuestStatus.Claimed);
            var row = view.AddTask(task.titleKey, isDone ? TaskStatus.Complete : saved.status, saved.progress);
            // Only the first active task of an accepted quest becomes the current one. The others
            // just get their row.
            if (saved.status != TaskStatus.Active || status != QuestStatus.Accepted || _currentTaskId != TaskId.Default)
                continue;

            (_currentTaskId, CurrentTask) = (task.id, row);
            // In the main menu the slip is never made and nothing is attached, so ReloadHints,
            // which needs view.Hints, doesn't run there.
            if (!scenes.IsMainMenu())
                AddHints();
        }
    }

    public void Update(int questId, QuestHints data) => ReloadHints();

    public void Dispose()
    {
        // Detached before the view is destroyed, so that a later change of hints doesn't draw into
        // it.
        hints.Detach(quest.id, this);
        _blocker?.Dispose();
        view.Object.Destroy();
    }

    private void AddHints()
    {
        var slip = view.AddHints(videos, quest.id);
        slip.VideoButton.Clicked += () => BuyForVideo().Forget(view.Runtime.Log);
        slip.ApplesButton.Clicked += BuyForApples;
        _blocker = blockers.Create(slip.VideoButton, slip.VideoButton, scale: 2.5f);
        hints.Attach(quest.id, this);
        // Fills the slip at once with what was bought earlier.
        ReloadHints();
    }

    private void ReloadHints()
    {
        var texts = Hints.Take(Bought).Select((hint, index) =>
            view.Runtime.Texts.FormatHint(hint.body, hints.ParametersOf(quest, _currentTaskId, hint, index)));
        // Holds one hint or none. When it is empty, Show hides the whole offer.
        var next = Hints.Skip(Bought).Where(hint => hint.AppliesTo(difficulty.GetCurrentDifficultyMode)).Take(1).ToList();
        // Both the general switch and the hint itself must allow apples. Otherwise the price is
        // null and the apples button is hidden.
        var takesApples = configs.QuestsConfigs.hintForApplesEnabled && next.Exists(hint => hint.Has(HintAttribute.Apples));
        view.Hints!.Show(texts, hasNext: next.Count > 0, takesApples ? Price : null);
    }

    private void BuyForApples()
    {
        // Exactly the price is enough. With less, nothing is taken and a popup opens instead.
        if (apples.GetGoldenApplesCount() < Price)
        {
            windows.OpenWindow(WindowType.PopupNotEnoughApples);
            return;
        }

        apples.ReduceGoldenApples(Price, ResourceItemType.Play, ItemId.GetHint);
        ShowNextHint();
    }

    private async Task BuyForVideo()
    {
        audio.PlaySound(UiSounds.Button);
        // A video that returns false gives no hint.
        if (await videos.Watch(quest.id))
            ShowNextHint();
    }

    private void ShowNextHint()
    {
        // With 1 of 3 bought, 2 is stored. Once all are bought nothing is written. The view is
        // left alone here, as the holder's update redraws it.
        if (Bought < Hints.Length)
            hints.SetState(quest.id, new HintState(_currentTaskId, Bought + 1));
    }
}
