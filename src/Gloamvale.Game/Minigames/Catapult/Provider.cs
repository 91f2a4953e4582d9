/*
 * Passes the calls of the HUD and the input on to the player's classes, and raises the events of a
 * round. InitializeMiniGame waits for the controller before it raises Initialized, and
 * DisableMiniGame raises Disabled last. Handler opens and closes its decision on these two, and
 * calls FireWinEvent or FireLoseEvent once the round is decided.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Minigames.Catapult.Enemies;
using Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>The front of the duel. A win or a loss stops nothing: the code that started the round ends it.</summary>
public sealed class Provider(
    Controller controller, PlayerSlingShot.PlayerDataHolder playerData, IPlayer player, EnemyDataHolder enemyData, Log log)
{
    /// <summary>
    /// X is pitch and Y is yaw; the range of Z is left open.
    /// </summary>
    private static readonly Vector3 LeastRotation = new(-13, 0, float.MinValue);
    private static readonly Vector3 MostRotation = new(10, 180, float.MaxValue);

    private CancellationTokenSource? _round;

    public event Action? Initialized;

    public event Action? Disabled;

    public event Action? Win;

    public event Action? Lose;

    public MiniGameCatapultConfig Config => playerData.Config;

    public bool CanShoot => player.CanShoot();

    public PlayerSlingShot.PlayerDataHolder PlayerData => playerData;

    public EnemyDataHolder EnemyData => enemyData;

    /// <summary>Cancelled when the round is disabled while it starts.</summary>
    public async Task InitializeMiniGame()
    {
        var round = (_round = new CancellationTokenSource()).Token;
        await controller.Initialize(round);
        // Not reached when the controller fails or is cancelled, so a round that didn't start is
        // never announced.
        log.Raise(Initialized);
    }

    public void DisableMiniGame()
    {
        controller.Disable();
        // Ends a start that is still waiting. The source is null when no round was started since
        // the last disable.
        _round?.Cancel();
        _round = null;
        log.Raise(Disabled);
    }

    /// <summary>
    /// Adds a turn to the present rotation and clamps the sum: a pitch of 8 turned by 5 stops at
    /// 10.
    /// </summary>
    public void RotatePlayer(Vector3 rotation) =>
        playerData.PlayerRotation = Vector3.Clamp(playerData.PlayerRotation + rotation, LeastRotation, MostRotation);

    public void Shoot() => player.Shoot();

    public void EnablePlayerShield(bool enable) => playerData.SetEnablePlayerShield(enable);

    public void FireWinEvent() => log.Raise(Win);

    public void FireLoseEvent() => log.Raise(Lose);
}
