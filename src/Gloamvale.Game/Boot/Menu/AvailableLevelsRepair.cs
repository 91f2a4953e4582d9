using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Opens the levels that the story's quests have earned, should the player's record have fallen behind them.</summary>
public sealed class AvailableLevelsRepair(PlayerDataHolder player, QuestStatusHolder quests)
{
    private static readonly (int Quest, QuestStatus Status, int Levels)[] Earned =
    [
        (QuestStatusHolder.TownQuest, QuestStatus.Accepted, 1), (QuestStatusHolder.TownQuest, QuestStatus.Completed, 2),
        (QuestStatusHolder.BasementQuest, QuestStatus.Completed, 3), (QuestStatusHolder.LastQuest, QuestStatus.Completed, 4),
    ];

    public void Run()
    {
        foreach (var (quest, status, levels) in Earned)
        {
            if (quests.GetOrDefault(quest) == status)
                player.Data.availableLevelsCount = Math.Max(player.Data.availableLevelsCount, levels);
        }
    }
}
