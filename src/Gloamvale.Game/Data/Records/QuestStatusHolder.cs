using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>A quest without a record counts as <see cref="QuestStatus.None"/>: ask with <c>GetOrDefault</c>.</summary>
public sealed class QuestStatusHolder(ILocalDataProvider files, IHoldersRegistry registry) : QuestsDataHolder<QuestStatus>(files, registry)
{
    public const int TownQuest = 7;
    public const int BasementQuest = 8;

    /// <summary>The quest that ends the story.</summary>
    public const int LastQuest = 9;

    /// <summary>The iron door is open, and the player hasn't been behind it yet.</summary>
    public bool IsBasementNext =>
        GetOrDefault(TownQuest) == QuestStatus.Completed && GetOrDefault(BasementQuest) == QuestStatus.None;

    public bool IsStoryOver => GetOrDefault(LastQuest) == QuestStatus.Completed;
}
