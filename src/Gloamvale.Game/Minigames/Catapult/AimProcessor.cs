using Gloamvale.Game.Core;

namespace Gloamvale.Game.Minigames.Catapult;

/// <summary>Finds in every frame where the next stone would land.</summary>
public sealed class AimProcessor(PlayerSlingShot.PlayerDataHolder player, Runtime runtime) : ITickable
{
    private const float RayLength = 128;
    private const float EmptyAimLength = 40;

    // Not the player, who is hidden but still stands beside the slingshot.
    private static readonly LayerMask Seen = ~LayerMask.Of(Layers.Bullet, Layers.Player);

    private bool _isInitialized;

    public void Initialize() => _isInitialized = true;

    public void Disable() => _isInitialized = false;

    public void Tick()
    {
        if (!_isInitialized)
            return;

        var start = player.StartAimTransform;
        if (runtime.Physics.Raycast(new Ray(start.Position, start.Forward), RayLength, Seen, out var hit))
            player.SetFinishAimPosition(hit.Point, (hit.Collider.Body?.Object ?? hit.Collider.Object).Layer == Layers.Enemy);
        else
            player.SetFinishAimPosition(start.Position + start.Forward * EmptyAimLength, isAimOnEnemy: false);
    }
}
