/*
 * Takes the ground drone from patrol to attack and back. It walks to a point, pauses and starts
 * over through Patrol, until Detects leads to StartChase. The chase shoots while the player can be
 * tracked, and ends in LoseTarget when he is lost or in Patrol when he is overcome. Patrol and
 * chase share the drone's Suspicion, which the one feeds and the other resets, and its memory of
 * the player, which tells them where to turn.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Walks to its next point. While it suspects something it stands, and stares at where it last saw the player.</summary>
public sealed class GroundDroneDefenderPatrollingState(ScorpionDrone enemy) : State<ScorpionDrone>(enemy)
{
    private const float ReachDistance = 1;

    /// <summary>
    /// True while the drone stands and stares. It keeps the patrol loop alive without asking
    /// IsUnderWay, and lets Stare change the animation only when the answer changes.
    /// </summary>
    private bool _isNoticing;

    public override StateAiType StateType => StateAiType.Patrolling;

    public override IEnumerator<Wait> Start()
    {
        Enemy.SetTarget(null);
        if (!Enemy.HasPatrolPoints())
            yield break;

        var point = Enemy.GetNextPatrolPoint();
        Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
        SetOff(point, out _);
        while (_isNoticing || IsUnderWay(point, ReachDistance))
        {
            if (Detects())
            {
                Enemy.StartChase();
                yield break;
            }

            // Runs after Detects, which has just updated the suspicion: any amount above 0 stops
            // the drone, but only a triggered one starts the chase.
            Stare(Enemy.Suspicion.Value > 0);
            yield return Wait.NextFrame;
        }

        Enemy.SetState<GroundDroneDefenderIdleWaitingState>(EnemyState.Patrol);
    }

    private bool Detects()
    {
        if (Enemy.PlayerController.IsOvercome || Enemy.IsIgnoringPlayer)
        {
            Enemy.Suspicion.Reset();
            return false;
        }

        if (!Enemy.SmartSight)
            return Enemy.DistanceToPlayer < Enemy.DistToDetect;

        var visibility = Enemy.SightVisibility();
        Enemy.Suspicion.Update(visibility, Clock.Delta);
        // Only a frame with some visibility renews the memory, so the drone goes on staring at the
        // place where it last saw him.
        if (visibility > 0)
            Enemy.RememberPlayer();
        return Enemy.Suspicion.IsTriggered;
    }

    private void Stare(bool notices)
    {
        if (notices && !_isNoticing)
            Enemy.Halt(AnimState.Alert);
        else if (!notices && _isNoticing)
            Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
        _isNoticing = notices;
        if (notices && Enemy.LastKnownPosition() is { } place)
            Enemy.TurnTo(place, degreesPerSecond: 180);
    }
}

/// <summary>It doesn't look for the player meanwhile: this is the moment to slip past.</summary>
public sealed class GroundDroneDefenderIdleWaitingState(ScorpionDrone enemy) : State<ScorpionDrone>(enemy)
{
    public override StateAiType StateType => StateAiType.IdleWaiting;

    public override IEnumerator<Wait> Start()
    {
        Enemy.Halt(AnimState.Idle);
        yield return Wait.Seconds(Random.Between(2, 4));
        Enemy.Patrol();
    }
}

/// <summary>Stands, turns and shoots. A smart drone needs to see the player; for a plain one it is enough that he is near.</summary>
public sealed class GroundDroneDefenderChaseState(ScorpionDrone enemy) : State<ScorpionDrone>(enemy)
{
    private const float SecondsBetweenCalls = 0.5f;

    /// <summary>
    /// Starts at 0, so the first shot of a chase can call at once.
    /// </summary>
    private double _nextCall;

    public override StateAiType StateType => StateAiType.ChasePlayer;

    public override IEnumerator<Wait> Start()
    {
        Enemy.Suspicion.Reset();
        Enemy.Halt(AnimState.Idle);
        yield return Wait.NextFrame;

        // A plain drone counts as having alerted from the start, so it never calls the pack. A
        // smart one does so once in each chase, when it first tracks the player.
        var (hasAlerted, lostFor) = (!Enemy.SmartChase, 0f);
        while (!Enemy.PlayerController.IsOvercome)
        {
            if (Enemy.SmartChase ? Enemy.CanTrackPlayer() : Enemy.DistanceToPlayer < Enemy.DistToDetect)
            {
                if (!hasAlerted)
                    Enemy.AlertPack(Enemy.PlayerPosition);
                (hasAlerted, lostFor) = (true, 0);
                Engage();
            }
            else if (!Enemy.SmartChase || (lostFor += Clock.Delta) >= Enemy.LostSightGraceTime)
            {
                Enemy.LoseTarget();
                yield break;
            }

            Enemy.TurnTo(Enemy.LastKnownPosition() ?? Enemy.PlayerPosition, 720 * Enemy.GetSpeedMultiplier());
            yield return Wait.NextFrame;
        }

        Enemy.Patrol();
    }

    private void Engage()
    {
        Enemy.RememberPlayer();
        Enemy.Shoot(Enemy.SmartChase ? Enemy.AimPoint() : Enemy.PlayerPosition);
        if (!Enemy.AngryNeighbour || Clock.Time < _nextCall)
            return;

        // Makes a loud noise in the player's name, which calls the neighbour if the level has one.
        _nextCall = Clock.Time + SecondsBetweenCalls;
        Enemy.PlayerController.SetNoise(NoiseLevel.Alarm);
    }
}

/// <summary>
/// Runs to the last known position at chase speed, but walks between the search points like any
/// other searcher. A finished search goes back to patrol, an aborted one still to Idle.
/// </summary>
public sealed class ScorpionSearchState(ScorpionDrone enemy, Vector3 lastKnownPosition)
    : EnemySearchStateBase<ScorpionDrone>(enemy, lastKnownPosition)
{
    protected override float RunSpeed => Enemy.ChaseSpeed;

    protected override void OnFinished() => Enemy.Patrol();
}

public sealed class GroundDroneDefenderStunnedState(ScorpionDrone enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : StunnedState(enemy, type, duration, looks);

public sealed class GroundDroneDefenderParalyzedState(
    ScorpionDrone enemy, StunType type, BaseStunVisualization looks, float? duration = null)
    : ParalyzedState(enemy, type, duration, looks);
