using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Minigames.Catapult.Enemies;

/// <summary>One catapult. While it is its turn it screams, shoots and rests, and only then can it be hurt.</summary>
public sealed class Enemy(EnemyViewData viewData, MiniGameCatapultEnemyConfig config, SceneObject target, Scene scene)
{
    private const float DefaultShotRate = 3;
    private const float MissDistance = 2;

    private Routine? _attack;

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
        Shot?.Invoke(target.Position + Vector3.UnitZ * aside);
    }
}
