using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Player.Movement;

namespace Gloamvale.Game.Battle.Players;

/// <summary>A player's steps: everybody hears them, and the player's own camera bobs with them. Crouched steps are silent.</summary>
public sealed class NetPlayerGait(NetPlayerController controller, NetPlayerState state, PlayerMovementSettings movement)
    : Component, ILateUpdate
{
    private const string StepSound = "event:/Battle/Step";
    private const float StepLength = 2.3f;

    /// <summary>A longer way in one frame is a teleport, and no step.</summary>
    private const float LongestWay = 1;

    /// <summary>Up or down for each metre forward: a jump or a fall.</summary>
    private const float SteepestWalk = 1;

    private Vector3 _last;
    private float _walked;

    /// <summary>How much lower the head is for the moment.</summary>
    public float HeadDrop { get; private set; }

    public void LateUpdate()
    {
        var way = Object.Position - _last;
        _last = Object.Position;
        var length = way.Flat().Length();
        var isOnFoot = length is > 0.001f and < LongestWay && MathF.Abs(way.Y) < length * SteepestWalk
            && controller.Mount is null && !PlayerStates.IsDisabled(state.State);
        HeadDrop = isOnFoot
            ? MathF.Sin(_walked / StepLength * MathF.Tau) * movement.HeadBob.Range
            : Maths.MoveTowards(HeadDrop, 0, Clock.Delta * 0.2f);
        if (!isOnFoot || (_walked += length) < StepLength)
            return;

        _walked %= StepLength;
        if (controller.IsCrouched)
            return;

        // Played without the audio system, which would leave garbage with every step. The player's own
        // steps have no place, or they would seem to come from a pursuer.
        if (controller.IsOwner)
            Runtime.Sounds.Play(StepSound);
        else
            Runtime.Sounds.Play(StepSound, Object.Position);
    }
}
