using Gloamvale.Game.Player;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Props;

/// <summary>Drifts from one random point to the next, and takes along the player who stands in its trigger.</summary>
/// <param name="platform">The drawn part, which bobs.</param>
public sealed class LavitatePlatform(SceneObject platform, IReadOnlyList<Vector3> movePoints) : PlayerZone, IFixedUpdate
{
    [Inject] private readonly PlayerControllerNew _player = null!;

    private Vector3 _startLocalPos;
    private Vector3 _goal;

    /// <summary>Metres a second.</summary>
    public float Speed { get; init; } = 10;

    public float AmpSpeed { get; init; } = 1;
    public float Amplitude { get; init; }
    public bool IsCanMove { get; private set; } = true;

    public void SetAvailableToMove(bool canMove) => IsCanMove = canMove;

    public void FixedUpdate()
    {
        if (!IsCanMove)
            return;
        platform.LocalPosition = _startLocalPos + Vector3.UnitY * (Amplitude * (float)Math.Sin(Clock.Time * AmpSpeed));
        var way = _goal - Object.Position;
        var step = way.Length() <= Speed * Clock.FixedStep ? way : Vector3.Normalize(way) * (Speed * Clock.FixedStep);
        Object.Position += step;

        // Moves the player along, since a body doesn't follow its parent.
        if (IsPlayerInside)
            _player.Object.Position += step;
        if (step == way)
            _goal = Runtime.Random.Pick(movePoints);
    }

    protected override void OnStart() => (_startLocalPos, _goal) = (platform.LocalPosition, Runtime.Random.Pick(movePoints));
}
