using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player;

/// <summary>The player's services. The menu has no player, and only asks for those that need none.</summary>
public sealed class PlayerInstaller(PlayerControllerNew? player) : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PlayerStateHolder>().As<IPlayerStateReader>();
        if (player is not null)
        {
            container.BindInstance(player);
            container.BindInstance(player.MovementSettings);
            container.BindInstance(player.Settings);
            container.BindInstance(player.InteractSettings);
        }

        container.Bind<PlayerInteractSystem>().As<IHands>();
        container.Bind<ITaker, PlayerTaker>();
        container.Bind<PlayerPresses>();
        container.Bind<PlayerInteractCollider>();
        container.Bind<PlayerInteractItem>();
        container.Bind<PlayerEffectsHelper>().As<IDisposable>();
        container.Bind<PlayerThrowHelper>();
        container.Bind<PlayerMovement>();
        container.Bind<PlayerMovementCamera>();
        container.Bind<PlayerMovementMove>();
        container.Bind<PlayerMovementSit>();
        container.Bind<PlayerMovementJump>();
        container.Bind<Footing>();
        container.Bind<PlayerAction>().As<IDisposable>();
        container.Bind<PlayerRaycaster>().WithArguments(Layers.PlayerRaycasterDefaultLayerMask);
        container.Bind<PlayerTriggerHelper>();
    }
}
