/*
 * Tasks that count a single deed: a shot, a broken window, a jump or a finished mini-game. Most
 * get it as a scene event through EventTask, while the jump comes from the player's own event and
 * needs its own hooking up.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.World.Glass;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

public sealed class ShootAGunTask(EventAggregator events) : EventTask<IGunShootEvent>(events), IGunShootEvent
{
    public void OnEvent() => UpdateProgress();
}

public sealed class BrakeWindowTask(EventAggregator events) : EventTask<IGlassBrokenEvent>(events), IGlassBrokenEvent
{
    public void OnEvent() => UpdateProgress();
}

public sealed class PlayerJumpTask(PlayerAction player) : BaseTask
{
    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        player.Jump += OnJump;
    }

    public override void Dispose()
    {
        base.Dispose();
        // The player would otherwise keep a reference to the disposed task and go on calling it.
        player.Jump -= OnJump;
    }

    private void OnJump() => UpdateProgress();
}

/// <summary>The task's data names a mini-game, or none for any. With the subdata "Win" a lost one doesn't count.</summary>
public sealed class MinigameTask(EventAggregator events) : EventTask<IMinigameFinishedEvent>(events), IMinigameFinishedEvent
{
    public void OnEvent(string id, EndGameReason reason)
    {
        var isRightGame = string.IsNullOrEmpty(Config.data) || IsSame(Config.data, id);
        // With the subdata "Win" only a win passes; with any other or none, each ending of the
        // right game counts.
        if (isRightGame && (reason == EndGameReason.Win || !IsSame(Config.subdata, nameof(EndGameReason.Win))))
            UpdateProgress();
    }

    private static bool IsSame(string? a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
}
