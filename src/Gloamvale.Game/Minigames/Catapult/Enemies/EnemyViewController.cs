/*
 * Joins an enemy and its view in both directions. What happens to the enemy becomes arrow colours,
 * shield pieces, sounds and stones in flight, while a collision noticed by the view goes back to
 * the enemy, which decides whether it hurts.
 */
namespace Gloamvale.Game.Minigames.Catapult.Enemies;

/// <summary>Shows one enemy on its view, for one round.</summary>
public sealed class EnemyViewController : IDisposable
{
    private static readonly Color GreenColor = new(0.15f, 0.85f, 0.15f);

    // By health, from 1.
    private static readonly Color[] Colors = [new(0.85f, 0.15f, 0.15f), new(1, 0.5f, 0.15f), new(0.85f, 0.85f, 0.15f)];

    private readonly Enemy _enemy;
    private readonly IEnemyView _view;
    private readonly DuelEffects _effects;

    public EnemyViewController(Enemy enemy, IEnemyView view, IBulletFactory bullets, DuelEffects effects, CancellationToken round)
    {
        (_enemy, _view, _effects) = (enemy, view, effects);
        enemy.HealthChanged += OnHealthChanged;
        enemy.Scream += OnScream;
        // The view decides when to run the callback. Only then is the stone created, at the launch
        // point as it is at that moment.
        enemy.Shot += target => view.Shot(() => effects.Launch(
            bullets.CreateCatapultBullet(view.LaunchPoint.Position, round),
            target, enemy.TimeFlyBullet, CatapultSounds.EnemyFire, CatapultSounds.EnemyMiss));
        enemy.Died += view.Despawn;
        enemy.Activated += view.Activate;
        view.Collision += OnHit;
        ShowHealth(enemy.Health);
    }

    /// <summary>The enemy ends with the round, but the view will serve another.</summary>
    public void Dispose() => _view.Collision -= OnHit;

    private void OnHealthChanged(Enemy enemy, int health)
    {
        ShowHealth(health);
        _effects.Play(CatapultSounds.TargetHit);
    }

    private void OnScream()
    {
        _view.Scream();
        _effects.Play(CatapultSounds.Scream);
    }

    private void OnHit(SceneObject other)
    {
        // Shown for each collision, even one that the enemy ignores because it isn't its turn.
        _effects.Show(DuelEffects.Explosion, other.Position);
        _enemy.OnCollision(other);
    }

    private void ShowHealth(int health)
    {
        // Full health is green, whatever its number; 3, 2 and 1 are yellow, orange and red. Values
        // between keep the last colour: of 6, both 5 and 4 stay green.
        if (health == _enemy.MaxHealth)
            _view.SetArrowColor(GreenColor);
        else if (health >= 1 && health <= Colors.Length)
            _view.SetArrowColor(Colors[health - 1]);

        // One piece fewer than the health: 3 leaves the first two, 1 leaves none.
        foreach (var (index, piece) in _view.ShieldLevels.Index())
            piece.IsActive = index < health - 1;
    }
}
