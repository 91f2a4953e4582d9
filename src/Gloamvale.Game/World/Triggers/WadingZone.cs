using Gloamvale.Game.Player.Movement;

namespace Gloamvale.Game.World.Triggers;

/// <summary>Water that slows the player down.</summary>
public sealed class WadingZone : PlayerZone
{
    [Inject] private readonly PlayerMovement _movement = null!;

    protected override void OnEntered() => _movement.Swim(true);

    protected override void OnLeft() => _movement.Swim(false);
}
