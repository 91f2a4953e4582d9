/*
 * Binds the state, rules and controllers that a duel shares. Provider is the front that the level
 * and the HUD call, and Handler decides the round from the two data holders. AndInterfaces lets
 * Player be handed out as the IPlayer that Provider and PlayerViewController ask for.
 */
using Gloamvale.Game.Minigames.Catapult.Enemies;
using Gloamvale.Game.Minigames.Catapult.PlayerSlingShot;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>The duel's rules. The level adds the factories of its views.</summary>
public sealed class MiniGameCatapultInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<EnemyDataHolder>();
        container.Bind<PlayerSlingShot.PlayerDataHolder>();
        container.Bind<Controller>();
        container.Bind<HudController>();
        container.Bind<EnemyManager>();
        container.Bind<AimProcessor>().AndInterfaces();
        container.Bind<Provider>();
        container.Bind<EnemyFactory>();
        container.Bind<PlayerSlingShot.Player>().AndInterfaces();
        container.Bind<Handler>().AndInterfaces();
        container.Bind<PlayerViewController>();
        container.Bind<DuelEffects>();
    }
}
