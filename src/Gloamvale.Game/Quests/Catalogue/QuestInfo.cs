using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Catalogue;

[Flags]
public enum HintAttribute
{
    Apples = 1,
    Ads = 2,

    /// <summary>Once it is bought, the help arrow points at the task's target.</summary>
    Arrow = 4,
    OpenByDefault = 16,

    /// <summary>Its text takes the number of the quest's level.</summary>
    DefaultHint = 32,
    DifficultyDependent = 64,
}

[Flags]
public enum HintDifficulty
{
    None = 0,
    Ghost = 1,
    Normal = 2,
    Hard = 4,
    Insane = 8,
}

/// <param name="body">A term.</param>
public readonly record struct HintData(string body, HintAttribute hintAttribute, HintDifficulty availableOnDifficulty = HintDifficulty.None)
{
    public bool Has(HintAttribute attribute) => hintAttribute.HasFlag(attribute);

    public bool AppliesTo(DifficultyMode mode) => !Has(HintAttribute.DifficultyDependent) || availableOnDifficulty.ContainsDifficulty(mode);
}

/// <param name="hints">In the order in which they are bought.</param>
public sealed record TaskViewInfo(TaskId id, string titleKey, HintData[] hints);

/// <param name="taskViewInfo">In the order in which they are played.</param>
public sealed record QuestInfo(
    int id, NpcType npcType, string titleKey, string descriptionKey, int availableOnLevel, TaskViewInfo[] taskViewInfo,
    HintData defaultHint)
{
    public TaskViewInfo? GetTask(TaskId taskId) => Array.Find(taskViewInfo, task => task.id == taskId);

    public HintData[] GetHints(TaskId taskId) => GetTask(taskId)?.hints is [_, ..] hints ? hints : [defaultHint];
}

/// <param name="shareImagePath">A content key.</param>
public readonly record struct QuestShareInfo(
    bool enabled, bool showReviewPopup, string popupTextKey, string shareTextKey, string shareImagePath);

public static class QuestAttributeUtils
{
    public static HintDifficulty DifficultyModeToHint(DifficultyMode mode) =>
        Enum.IsDefined(mode) ? (HintDifficulty)(1 << (int)mode) : HintDifficulty.None;

    public static bool ContainsDifficulty(this HintDifficulty value, DifficultyMode mode) => value.HasFlag(DifficultyModeToHint(mode));
}
