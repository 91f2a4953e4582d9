using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

/// <summary>A quest without a record counts as <see cref="QuestStatus.None"/>: ask with <c>GetOrDefault</c>.</summary>
public sealed class QuestStatusHolder(ILocalDataProvider files, IHoldersRegistry registry) : QuestsDataHolder<QuestStatus>(files, registry)
{
    /// <summary>The quest that ends the story.</summary>
    public const int LastQuest = 9;

    public bool IsStoryOver => GetOrDefault(LastQuest) == QuestStatus.Completed;
}
