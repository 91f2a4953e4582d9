using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Ends a run: when its time is up, when it is closed, and with the level.</summary>
public sealed class CamerasMinigameTimeHandler(CamerasMiniGameDataHolder run, CamerasMinigameStunHolder stuns, Scene scene)
    : RunListener(run)
{
    public const float EndingSeconds = 5;

    private Routine? _timer;
    private double _endTime;

    public float TimeLeft => (float)Math.Max(_endTime - scene.Runtime.Clock.Time, 0);

    public void CloseGame()
    {
        if (!Run.State.IsRunning)
            return;

        // A run that is decided has no time to carry over.
        if (Run.State.State == GameState.InProgress)
            Run.Data.timeLeft = TimeLeft;
        Run.State = new(GameState.Ended, ReasonEnum.Close);
    }

    // It is made first and so disposed last: nobody is left to put the level back.
    public override void Dispose()
    {
        CloseGame();
        base.Dispose();
    }

    protected override void OnStarted(ReasonEnum reason)
    {
        _endTime = scene.Runtime.Clock.Time + Run.MiniGameTimeLimit;
        Schedule(Run.MiniGameTimeLimit, new(GameState.Ending, ReasonEnum.Lose));
    }

    protected override void OnEnding()
    {
        Run.Data.timeLeft = 0;
        Schedule(EndingSeconds, new(GameState.Ended, Run.IsComplete ? ReasonEnum.Win : ReasonEnum.Lose));
    }

    protected override void OnEnded(ReasonEnum reason)
    {
        _timer?.Stop();

        // The next start is a replay.
        if (Run.IsComplete)
            Run.GlyphUids = null;
        if (reason == ReasonEnum.Close)
            return;

        foreach (var camera in stuns.Cameras)
            camera.StunTime = 0;
    }

    private void Schedule(float seconds, GameStateDto next)
    {
        _timer?.Stop();
        _timer = scene.Routines.Start(Count());

        IEnumerator<Wait> Count()
        {
            yield return Wait.Seconds(seconds);
            Run.State = next;
        }
    }
}
