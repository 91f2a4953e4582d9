using Gloamvale.Game.Data.Records;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.State;

public sealed class QuestsField : IStateField
{
    public string Name => "quests";

    public object? Read(Runtime runtime) =>
        runtime.Find<QuestStatusHolder>()?.Data.containers?.ToDictionary(quest => $"{quest.id}", quest => $"{quest.data}");
}

public sealed class TasksField : IStateField
{
    public string Name => "tasks";

    public object? Read(Runtime runtime) => runtime.ActiveTasks().ConvertAll(task => $"{task}");
}
