using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai;

public enum PatrolMode
{
    PingPong = 0,
    Loop = 1,
    Random = 2,
}

// Where an enemy goes, and with which animation.
public abstract partial class BaseAI
{
    private const float NearFloor = 1.5f;
    private const float FarFloor = 8;
    private const float StandingSpeed = 0.1f;
    private const float StandingSeconds = 0.2f;
    private const float WadingDepth = 0.75f;

    private int _patrolIndex;
    private int _patrolStep = 1;
    private (AnimState Animation, float Speed)? _gait;
    private double _lastStride;
    private float _shoreHeight;

    /// <summary>An animation begins.</summary>
    public event Action<AnimState>? AnimationShown;

    public NavAgent NavAgent => field ??= Object.Require<NavAgent>();

    public float WalkSpeed { get; set; }

    public float RunSpeed { get; set; }

    public float SwimSpeed { get; set; }

    /// <summary>The speeds at which the feet of his walking and running clips hold the ground.</summary>
    public (float Walk, float Run) ClipSpeeds { get; init; } = (1, 1);

    public AnimState LastAnimationState { get; private set; }

    public PatrolMode PatrolMode { get; set; }

    public IReadOnlyList<SceneObject> PatrolPoints { get; private set; } = [];

    protected virtual bool CrossesLinks => false;

    public void SetPatrolPoints(IReadOnlyList<SceneObject> patrolPoints) =>
        (PatrolPoints, _patrolIndex, _patrolStep) = (patrolPoints, 0, 1);

    public bool HasPatrolPoints() => PatrolPoints.Count > 0;

    /// <summary>The point that was chosen last, in turn or by chance.</summary>
    public SceneObject GetCurrentPatrolPoint() => PatrolPoints[_patrolIndex];

    public Vector3 GetNextPatrolPoint()
    {
        if (PatrolMode != PatrolMode.Loop && (uint)(_patrolIndex + _patrolStep) >= PatrolPoints.Count)
            _patrolStep = -_patrolStep;
        return StepPatrolPoint(_patrolStep);
    }

    /// <summary>Any but the one he is at, where he would seem to be stuck.</summary>
    public Vector3 GetRandomPatrolPoint() => StepPatrolPoint(Runtime.Random.Next(1, PatrolPoints.Count));

    /// <summary>Heads for the floor nearest to the target. The path may end short of it, and that end is handed out.</summary>
    public bool TryGoToTargetPosition(Vector3 targetPos, out Vector3 projectedPos)
    {
        projectedPos = default;
        if (!NavAgent.IsOnMesh || FloorNear(targetPos) is not { } floor || !NavAgent.GoTo(floor))
            return false;

        if (!CrossesLinks && FirstLinkOf(NavAgent.Path) is { } link && !NavAgent.GoTo(link))
            return false;

        projectedPos = NavAgent.Path.Corners[^1].Position;
        return true;
    }

    /// <summary>Where a path first leaves the floor.</summary>
    private static Vector3? FirstLinkOf(NavPath path)
    {
        foreach (var corner in path.Corners)
        {
            if (corner.Link is not null)
                return corner.Position;
        }

        return null;
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        NavAgent.Enabled = false;
        Object.SetPose(position, rotation);
        NavAgent.Enabled = true;
    }

    public bool IsOnSwimmingArea() => NavAgent.Area == Const.SWIM_NAVIGATION_AREA_NAME;

    /// <summary>Goes at that speed until told otherwise. Swimming and slowing bullets change it by themselves.</summary>
    public void Move(float speed, AnimState gait)
    {
        (_gait, _lastStride) = ((gait, speed), Clock.Time);
        KeepGait();
    }

    public void Halt(AnimState animation)
    {
        NavAgent.Speed = 0;
        SetAnimation(animation);
    }

    public void SetAnimation(AnimState anim)
    {
        _gait = null;
        Show(anim);
    }

    /// <summary>One frame's turn towards the point.</summary>
    public void TurnTo(Vector3 point, float degreesPerSecond = 480)
    {
        var way = (point - Object.Position).Flat();
        if (way.LengthSquared() > 0.01f)
            Object.Rotation = Rotations.Towards(Object.Rotation, Rotations.Looking(way), degreesPerSecond * Clock.Delta);
    }

    public Vector3? FloorNear(Vector3 point) =>
        (Runtime.Navigation.Nearest(point, NearFloor) ?? Runtime.Navigation.Nearest(point, FarFloor))?.Position;

    private Vector3 StepPatrolPoint(int steps)
    {
        _patrolIndex = (_patrolIndex + steps + PatrolPoints.Count) % PatrolPoints.Count;
        return GetCurrentPatrolPoint().Position;
    }

    // The clip's speed follows the real one, and an enemy who is held up stands instead of walking on the spot.
    private void KeepGait()
    {
        if (_gait is not var (gait, wanted))
            return;

        // A way that opened after the path was found may have led to a link after all.
        if (!CrossesLinks && NavAgent.Crossing is { } crossing)
        {
            NavAgent.ClearPath();
            NavAgent.Warp(crossing.From);
        }

        // On the pool's steps the enemy wades: the swimming clip would float above them.
        if (!IsOnSwimmingArea())
            _shoreHeight = Object.Position.Y;
        var (speed, swims) = (NavAgent.Velocity.Flat().Length(), SwimSpeed > 0 && Object.Position.Y < _shoreHeight - WadingDepth);
        NavAgent.Speed = (swims ? SwimSpeed : wanted) * GetSpeedMultiplier();
        if (speed > StandingSpeed)
            _lastStride = Clock.Time;

        var fitting = swims ? AnimState.Swim : Clock.Time - _lastStride > StandingSeconds ? AnimState.Idle : gait;
        if (fitting != LastAnimationState)
            Show(fitting);
        CharacterSkin?.SetMovementSpeedMultiplier(speed / (gait == AnimState.Walk ? ClipSpeeds.Walk : ClipSpeeds.Run));
    }

    private void Show(AnimState animation)
    {
        if (animation == AnimState.Idle && LastAnimationState == AnimState.Idle)
            return;

        LastAnimationState = animation;
        CharacterSkin?.SetAnimation(animation);
        AnimationShown?.Invoke(animation);
    }
}
