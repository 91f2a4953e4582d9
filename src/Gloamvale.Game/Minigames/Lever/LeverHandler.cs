using Gloamvale.Game.Core.Processes;

namespace Gloamvale.Game.Minigames.Lever;

/// <summary>One concern of the lever game. It follows the round's state, and has at most one routine, which ends with the state.</summary>
public abstract class LeverHandler
{
    [Inject] private readonly AsyncProcessor _processor = null!;
    private Routine? _routine;

    protected LeverHandler(MinigameLeverDataHolder data)
    {
        Data = data;
        data.OnGameStateChanged += state =>
        {
            StopRoutine();
            OnState(state.State, state.Reason);
        };
    }

    protected MinigameLeverDataHolder Data { get; }

    protected virtual void OnState(GameState state, EndGameReason reason)
    {
    }

    protected void Run(IEnumerator<Wait> steps)
    {
        StopRoutine();
        _routine = _processor.Routines.Start(steps);
    }

    protected void StopRoutine() => _routine?.Stop();
}
