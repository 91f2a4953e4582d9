using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>The story of a level: its quests side by side, each behind what unlocks it.</summary>
/// <param name="first">Makes the steps that run at every load, before any quest.</param>
public sealed class ChainFlowScript(string name, IReadOnlyList<QuestScript> quests, Func<Step[]>? first = null)
    : FlowGraph(name, graph => Build(graph, quests, first))
{
    private static void Build(FlowGraph graph, IReadOnlyList<QuestScript> quests, Func<Step[]>? first)
    {
        var start = graph.OnStart().Then(new OpenWindowNode { WindowType = WindowType.DetectiveHud }).InTurn();
        Step.Chain(start.Next(), first?.Invoke() ?? []);
        foreach (var script in quests)
        {
            var quest = script.Plan();
            var unlocked = quest.Unlocking is not { } unlocking ? start.Next() : start.Next().Then(new ConditionHubNode
            {
                Uid = $"Unlock {script.Id}",
                Conditions = unlocking.Entities,
                Attribute = ConditionHubAttribute.FixedOnTrue,
            }).True;
            unlocked.Then(new QuestMacroNodeWrapper(script.Id, script.GetType().Name, new QuestWiring(script, quest).Build));
        }

        start.Next().Then(new QuestInitializationFinishedNode());
    }
}

/// <summary>The root component of a level's quest-chain template.</summary>
public sealed class ChainFlowScriptController(ChainFlowScript chain) : GraphOwner(chain)
{
    public ChainFlowScriptController(string name, params QuestScript[] quests)
        : this(new ChainFlowScript(name, quests))
    {
    }
}
