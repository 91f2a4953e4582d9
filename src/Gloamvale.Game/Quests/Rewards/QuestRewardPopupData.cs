using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Quests.Rewards;

/// <param name="Callback">Runs once, when the popup has closed.</param>
public readonly record struct QuestRewardPopupData(ProductPayout[] Payouts, Action Callback);
