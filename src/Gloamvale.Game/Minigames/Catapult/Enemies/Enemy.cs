using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Minigames.Catapult.Enemies;

/// <summary>One catapult. While it is its turn it screams, shoots and rests, and only then can it be hurt.</summary>
public sealed class Enemy(EnemyViewData viewData, MiniGameCatapultEnemyConfig config, SceneObject target, Scene scene)
{
    private const float DefaultShotRate = 3;
    private const float MissDistance = 2;
    private const float SwingSeconds = 0.2f;

    // The shield needs half a second to rise, and the stone strikes a little before it is where it flies to.
    private const float ShieldingSeconds = 0.65f;

    private Routine? _attack;
    private double _strikesAt = double.MinValue;

    public event Action? Activated;

    public event Action<Enemy, int>? HealthChanged;

    public event Action? Scream;

    public event Action<Vector3>? Shot;

    public event Action? Died;

    public EnemyViewData ViewData => viewData;

    public int Health { get; private set; } = config.health;

    public int MaxHealth => config.health;

    public float TimeFlyBullet => config.timeFlyBullet;

    public bool IsActive => _attack is not null;

    private double Now => scene.Runtime.Clock.Time;

    /// <summary>
    /// Null unless a stone comes straight at the player. It falls from 1 to 0 at the last moment at which a shield still rises in time.
    /// With the shield up it falls until the stone strikes, for as long as the shield has to be held.
    /// </summary>
    public float? GetThreat(bool isShielded)
    {
        if (Now >= _strikesAt)
            return null;

        var spare = isShielded ? 0 : ShieldingSeconds;
        return Maths.Clamp01((float)(_strikesAt - spare - Now) / (SwingSeconds + config.timeFlyBullet - spare));
    }

    public void Activate()
    {
        DeActivate();
        Activated?.Invoke();
        _attack = scene.Routines.Start(Process());
    }

    public void DeActivate()
    {
        _attack?.Stop();
        _attack = null;
        if (_strikesAt - config.timeFlyBullet > Now)
            _strikesAt = double.MinValue;
    }

    public void OnCollision(SceneObject other)
    {
        if (!IsActive || other.Get<IBullet>() is null)
            return;

        Health = Math.Max(Health - 1, 0);
        HealthChanged?.Invoke(this, Health);
        if (Health == 0)
            Died?.Invoke();
    }

    private IEnumerator<Wait> Process()
    {
        while (true)
        {
            Scream?.Invoke();
            yield return Wait.Seconds(MathF.Max(config.startDelay, 0));
            Shoot();
            yield return Wait.Seconds(config.shootRate > 0 ? config.shootRate : DefaultShotRate);
        }
    }

    private void Shoot()
    {
        var random = scene.Runtime.Random;
        var aside = random.NextSingle() <= config.hitRate ? 0 : random.Next(2) == 0 ? MissDistance : -MissDistance;
        if (aside == 0)
            _strikesAt = Now + SwingSeconds + config.timeFlyBullet;
        Shot?.Invoke(target.Position + Vector3.UnitZ * aside);
    }
}
