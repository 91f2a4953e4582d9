/*
 * Holds the rules of the lever round, split into handlers that meet in the shared data. The time
 * handler moves the round from Starting through InProgress and Ending to Ended, and a strong
 * enough pull can bring the Ending sooner. The safety handler switches the lever between safe and
 * live. One press reaches both the progress and the shock handler; the first acts on a safe lever
 * and the second on a live one, so their order doesn't matter.
 */
namespace Gloamvale.Game.Minigames.Lever;

public sealed class MinigameLeverTimeHandler(MinigameLeverDataHolder data) : LeverHandler(data)
{
    public const float StartDelay = 1.5f;
    public const float CloseDelay = ResultBanner.Seconds;

    protected override void OnStarting() => GoOnAfter(Wait.Seconds(StartDelay), new(GameState.InProgress));

    protected override void OnInProgress() =>
        GoOnAfter(Wait.Seconds(Data.Config.timeLimit), new(GameState.Ending, EndGameReason.Lose));

    /// <summary>
    /// The reason is handed on to Ended. A closed round waits one frame, while a win or loss leaves
    /// time for the result banner.
    /// </summary>
    protected override void OnEnding(EndGameReason reason) =>
        GoOnAfter(reason == EndGameReason.Close ? Wait.NextFrame : Wait.Seconds(CloseDelay), new(GameState.Ended, reason));
}

public sealed class MinigameLeverProgressHandler : LeverHandler
{
    private const float WinThreshold = 0.99f;

    private readonly Clock _clock;

    public MinigameLeverProgressHandler(MinigameLeverDataHolder data, MinigameLeverFacade facade, Clock clock) : base(data)
    {
        _clock = clock;
        facade.OnButtonPressed += Pull;
    }

    protected override void OnInProgress() => StartRoutine(Sink());

    private void Pull()
    {
        // The facade raises presses while the round is in progress, so the phase needs no check
        // here.
        if (!Data.IsLeverSafe || Data.IsPlayerShocked)
            return;

        Data.Progress = Maths.Clamp01(Data.Progress + Data.Config.incrementPerButton);
        // The win is tested on a pull alone. With an increment of 0.07, a pull from 0.90 gives
        // 0.97 and the round goes on; one from 0.93 gives 1 and wins.
        if (Data.Progress > WinThreshold)
            Data.State = new(GameState.Ending, EndGameReason.Win);
    }

    private IEnumerator<Wait> Sink()
    {
        while (true)
        {
            yield return Wait.NextFrame;
            // The lever sinks during danger and shock too. At 0.2 a second, a frame of 0.02
            // seconds takes 0.004, and the clamp stops it at 0.
            Data.Progress = Maths.Clamp01(Data.Progress - Data.Config.decrementPerSecond * _clock.Delta);
        }
    }
}

public sealed class MinigameLeverSafetyHandler(MinigameLeverDataHolder data) : LeverHandler(data)
{
    protected override void OnInProgress() => StartRoutine(Cycle());

    private IEnumerator<Wait> Cycle()
    {
        while (true)
        {
            // The safe spell comes first, which fits the value that Reset sets. With a delay of 5
            // and a duration of 2, the lever is live from 5 to 7 and from 12 to 14 seconds.
            yield return Wait.Seconds(Data.Config.dangerDelay);
            Data.IsLeverSafe = false;
            yield return Wait.Seconds(Data.Config.dangerDuration);
            Data.IsLeverSafe = true;
        }
    }
}

public sealed class MinigameLeverPlayerShockHandler : LeverHandler
{
    public MinigameLeverPlayerShockHandler(MinigameLeverDataHolder data, MinigameLeverFacade facade) : base(data) =>
        facade.OnButtonPressed += Touch;

    private void Touch()
    {
        // A press during a shock doesn't restart it. The shock runs its own time, so it can
        // outlast the danger and block pulls on a lever that is safe again.
        if (!Data.IsLeverSafe && !Data.IsPlayerShocked)
            StartRoutine(Shock());
    }

    private IEnumerator<Wait> Shock()
    {
        Data.IsPlayerShocked = true;
        yield return Wait.Seconds(Data.Config.shockDuration);
        Data.IsPlayerShocked = false;
    }
}
