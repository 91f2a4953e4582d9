/*
 * Borrows the views of the catapult duel from the shared pool under the names in
 * CatapultTemplates. Each method only picks a template and a pose, and hands back the pool's task
 * with the round's token passed along.
 */
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Catapult.Views;

public sealed class CatapultViewFactory(ViewPool pool) : IEnemyViewFactory
{
    public Task<IEnemyView> Create(Vector3 position, Quaternion rotation, CancellationToken round) =>
        pool.Borrow<IEnemyView>(CatapultTemplates.Catapult, position, rotation, round);
}

public sealed class MiniGameCatapultBulletFactory(ViewPool pool) : IBulletFactory
{
    /// <summary>
    /// The enemy's stone starts unturned, while the slingshot's takes its rotation from the caller.
    /// </summary>
    public Task<IBullet> CreateCatapultBullet(Vector3 position, CancellationToken round) =>
        pool.Borrow<IBullet>(CatapultTemplates.EnemyStone, position, Quaternion.Identity, round);

    public Task<IBullet> CreateSlingshotBullet(Vector3 position, Quaternion rotation, CancellationToken round) =>
        pool.Borrow<IBullet>(CatapultTemplates.PlayerStone, position, rotation, round);
}
