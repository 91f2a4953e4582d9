using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests;

/// <summary>Whether the level's quests have been started.</summary>
public sealed class QuestInitializeStatus
{
    public bool IsInit { get; set; }
}

/// <summary>What the graphs of every story level need.</summary>
public sealed class QuestConditionInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<ConditionHub.Factory>();
        container.Bind<QuestInitializeStatus>();
        container.Bind<ScreenHintsHandler>().As<IDisposable>();
    }
}
