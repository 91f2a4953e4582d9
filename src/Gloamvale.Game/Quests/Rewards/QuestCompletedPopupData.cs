/*
 * Carries a quest's id and share info to its popup.
 */
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Rewards;

public readonly record struct QuestCompletedPopupData(int questId, QuestShareInfo shareInfo);
