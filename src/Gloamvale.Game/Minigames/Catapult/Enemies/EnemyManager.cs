/*
 * Creates the enemies of a duel and gives them their turns one at a time. The manager pairs places
 * with config entries, has the factory build an enemy and its view controller for each pair, and
 * keeps both until Disable. A death moves the turn on to the next enemy. Initialize has to finish
 * before the first call of ActivateNextEnemy.
 */
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Minigames.Catapult.Enemies;

public sealed class EnemyDataHolder(Log log)
{
    public event Action? DiedEnemy;

    /// <summary>In the order in which they fight.</summary>
    public List<Enemy> Enemies { get; } = [];

    public int Standing => Enemies.Count(enemy => enemy.Health > 0);

    public void FireDiedEnemyEvent() => log.Raise(DiedEnemy);
}

public sealed class EnemyFactory(IEnemyViewFactory views, IBulletFactory bullets, DuelEffects effects, Scene scene)
{
    public async Task<(Enemy, EnemyViewController)> Create(
        EnemyViewData place, MiniGameCatapultEnemyConfig entry, SceneObject target, CancellationToken round)
    {
        var view = await views.Create(place.Position, place.Rotation, round);
        var enemy = new Enemy(place, entry, target, scene);
        return (enemy, new EnemyViewController(enemy, view, bullets, effects, round));
    }
}

/// <summary>Sets the catapults up, and lets them fight one after the other.</summary>
public sealed class EnemyManager(PlayerSlingShot.PlayerDataHolder player, EnemyDataHolder data, EnemyFactory factory)
{
    private readonly List<EnemyViewController> _enemyViewControllers = [];
    private int _currentActiveEnemyIndex;

    /// <summary>Entries for which there is no place are left out.</summary>
    public async Task Initialize(IEnumerable<EnemyViewData> places, MiniGameCatapultEnemyConfig[] entries, CancellationToken round)
    {
        _currentActiveEnemyIndex = 0;
        // Sorted before pairing, so that too few places drop the entries with the highest order.
        // Three places and two entries fill only the first two places.
        foreach (var (place, entry) in places.Zip(entries.OrderBy(entry => entry.order)))
        {
            var (enemy, viewController) = await factory.Create(place, entry, player.Camera.Object, round);
            enemy.Died += OnDiedEnemy;
            // Stored one by one, so that Disable also finds those made before a cancelled start.
            data.Enemies.Add(enemy);
            _enemyViewControllers.Add(viewController);
        }
    }

    /// <summary>
    /// Past the last enemy there is nothing at the index, and the call does nothing.
    /// </summary>
    public void ActivateNextEnemy() => data.Enemies.ElementAtOrDefault(_currentActiveEnemyIndex)?.Activate();

    public void Disable()
    {
        data.Enemies.ForEach(enemy => enemy.DeActivate());
        data.Enemies.Clear();
        _enemyViewControllers.ForEach(viewController => viewController.Dispose());
        _enemyViewControllers.Clear();
    }

    private void OnDiedEnemy()
    {
        // Only the active enemy can be hurt, so the one that died is at the index. The index moves
        // on before the event is raised.
        data.Enemies[_currentActiveEnemyIndex++].DeActivate();
        data.FireDiedEnemyEvent();
        ActivateNextEnemy();
    }
}
