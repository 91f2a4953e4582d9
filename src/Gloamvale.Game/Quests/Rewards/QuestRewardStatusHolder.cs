using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Quests.Rewards;

public struct QuestRewardStatus
{
    public List<int>? collectedQuests;
    public List<int>? unseenQuests; // Paid, and the window hasn't opened yet.
}

/// <summary>The quests whose reward has been paid. A new game doesn't forget them.</summary>
public sealed class QuestRewardStatusHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<QuestRewardStatus>(files, registry)
{
    public List<int> Collected => Data.collectedQuests ??= [];

    public List<int> Unseen => Data.unseenQuests ??= [];

    public void Collect(int questId)
    {
        if (!Collected.Contains(questId))
            Collected.Add(questId);
    }

    protected override QuestRewardStatus CreateDefault() => new() { collectedQuests = [] };
}
