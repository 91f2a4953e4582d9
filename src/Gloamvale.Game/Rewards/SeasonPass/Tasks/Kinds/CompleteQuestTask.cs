/*
 * Watches one quest and counts each change of its status to completed, if the difficulty fits.
 * Initialize attaches the task to the quest and Dispose detaches it.
 */
using System.Globalization;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>The task's data is the quest's number, its subdata the difficulty that it asks for.</summary>
public sealed class CompleteQuestTask(QuestStatusHolder quests, DifficultyDataHolder difficulty) : BaseTask, IQuestDataObserver<QuestStatus>
{
    private int _quest;
    private QuestStatus _lastStatus;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        _ = int.TryParse(Config.data, CultureInfo.InvariantCulture, out _quest);
        // Read before attaching, so a quest that was completed earlier doesn't count when its
        // status is merely reported again.
        _lastStatus = quests.GetOrDefault(_quest);
        quests.Attach(_quest, this);
    }

    public override void Dispose()
    {
        base.Dispose();
        quests.Detach(_quest, this);
    }

    public void Update(int questId, QuestStatus status)
    {
        var isNew = status == QuestStatus.Completed && _lastStatus != QuestStatus.Completed;
        _lastStatus = status;
        // Without subdata any difficulty will do. A completion at the wrong one is still
        // remembered, so the status has to change away and back to count.
        if (isNew && (string.IsNullOrEmpty(Config.subdata) || difficulty.GetCurrentDifficultyMode == Parse<DifficultyMode>(Config.subdata)))
            UpdateProgress();
    }
}
