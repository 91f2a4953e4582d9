using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Quests.Conditions;

namespace Gloamvale.Game.Quests.Hubs;

/// <summary>What a quest's flow carries from node to node.</summary>
public static class QuestHelper
{
    public const string QuestId = "QuestId";
    public const string ConditionHub = "ConditionHub";
    public const string ProgressionConditions = "ProgressionConditions";

    public static int GetQuestId(this Flow flow) => flow.ReadParameter<int>(QuestId);

    public static TaskId GetTaskId(this Flow flow) => flow.ReadParameter<TaskId>(Const.FlowParamQuestTaskId);

    public static IConditionHubChain? GetConditionHub(this Flow flow) => flow.ReadParameter<IConditionHubChain>(ConditionHub);

    /// <summary>A flow of the same quest and task that comes out of this link, and carries nothing else.</summary>
    public static Flow NewFlow(Flow old, IConditionHubChain? link)
    {
        var flow = default(Flow);
        flow.WriteParameter(QuestId, old.GetQuestId());
        flow.WriteParameter(ConditionHub, link);
        flow.WriteParameter(Const.FlowParamQuestTaskId, old.GetTaskId());
        return flow;
    }

    /// <summary>From left to right without precedence, beginning with false.</summary>
    public static bool Fold(IEnumerable<(ConditionSign Sign, QuestCondition Condition)> terms) =>
        terms.Aggregate(false, static (result, term) => term.Sign switch
        {
            ConditionSign.None => term.Condition.State,
            ConditionSign.Not => !term.Condition.State,
            ConditionSign.And => result && term.Condition.State,
            ConditionSign.Or => result || term.Condition.State,
            ConditionSign.AndNot => result && !term.Condition.State,
            ConditionSign.OrNot => result || !term.Condition.State,
            _ => throw new ArgumentOutOfRangeException(nameof(terms), term.Sign, "No such sign."),
        });
}
