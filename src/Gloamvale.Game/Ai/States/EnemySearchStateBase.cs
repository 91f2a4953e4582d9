/*
 * Searches for a lost player in a routine that can be stopped in any frame. Start steps Sweep by
 * hand and checks ShouldAbort before each step, while Sweep runs to the last known position, looks
 * around and then walks to the generated points. A search that runs its course ends in OnFinished,
 * an aborted one in Idle. Dispose clears the debug view and reports the outcome, and _hasEnded
 * tells it whether the routine came to its end or was cut off.
 */
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Runs to where the player was last known to be, and then looks around at some points about that place.</summary>
public abstract class EnemySearchStateBase<TEnemy>(TEnemy enemy, Vector3 lastKnownPosition) : State<TEnemy>(enemy) where TEnemy : BaseAI
{
    private const float ReachDistance = 1;
    private const float NavMeshSampleRadius = 2;

    private double? _startTime;
    private int _pointsVisited;
    private bool _hasEnded;

    public override StateAiType StateType => StateAiType.Search;

    protected virtual float RunSpeed => Enemy.RunSpeed;

    private bool ShouldAbort => Enemy.IsPlayerInSafeZone || Enemy.IsIgnoringPlayer;

    public override IEnumerator<Wait> Start()
    {
        yield return Wait.NextFrame;
        _startTime = Clock.Time;
        OnEnter();
        var steps = Sweep();
        while (!ShouldAbort && steps.MoveNext())
            yield return steps.Current;

        // Set before the calls below, since they may replace this state and Dispose reads the
        // flag: a search that came to its end is never reported as a find.
        _hasEnded = true;
        if (ShouldAbort)
            Enemy.Idle();
        else
            OnFinished();
    }

    public override void Dispose()
    {
        Enemy.DebugInfo.ClearSearch();
        if (!Enemy.IsLive || (!_hasEnded && SkipOutcomeOnDispose()))
            return;

        // Minus binds tighter than ??, so a search that is disposed while _startTime is still null
        // reports 0 seconds.
        var outcome = new SearchOutcome(!_hasEnded && WasFoundOnDispose(), (float)(Clock.Time - _startTime ?? 0), _pointsVisited);
        Enemy.Publish<IEnemySearchEvent, BaseAI, SearchOutcome>(Enemy, outcome);
    }

    protected virtual void OnEnter()
    {
    }

    protected virtual void OnFinished() => Enemy.Idle();

    protected virtual bool WasFoundOnDispose() => Enemy.Target is not null;

    protected virtual bool SkipOutcomeOnDispose() => false;

    // It waits only frame by frame, so that it can be broken off in any.
    private IEnumerator<Wait> Sweep()
    {
        var (settings, debug) = (Enemy.AiSettings, Enemy.DebugInfo);
        Enemy.Memory.TryGetLastKnown(Clock.Time, out _, out var lastVelocity);
        (debug.SearchCenter, debug.SearchRadius) = (lastKnownPosition, settings.searchRadius);
        Enemy.Move(RunSpeed, AnimState.Run);
        if (!SetOff(lastKnownPosition, out var end))
            yield break;

        while (IsUnderWay(end, ReachDistance))
            yield return Wait.NextFrame;
        foreach (var frame in LookAround())
            yield return frame;

        var points = debug.SearchPoints = SearchPointGenerator.Generate(
            lastKnownPosition, lastVelocity, settings.searchPointsCount, settings.searchRadius, SampleNavMesh, Random.NextSingle);
        foreach (var (index, point) in points.Index())
        {
            debug.CurrentSearchPoint = index;
            Enemy.Move(Enemy.WalkSpeed, AnimState.Walk);
            // A point that he can't set off to is skipped, without a look around and without being
            // counted.
            if (!SetOff(point, out end))
                continue;

            while (IsUnderWay(end, ReachDistance))
                yield return Wait.NextFrame;
            // The point counts only if he got within 1 of the end of his way, but he looks around
            // wherever he stopped.
            _pointsVisited += Enemy.DistanceTo(end) <= ReachDistance ? 1 : 0;
            foreach (var frame in LookAround())
                yield return frame;
        }
    }

    private IEnumerable<Wait> LookAround()
    {
        Enemy.Halt(AnimState.Idle);
        for (var looked = 0f; looked < Enemy.AiSettings.searchPointLookTime; looked += Clock.Delta)
            yield return Wait.NextFrame;
    }

    private Vector3? SampleNavMesh(Vector3 point) => Enemy.Runtime.Navigation.Nearest(point, NavMeshSampleRadius)?.Position;
}
