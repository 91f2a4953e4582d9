/*
 * Fills the neighbour's time when he isn't after the player, and searches for a player he has
 * lost. Patrolling walks to a point and ends in an interaction or in Idle; waiting and interacting
 * both lead back through Patrol. The states share the agent's permitted areas, the mesh links,
 * which let a way lead through windows, and NoiseLocation, which says where to run next. Whoever
 * narrows the areas or opens the links has to think of the state that follows.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.People;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Walks to the next patrol point: in turn on Normal, by chance in the other modes.</summary>
public sealed class NeighborPatrollingState(Neighbor enemy) : State<Neighbor>(enemy)
{
    private const float StoppingDistance = 0.5f;
    private const float PauseSeconds = 1;

    /// <summary>
    /// Remembers that WalkTo opened the links, so that Start closes them only in that case.
    /// </summary>
    private bool _hasOpenedLinks;

    public override StateAiType StateType => StateAiType.Patrolling;

    public override IEnumerator<Wait> Start()
    {
        // A jump is part of the way to a point, so after it he keeps that point instead of
        // choosing another.
        var keepsGoal = Enemy.PreviousEnemyState == EnemyState.Jumping;
        Enemy.Halt(Enemy.IsOnSwimmingArea() ? AnimState.Swim : AnimState.Idle);
        if (!Enemy.HasPatrolPoints())
            yield break;
        // If he is in the pool already, the swim area stays allowed, as he needs it to get out,
        // and he sets off without a pause.
        if (!Enemy.IsOnSwimmingArea())
        {
            // On patrol the neighbour doesn't take the short cut through the pool.
            Enemy.NavAgent.Areas = ~Enemy.Runtime.Navigation.Mesh?.MaskOf(Const.SWIM_NAVIGATION_AREA_NAME) ?? AreaMask.All;
            yield return Wait.Seconds(PauseSeconds);
        }

        Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
        SceneObject point;
        bool isThere;
        do
        {
            if (!keepsGoal)
                ChooseNextPoint();
            (point, keepsGoal) = (Enemy.GetCurrentPatrolPoint(), false);
            // A chase that finds nothing to search from runs to NoiseLocation, so this gives it
            // the patrol point unless a noise has replaced it.
            Enemy.NoiseLocation = point.Position;
            yield return Wait.For(WalkTo(point.Position));
            // Twice the stopping distance, which is 1, forgives a stop slightly short of the
            // point. If he is further off, the loop ends and he goes idle.
            isThere = Enemy.DistanceTo(point.Position) <= 2 * StoppingDistance;
        }
        while (isThere && (point.Get<SuppressIdle>() is not null || Enemy.IsOnSwimmingArea()));

        if (_hasOpenedLinks)
            Enemy.OnDisableMeshLinksEvent();
        // The interact state asks for the current patrol point again when it is made, so the point
        // must not change before that.
        if (isThere && point.Get<CustomIdleAnimation>() is not null)
            Enemy.SetState<NeighborInteractState>(EnemyState.Interact);
        else
            Enemy.Idle();
    }

    /// <summary>
    /// The ban on the pool holds for the patrol alone: whatever state comes next may swim.
    /// </summary>
    public override void Dispose() => Enemy.NavAgent.Areas = AreaMask.All;

    /// <summary>
    /// Both calls matter for their side effect, the move of the current point, which Start then
    /// reads with GetCurrentPatrolPoint.
    /// </summary>
    private void ChooseNextPoint() => _ = Enemy.DifficultyDataHolder.GetCurrentDifficultyMode == DifficultyMode.Normal
        ? Enemy.GetNextPatrolPoint()
        : Enemy.GetRandomPatrolPoint();

    // If the way ends before the goal, the second attempt may lead through windows.
    private IEnumerator<Wait> WalkTo(Vector3 goal)
    {
        // If he can't set off at all, the loop ends without a second attempt. If he sets off and
        // stops 3 away, the links are opened and he tries once more.
        for (var attempt = 0; attempt < 2 && SetOff(goal, out _); attempt++)
        {
            do
                yield return Wait.NextFrame;
            while (IsUnderWay(goal, StoppingDistance));
            if (Enemy.DistanceTo(goal) <= 2 * StoppingDistance)
                break;

            (_hasOpenedLinks, Enemy.NavAgent.Areas) = (true, AreaMask.All);
            Enemy.OnActivateMeshLinks();
        }
    }
}

/// <summary>Marks a patrol point that the neighbour passes without a pause.</summary>
public sealed class SuppressIdle : Component;

public sealed class NeighborIdleWaitingState(Neighbor enemy) : State<Neighbor>(enemy)
{
    public override StateAiType StateType => StateAiType.IdleWaiting;

    public override IEnumerator<Wait> Start()
    {
        Enemy.SetTarget(null);
        if (Enemy.IsOnSwimmingArea())
        {
            Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
            // In the water he doesn't linger, but one frame still passes, so that waiting and
            // patrolling can't call each other within the same frame.
            yield return Wait.NextFrame;
        }
        else
        {
            Enemy.Halt(AnimState.Idle);
            yield return Wait.Seconds(Enemy.CharacterSkin!.GetIdleClipDuration());
        }

        Enemy.Patrol();
    }
}

/// <summary>Plays the animation of the patrol point that the neighbour has reached.</summary>
public sealed class NeighborInteractState(Neighbor enemy) : State<Neighbor>(enemy)
{
    /// <summary>
    /// Taken once, so that Dispose stops the same interaction that Start began. It is null without
    /// patrol points or without an animation at the point, and then he goes straight back to
    /// patrol.
    /// </summary>
    private readonly CustomIdleAnimation? _idle = enemy.HasPatrolPoints() ? enemy.GetCurrentPatrolPoint().Get<CustomIdleAnimation>() : null;

    public override StateAiType StateType => StateAiType.Interact;

    public override IEnumerator<Wait> Start()
    {
        Enemy.SetTarget(null);
        if (_idle is not null)
        {
            _idle.StartInteract();
            Enemy.CharacterSkin!.SetCustomIdleAnimation(_idle.AnimationClip);
            // The place to face lies ahead of the neighbour himself in the point's forward
            // direction, so he stands parallel to the point instead of looking at it.
            yield return Wait.For(Perform(AnimState.CustomIdle, _idle.IsRotateAsPoint
                ? Enemy.Object.Position + _idle.Object.Forward : null));
        }

        Enemy.Patrol();
    }

    public override void Dispose() => _idle?.StopInteract();
}

/// <summary>
/// Goes at running speed with the links open, despite its name. If there is no way, it closes them
/// and goes idle at once.
/// </summary>
public sealed class NeighborWalkToDestinationState(Neighbor enemy, Vector3 target) : State<Neighbor>(enemy)
{
    private const float ReachDistance = 1;

    public override StateAiType StateType => StateAiType.WalkToDestination;

    public override IEnumerator<Wait> Start()
    {
        Enemy.OnActivateMeshLinks();
        Enemy.Move(Enemy.RunSpeed, AnimState.Run);
        if (SetOff(target, out var end))
        {
            while (IsUnderWay(end, ReachDistance))
                yield return Wait.NextFrame;
        }

        Enemy.OnDisableMeshLinksEvent();
        Enemy.Idle();
    }
}

public sealed class NeighborSearchState(Neighbor enemy, Vector3 lastKnownPosition)
    : EnemySearchStateBase<Neighbor>(enemy, lastKnownPosition)
{
    private Vector3 _lastNoise;

    public override void Dispose()
    {
        // On a crossing he is about to jump, and the links must stay open for it. The same test
        // keeps the base from reporting an outcome.
        if (Enemy.NavAgent.Crossing is null)
            Enemy.OnDisableMeshLinksEvent();
        base.Dispose();
    }

    protected override void OnEnter()
    {
        // Kept for OnFinished, which compares it with the location at the end. The links open
        // before the first way is sought.
        _lastNoise = Enemy.NoiseLocation;
        Enemy.OnActivateMeshLinks();
    }

    protected override void OnFinished()
    {
        // A noise heard during the search doesn't end it here, but is followed up afterwards. One
        // at exactly the same position counts as no change.
        if (Enemy.NoiseLocation == _lastNoise)
            Enemy.Idle();
        else
            Enemy.RunTo(Enemy.NoiseLocation);
    }

    // After the jump the search goes on.
    protected override bool SkipOutcomeOnDispose() => Enemy.NavAgent.Crossing is not null;
}

public sealed class NeighborAngryState(Neighbor enemy, SceneObject provoker) : AngryState(enemy, provoker);
