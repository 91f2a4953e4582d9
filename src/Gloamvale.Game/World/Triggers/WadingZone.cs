/*
 * Switches the player to swimming and back through PlayerZone's hooks, which run once per entry
 * and exit.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Triggers;

/// <summary>Water in which the player swims.</summary>
public sealed class WadingZone : PlayerZone
{
    [Inject] private readonly PlayerMovement _movement = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnEntered()
    {
        _movement.Swim(true);
        // Only one who drops in from the air splashes; walking in from the ground is silent.
        if (!_state.HasState(PlayerState.IsGrounded))
            _audio.PlaySound("event:/General/Splash");
    }

    protected override void OnLeft() => _movement.Swim(false);
}
