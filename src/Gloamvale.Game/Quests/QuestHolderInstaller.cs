/*
 * Registers the holders of quest data in the container, with the reset for a new game, the quest
 * catalogue and the list of NPC infos. Holders that keep their data by quest go through
 * BindQuestDataHolder; the properties and the reward status are bound directly. QuestProgressReset
 * takes all seven holders by name, so another one added here is cleared for a new game only if it
 * is added there too.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Quests.Writing;

namespace Gloamvale.Game.Quests;

/// <summary>What quests keep for the whole run.</summary>
public sealed class QuestHolderInstaller : IInstaller
{
    public void Install(Container container)
    {
        BindQuestDataHolder<QuestStatusHolder, QuestStatus>(container);
        BindQuestDataHolder<ConditionHubHolder, ConditionHubStatus>(container);
        BindQuestDataHolder<QuestProgressHolder, ProgressData>(container);
        BindQuestDataHolder<QuestTaskStatusHolder, QuestTaskStatuses>(container);
        BindQuestDataHolder<QuestHintHolder, QuestHints>(container);
        container.BindDataHolder<QuestPropertyDataHolder, QuestPropertyData>();
        container.BindDataHolder<QuestRewardStatusHolder, QuestRewardStatus>();
        container.Bind<QuestProgressReset>().As<IResetGameProgressEvent>();
        // The texts come from the Runtime in the container, so that must be resolvable when the
        // catalogue is made.
        container.BindFunction(static services => QuestCatalogue.Of(services.Resolve<Runtime>().Texts, QuestCatalogue.StoryQuests()));
        container.Bind<NpcInfoDataList>();
    }

    /// <summary>
    /// Binding the base class as well lets code ask for a QuestsDataHolder by its data type,
    /// without knowing the concrete holder.
    /// </summary>
    private static void BindQuestDataHolder<THolder, TData>(Container container)
        where THolder : QuestsDataHolder<TData> => container.BindDataHolder<THolder, DataContainer<TData>>().As<QuestsDataHolder<TData>>();
}
