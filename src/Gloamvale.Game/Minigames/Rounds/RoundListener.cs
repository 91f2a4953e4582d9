namespace Gloamvale.Game.Minigames.Rounds;

/// <summary>One concern of a game that is played in rounds. It has at most one routine, which ends when the round goes on.</summary>
public abstract class RoundListener<TState> : IDisposable where TState : struct, IRoundState<TState>
{
    [Inject] private readonly Scene _scene = null!;
    private readonly Round<TState> _round;
    private Routine? _routine;

    protected RoundListener(Round<TState> round) => (_round = round).OnGameStateChanged += Follow;

    // The cameras' round outlives the level.
    public virtual void Dispose() => _round.OnGameStateChanged -= Follow;

    protected virtual void OnStarting()
    {
    }

    protected virtual void OnInProgress()
    {
    }

    protected virtual void OnEnding(EndGameReason outcome)
    {
    }

    protected virtual void OnEnded(EndGameReason outcome)
    {
    }

    /// <summary>From the menu, the place is still seen behind the popup with the result.</summary>
    protected bool StaysInView(EndGameReason outcome) => _round.IsSeparated && outcome != EndGameReason.Close;

    protected void StartRoutine(IEnumerator<Wait> steps)
    {
        StopRoutine();
        _routine = _scene.Routines.Start(steps);
    }

    protected void StopRoutine() => _routine?.Stop();

    protected void GoOnAfter(Wait wait, TState next)
    {
        StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return wait;
            _round.State = next;
        }
    }

    private void Follow(TState now)
    {
        StopRoutine();
        if (now.Phase == RoundPhase.Starting)
            OnStarting();
        else if (now.Phase == RoundPhase.InProgress)
            OnInProgress();
        else if (now.Phase == RoundPhase.Ending)
            OnEnding(now.Outcome);
        else if (now.Phase == RoundPhase.Ended)
            OnEnded(now.Outcome);
    }
}
