/*
 * Registers what quests need within a level, in two sets. QuestConditionInstaller serves every
 * level, and QuestLevelInstaller adds help, hints and rewards where there is a story. The second
 * set relies on the first: QuestRewardHandler takes QuestInitializeStatus and Departure, which are
 * bound there.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Quests;

/// <summary>Whether the level's quests have been started.</summary>
public sealed class QuestInitializeStatus
{
    /// <summary>
    /// QuestRewardHandler.Tick returns at once while this is false, and it starts to observe quests
    /// only after that check, so it neither pays nor shows a reward before.
    /// </summary>
    public bool IsInit { get; set; }
}

/// <summary>What the nodes and conditions of every level need.</summary>
public sealed class QuestConditionInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<ConditionHub.Factory>();
        container.Bind<QuestInitializeStatus>();
        container.Bind<LevelObjects>();
        container.Bind<InventoryWatch>().AndInterfaces();
        container.Bind<ScreenHintsHandler>().As<IDisposable>();
        container.Bind<MinigamesMediator>();
        container.Bind<HintModel>();
        container.Bind<HelpArrowMediator>();
        container.Bind<Departure>();
    }
}

/// <summary>The help and the rewards of a level that has a story.</summary>
public sealed class QuestLevelInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<QuestHelpArrowWrapper>().As<IDisposable>();
        container.Bind<QuestScreenHintWrapper>().As<IDisposable>();
        container.Bind<IQuestHintStateMediator, QuestHintStateMediator>().As<IDisposable>();
        container.Bind<QuestHintReminderFacade>().AndInterfaces();
        // Tick opens the reward windows one by one, and Dispose takes the handler off the status
        // holder that it observes.
        container.Bind<QuestRewardHandler>().As<ITickable>().As<IDisposable>();
        container.Bind<TaskNews>().As<IDisposable>();
    }
}
