/*
 * Connects a condition's state to a progress object and, if asked to, to the saved progress. The
 * progress is created on first use, from the save or from a copy of the default. While the
 * condition is observed, each ProgressEvent runs SaveProgress, which stores the progress and then
 * sets the state from IsCompleted.
 */
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Quests.Conditions;

[Flags]
public enum ConditionAttribute
{
    None = 0,
    Save = 1,
}

/// <summary>
/// questId and uid together are the key of the saved progress, so two saved conditions of one quest
/// need different uids.
/// </summary>
public readonly record struct ConditionData(int questId, string uid, ConditionAttribute attribute);

public interface IQuestConditionProgress
{
    IProgress Progress { get; }
}

/// <summary>A condition whose state follows a flag or a count, which it can keep across restarts.</summary>
public abstract class QuestConditionProgress<TProgress>(ConditionData conditionData, TProgress defaultProgress)
    : QuestCondition, IQuestConditionProgress
    where TProgress : class, IProgress
{
    [Inject] private readonly QuestProgressHolder _questProgressHolder = null!;
    private TProgress? _progress;
    private bool _isTracking;

    /// <summary>
    /// The first read loads the progress and may report a state, even when nobody observes.
    /// </summary>
    public TProgress Progress => _progress ?? InitProgress();

    IProgress IQuestConditionProgress.Progress => Progress;

    private bool IsSaved => conditionData.attribute.HasFlag(ConditionAttribute.Save);

    public override void Reset()
    {
        // The old object must be let go before it is replaced, or its later changes would still
        // trigger a save.
        _progress?.ProgressEvent -= SaveProgress;
        _progress = Json.Clone(defaultProgress);
        if (_isTracking)
            _progress.ProgressEvent += SaveProgress;
        // Overwrites the saved progress with the default, and reports the new state.
        SaveProgress();
    }

    protected override void StartTracking()
    {
        _isTracking = true;
        Progress.ProgressEvent += SaveProgress;
    }

    protected override void StopTracking()
    {
        _isTracking = false;
        Progress.ProgressEvent -= SaveProgress;
    }

    private TProgress InitProgress()
    {
        var (questId, uid, _) = conditionData;
        var saved = IsSaved && _questProgressHolder.Contains(questId, uid) ? _questProgressHolder.GetData<TProgress>(questId, uid) : null;

        // A copy, so that a reset finds the default as it was.
        _progress = saved ?? Json.Clone(defaultProgress);
        // Comes after the field is set, so that an observer who reads Progress now doesn't load it
        // a second time.
        SetState(_progress.IsCompleted);
        return _progress;
    }

    private void SaveProgress()
    {
        if (IsSaved)
            _questProgressHolder.SetData(conditionData.questId, conditionData.uid, Progress);
        SetState(Progress.IsCompleted);
    }
}
