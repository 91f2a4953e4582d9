using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Ends a run: when its time is up, when it is closed, and with the level.</summary>
public sealed class CamerasMinigameTimeHandler(CamerasMiniGameDataHolder run, CamerasMinigameStunHolder stuns, Clock clock)
    : RunListener(run)
{
    public const float EndingSeconds = 5;

    private double _endTime;

    public float TimeLeft => (float)Math.Max(_endTime - clock.Time, 0);

    public void CloseGame()
    {
        if (Run.State.State == GameState.InProgress)
            Run.Data.timeLeft = TimeLeft;
        Run.Round.Leave(new(GameState.Ended, ReasonEnum.Close));
    }

    // It is made first and so disposed last: nobody is left to put the level back.
    public override void Dispose()
    {
        CloseGame();
        base.Dispose();
    }

    protected override void OnInProgress()
    {
        _endTime = clock.Time + Run.MiniGameTimeLimit;
        GoOnAfter(Wait.Seconds(Run.MiniGameTimeLimit), new(GameState.Ending, ReasonEnum.Lose));
    }

    protected override void OnEnding(EndGameReason outcome)
    {
        Run.Data.timeLeft = 0;
        GoOnAfter(Wait.Seconds(EndingSeconds), Run.State with { State = GameState.Ended });
    }

    protected override void OnEnded(EndGameReason outcome)
    {
        // After a finished run the next one begins anew, with other glyphs.
        if (Run.IsComplete)
            Run.GlyphUids = null;
        if (outcome == EndGameReason.Close)
            return;

        foreach (var camera in stuns.Cameras)
            camera.StunTime = 0;
    }
}
