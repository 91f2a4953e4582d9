using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Ai;

/// <summary>Whose ground the player is on. Only the town has borders: elsewhere the neighbour is at home everywhere.</summary>
public sealed class Territory(
    PlayerControllerNew player, DifficultyDataHolder difficulty, ISceneController scenes, CrossSceneObjectsHolder named)
{
    private const string GateLock = nameof(GateLock);

    private readonly bool _isTown = scenes.ActiveLevelName == Scenes.Level1;
    [Inject(Id = "Yard", Optional = true)] private readonly MultiTriggerZone? _yard = null;

    public bool IsPlayerInYard => _yard?.Contains(player.Object) == true;

    public bool MayNeighborHear => !_isTown || IsPlayerInYard;

    /// <summary>In the yard and its lanes, but in no safe zone; on Insane all over the town, once the gate is open.</summary>
    public bool IsPlayerTrespassing => _isTown ? !player.IsOutOfBounds && IsOnHisGround : !player.IsGone;

    private bool IsOnHisGround => difficulty.GetCurrentDifficultyMode == DifficultyMode.Insane
        ? _yard is null || IsPlayerInYard || Gate is not { IsLocked: true }
        : player.Object.Get<TargetTriggersInteractor>()?.IsInTriggerLocations == true;

    private LockBase? Gate => field ??= named.Contains<SceneObject>(GateLock) ? named.Get<SceneObject>(GateLock)?.Get<LockBase>() : null;
}
