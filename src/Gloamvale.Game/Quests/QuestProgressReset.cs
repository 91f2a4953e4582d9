using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Rewards;

namespace Gloamvale.Game.Quests;

/// <summary>A new game forgets the story, but neither the global properties nor which rewards have been paid.</summary>
public sealed class QuestProgressReset(
    QuestHintHolder hints,
    QuestTaskStatusHolder tasks,
    QuestProgressHolder progress,
    QuestStatusHolder statuses,
    ConditionHubHolder hubs,
    QuestPropertyDataHolder properties,
    QuestRewardStatusHolder rewards) : IResetGameProgressEvent
{
    public void OnEvent() => Reset();

    public void Reset()
    {
        hints.Clear();
        tasks.Clear();
        progress.Clear();
        statuses.Clear();
        hubs.Clear();

        // The thanks for a story that is over would come up in the first minutes of the next one.
        rewards.Unseen.Clear();
        foreach (var name in (properties.Data.properties ?? []).ConvertAll(property => property.name).Except(Const.GlobalQuestProperties))
            properties.RemoveProperty(name);
    }
}
