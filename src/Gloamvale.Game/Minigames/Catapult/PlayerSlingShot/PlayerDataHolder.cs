/*
 * Keeps the values that the duel's classes share, and announces changes of rotation, health,
 * shield and aim. Initialize has to succeed before a round reads Config or the health: it waits
 * for the configs, checks the record and resets health and shield. The setters store a value
 * before they raise its event, so a listener can read the new state here.
 */
using Gloamvale.Game.Configs;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;

/// <summary>The slingshot's state in a round. Nothing of it is saved.</summary>
public sealed class PlayerDataHolder(IConfigHolder configHolder, Runtime runtime)
{
    private const float LeastTurn = 0.00001f;

    private bool _playerShieldActive;

    /// <summary>With pitch and yaw.</summary>
    public event Action<float, float>? PlayerRotationChanged;

    public event Action<int>? PlayerHealthChanged;

    public event Action<bool>? PlayerShieldActiveChanged;

    public event Action<Vector3>? FinishAimPositionChanged;

    public MiniGameCatapultConfig Config { get; private set; }

    public int PlayerHealth { get; private set; }

    public Vector3 PlayerRotation
    {
        get;
        set
        {
            // A turn shorter than LeastTurn, as at the end of the slingshot's range, raises no
            // event. PlayerViewController relies on that silence to pause the turning sound.
            if (Vector3.Distance(field, value) < LeastTurn)
                return;

            field = value;
            PlayerRotationChanged?.Invoke(value.X, value.Y);
        }
    }

    public bool ShieldInProcess { get; set; }

    /// <summary>
    /// Stays true while the shield moves either way, so firing is barred from the press until the
    /// lowered shield rests.
    /// </summary>
    public bool PlayerShieldActive => _playerShieldActive || ShieldInProcess;

    public SceneObject StartAimTransform { get; set; } = null!;

    public Vector3 FinishAimPosition { get; private set; }

    public bool IsAimOnEnemy { get; private set; }

    public double LastShootTime { get; private set; }

    public Camera Camera { get; set; } = null!;

    /// <exception cref="InvalidDataException">With this record nobody could win or lose.</exception>
    public async Task Initialize(CancellationToken round)
    {
        // The record is read once the configs are ready; disabling the round ends the wait through
        // the token.
        await runtime.Scheduler.Until(() => configHolder.IsInit, round);
        configHolder.Get(out MiniGameCatapultConfig config);
        // A null record and null or empty lists fail the pattern, so Any runs on a list that has
        // at least one enemy. A single enemy with health 0 is enough to refuse the record.
        if (config is not { playerConfig.health: > 0, enemies: [_, ..], rewards: [_, ..] } || config.enemies.Any(enemy => enemy.health < 1))
            throw new InvalidDataException("MiniGameCatapultConfig needs enemies, rewards, and health on both sides.");

        // A round that ended behind the shield would leave the next one unable to fire.
        Config = config;
        // Set without raising PlayerHealthChanged; the HUD reads the health when the provider
        // raises Initialized.
        PlayerHealth = config.playerConfig.health;
        _playerShieldActive = false;
        ShieldInProcess = false;
    }

    public void SetPlayerHealth(int health)
    {
        PlayerHealth = health;
        PlayerHealthChanged?.Invoke(health);
    }

    public void SetEnablePlayerShield(bool enable)
    {
        _playerShieldActive = enable;
        PlayerShieldActiveChanged?.Invoke(enable);
    }

    public void SetFinishAimPosition(Vector3 finishAimPosition, bool isAimOnEnemy)
    {
        (FinishAimPosition, IsAimOnEnemy) = (finishAimPosition, isAimOnEnemy);
        FinishAimPositionChanged?.Invoke(finishAimPosition);
    }

    public void SetLastShotTime() => LastShootTime = runtime.Clock.Time;
}
