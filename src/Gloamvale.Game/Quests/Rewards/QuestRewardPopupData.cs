using Gloamvale.Game.Contracts;


namespace Gloamvale.Game.Quests.Rewards;

/// <param name="Callback">Runs once, when the popup has closed.</param>
/// <param name="QuestId">It may have words of its own, <c>QUEST_id_END</c> and <c>QUEST_id_THANKS</c>.</param>
public readonly record struct QuestRewardPopupData(ProductPayout[] Payouts, Action Callback, int QuestId = 0);
