using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>Whether a task can be fulfilled at all, here and now.</summary>
public interface ITaskAvailability
{
    bool IsAvailable(DailyTaskConfig config);
}

/// <summary>Leads the player to the place of a task.</summary>
public interface IHintManager
{
    void ShowHint(SceneObject target);

    void HideHint(SceneObject target);
}

/// <summary>What both lists of tasks work with. A kind without an activator doesn't count in this scene.</summary>
public sealed record TaskManagerInfrastructure(
    IReadOnlyDictionary<TaskType, Func<ITask>> TaskActivators, VexelPassManager VexelPassManager, VexelPassSavesHolder VexelPassSavesHolder,
    IWindowHandler WindowHandler, IAdvertisementHandler AdvertisementHandler, VexelPassRun Run, Scene Scene,
    ITaskAvailability? TaskAvailability = null)
{
    public bool IsAvailable(DailyTaskConfig config) => TaskAvailability?.IsAvailable(config) ?? true;
}
