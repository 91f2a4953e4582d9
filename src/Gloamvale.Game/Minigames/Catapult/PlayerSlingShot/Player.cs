/*
 * Shoot checks the wait and the shield and raises Shot, on which PlayerViewController launches the
 * stone; hits come back through Collision and lower the health in PlayerDataHolder.
 */
namespace Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;

public interface IPlayer
{
    event Action? Shot;

    bool CanShoot();

    void Shoot();

    void Collision(SceneObject other);
}

/// <summary>When the slingshot may fire, and what a hit costs.</summary>
public sealed class Player(PlayerDataHolder data, Clock clock, Log log) : IPlayer
{
    public event Action? Shot;

    /// <summary>
    /// With a shootRate of 2 and a shot at time 10, the next may go from 12 on, if the shield is
    /// down and at rest.
    /// </summary>
    public bool CanShoot() => clock.Time >= data.LastShootTime + data.Config.playerConfig.shootRate && !data.PlayerShieldActive;

    public void Shoot()
    {
        if (!CanShoot())
            return;

        data.SetLastShotTime();
        log.Raise(Shot);
    }

    public void Collision(SceneObject other)
    {
        if (other.Get<IBullet>() is null)
            return;

        // Handler takes a loss at exactly 0, so the health must not fall below it.
        data.SetPlayerHealth(Math.Max(data.PlayerHealth - 1, 0));
        log.Info($"Player got damage! Health: {data.PlayerHealth}");
    }
}
