/*
 * Registers the season pass with the container in two layers. The project installer binds the
 * saved record and the run, which the scenes share, and the scene installer binds the manager,
 * both task lists and what works with them. BindTask registers a kind of task and adds its
 * activator to a dictionary, which goes to TaskManagerInfrastructure. The isLevel flag chooses
 * between the level's kinds and the menu's; a kind left out has no activator, so its tasks make no
 * progress in that scene.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Rewards.SeasonPass.Collectables;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass;

public sealed class VexelPassProjectInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<VexelPassSavesHolder, VexelPassSaveData>();
        // Holds the claim counts and the decision about the season's button, which have to outlive
        // a scene: without the golden pass, two task claims in the menu and one in a level bring
        // an ad at the third.
        container.Bind<VexelPassRun>();
    }
}

/// <summary>The season pass of a scene, and the kinds of task that can count there.</summary>
public sealed class VexelPassInstaller(bool isLevel) : IInstaller
{
    private readonly Dictionary<TaskType, Func<ITask>> _taskActivators = [];

    public void Install(Container container)
    {
        container.Bind<VexelPassFlow>().AndInterfaces().Eager();
        container.Bind<VexelPassDailyBonus>().AndInterfaces().Eager();
        BindTask<BuyItemsTask>(container, TaskType.BuyItems);
        BindTask<WatchAdsTask>(container, TaskType.WatchAds);
        BindTask<OpenSkinBoxTask>(container, TaskType.OpenSkinBox);
        BindTask<RentItemTask>(container, TaskType.RentItem);
        BindTask<RentItemsAtOnceTask>(container, TaskType.RentItemsAtOnce);
        BindTask<OpenGameTask>(container, TaskType.OpenGame);
        BindTask<SpinWheelOfFortuneTask>(container, TaskType.SpinWheelOfFortune);
        BindTask<VexelTvTask>(container, TaskType.VexelTv);
        if (isLevel)
            BindLevel(container);
        else
            BindMenu(container);

        container.Bind<VexelPassManager>().AndInterfaces().Eager();
        container.Bind<TaskManagerInfrastructure>().WithArguments(_taskActivators);
        container.Bind<DailyTaskManager>().AndInterfaces().Eager();
        container.Bind<EventTaskManager>().AndInterfaces().Eager();
        container.Bind<VexelPassHelper>().AndInterfaces();
        container.BindInterfaces<VexelPassTaskAvailability>();
    }

    private void BindMenu(Container container)
    {
        BindTask<ReceiveDailyBonusRewardTask>(container, TaskType.ReceiveDailyBonusReward);
        BindTask<PvPTask>(container, TaskType.PvP);
        // Not bound as IInitializable, unlike the level's button, so its user has to call
        // Initialize, without which it never opens the window.
        container.Bind<VexelPassButton>().As<IDisposable>().WithArguments(WindowType.MainMenuVexelPassBar);
    }

    private void BindLevel(Container container)
    {
        container.Bind<VexelPassButton>().AndInterfaces().Eager().WithArguments(WindowType.HudVexelPass);
        container.BindInterfaces<VexelPassHintManager>();
        container.Bind<SockCount>();
        BindTask<CollectItemsTask>(container, TaskType.CollectItems);
        BindTask<CompleteJumpingPuzzleTask>(container, TaskType.CompleteJumpingPuzzle);
        BindTask<CompleteAllJumpingPuzzlesTask>(container, TaskType.CompleteAllJumpingPuzzles);
        BindTask<CompleteQuestTask>(container, TaskType.CompleteQuest);
        BindTask<PlayerJumpTask>(container, TaskType.PlayerJump);
        BindTask<UseItemTask>(container, TaskType.UseItem);
        BindTask<ThrowItemTask>(container, TaskType.ThrowItem);
        BindTask<PickupItemTask>(container, TaskType.PickupItem);
        BindTask<ShootAGunTask>(container, TaskType.ShootAGun);
        BindTask<BrakeWindowTask>(container, TaskType.BrakeWindow);
        BindTask<StunEnemyNpcTask>(container, TaskType.StunEnemyNpc);
        BindTask<MinigameTask>(container, TaskType.Minigame);
    }

    private void BindTask<T>(Container container, TaskType type)
        where T : class, ITask
    {
        // Transient, since a task object serves a single TaskData and is disposed with it or on
        // completion, so a rebuilt list needs new ones.
        container.Bind<T>().Transient();
        // Resolves only when called, so a kind may depend on what is bound later. Add throws for a
        // type that is already there, so this instance can be installed only once.
        _taskActivators.Add(type, () => container.Resolve<T>());
    }
}
