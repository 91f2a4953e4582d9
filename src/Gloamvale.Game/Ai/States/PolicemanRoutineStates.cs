/*
 * Moves the policeman through what he does between chases. Patrolling can lead to a special
 * animation, which leads back to patrolling, as do waiting and rage; the run to a lost player ends
 * in a search or in idling. The walking routines set off once, then ask in each frame whether he
 * is still under way.
 */
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Walks to the next patrol point, where a special animation may follow.</summary>
public sealed class PolicemanPatrollingState(Policeman enemy, PolicemanSpecialAnimationData? specials = null) : State<Policeman>(enemy)
{
    private const float StoppingDistance = 0.22f;

    public override StateAiType StateType => StateAiType.Patrolling;

    public override IEnumerator<Wait> Start()
    {
        if (!Enemy.HasPatrolPoints())
        {
            Enemy.Halt(AnimState.Idle);
            yield break;
        }

        Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
        var point = Enemy.GetNextPatrolPoint();
        SetOff(point, out _);
        // The first look comes a frame after setting off. If he stood on the point already,
        // looking at once would request the next state inside the change that started this one.
        do
            yield return Wait.NextFrame;
        while (IsUnderWay(point, StoppingDistance));

        // The walk also ends when he is stuck or his path gives out, so he may not be at the point
        // here.
        if (specials is not null && Random.NextSingle() < specials.AnimationPlayChance
            && specials.Get(Enemy.GetCurrentPatrolPoint()) is { Animation: not AnimState.Idle } special)
        {
            Enemy.SetState<PolicemanSpecialAnimationState, AnimState, SceneObject>(EnemyState.Patrol, special.Animation, special.Target);
        }
        else
        {
            Enemy.Patrol();
        }
    }
}

/// <summary>
/// Steps to the target, faces its way, and plays the animation. Counts as patrolling, but the neighbour's calls don't interrupt it.
/// </summary>
public sealed class PolicemanSpecialAnimationState(Policeman enemy, AnimState animation, SceneObject target) : State<Policeman>(enemy)
{
    private const float FloorReach = 3;
    private const float StoppingDistance = 0.05f;

    public override StateAiType StateType => StateAiType.Patrolling;

    public override IEnumerator<Wait> Start()
    {
        if (Enemy.Runtime.Navigation.Nearest(target.Position, FloorReach) is { } floor && SetOff(floor.Position, out var end))
        {
            Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
            while (IsUnderWay(end, StoppingDistance))
                yield return Wait.NextFrame;
            // He faces a point ahead of himself, not the target: at (2, 0, 5) with a forward of
            // (0, 0, 1) he turns to (2, 0, 6).
            yield return Wait.For(Perform(animation, Enemy.Object.Position + target.Forward));
        }

        Enemy.Patrol();
    }
}

public sealed class PolicemanIdleWaitingState(Policeman enemy) : State<Policeman>(enemy)
{
    public override StateAiType StateType => StateAiType.IdleWaiting;

    public override IEnumerator<Wait> Start()
    {
        var van = Enemy.VanSettings;
        Enemy.Halt(AnimState.Idle);
        // The range is chosen once, on entry: a player who comes to the van later does not change
        // a wait that has begun.
        yield return Wait.Seconds(
            Enemy.IsPlayerInVanDangerZone ? Random.Between(van.minPolicemanIdleTime, van.maxPolicemanIdleTime) : Random.Between(2, 4));
        Enemy.Patrol();
    }
}

/// <summary>Runs to where the neighbour lost the player, and searches there.</summary>
public sealed class PolicemanWalkToDestinationState(Policeman enemy, Vector3 target) : State<Policeman>(enemy)
{
    private const float ReachDistance = 1;

    public override StateAiType StateType => StateAiType.WalkToDestination;

    public override IEnumerator<Wait> Start()
    {
        // Keeps the requests below out of the change that started this state, even when there is
        // no way.
        yield return Wait.NextFrame;
        Enemy.Move(Enemy.RunSpeed, AnimState.Run);
        var hasWay = SetOff(target, out var end);
        while (hasWay && !Enemy.IsPlayerInSafeZone && IsUnderWay(end, ReachDistance))
            yield return Wait.NextFrame;

        // The run also ends short of the place, so the distance is checked again: stopping 1.5
        // away leads to idling, 0.9 to a search.
        if (hasWay && !Enemy.IsPlayerInSafeZone && Enemy.DistanceTo(end) <= ReachDistance && Enemy.AiSettings.enableSearch)
            Enemy.Search(target);
        else
            Enemy.Idle();
    }
}

public sealed class PolicemanSearchState(Policeman enemy, Vector3 lastKnownPosition)
    : EnemySearchStateBase<Policeman>(enemy, lastKnownPosition)
{
    protected override bool WasFoundOnDispose() => Enemy.CanChase();
}

/// <summary>
/// The provoker's position is read once, at the start, so he does not turn after a provoker who
/// moves.
/// </summary>
public sealed class PolicemanAngryState(Policeman enemy, SceneObject provoker) : AngryState(enemy, provoker);
