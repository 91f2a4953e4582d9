using Gloamvale.Game.Core;

namespace Gloamvale.Game.Player.Movement;

/// <param name="GroundChecker">Lies at the feet.</param>
public sealed record PlayerMovementSettings(Body Rigidbody, CapsuleCollider Collider, SceneObject GroundChecker)
{
    /// <summary>What a player stands on and bumps into.</summary>
    public static LayerMask Ground => Layers.StaticObstacleLayerMask & ~LayerMask.Of(Layers.RaycastOnly);

    public float Speed { get; init; } = 4;

    /// <summary>How much of the walking speed goes into the pace of the head bob.</summary>
    public float RunStepLength { get; init; } = 0.7f;

    /// <summary>The step cycle, which grows by about twice the way walked, from one footstep to the next.</summary>
    public float StepInterval { get; init; } = 3.2f;

    public HeadBob HeadBob { get; init; } = new(Range: 0.022f, CycleLength: 1.52f);

    public LayerMask GroundLayer { get; init; } = Ground;

    public float MaxJumpHeight { get; init; } = 1;

    /// <summary>Of the ground test.</summary>
    public float SphereRadius { get; init; } = 0.2f;
}
