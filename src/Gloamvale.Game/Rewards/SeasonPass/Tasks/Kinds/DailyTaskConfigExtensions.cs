using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

internal static class DailyTaskConfigExtensions
{
    /// <summary>Any item counts for a task that names none.</summary>
    public static bool Counts(this DailyTaskConfig task, ItemType item) =>
        !Enum.TryParse(task.data, out ItemType wanted) || wanted == ItemType.None || wanted == item;
}
