using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames.Lever;

/// <summary>Each press pulls the lever a little further, and it creeps back. A press while it is live brings a shock.</summary>
public sealed class MinigameLeverFacade(MinigameLeverDataHolder data, DifficultyDataHolder difficulty, Log log) : IMinigameFacade
{
    public event Action? OnButtonPressed;

    public event Action<EndGameReason>? EndGameEvent;

    public MiniGameType Type => MiniGameType.Lever;

    public bool IsSeparated
    {
        get => data.IsSeparated;
        set => data.IsSeparated = value;
    }

    public Task StartGame()
    {
        if (data.IsRunning)
            return Task.CompletedTask;

        var config = difficulty.GetCurrentDifficultySettings.leverMinigameSettings;
        if (config is { timeLimit: > 0, incrementPerButton: > 0, dangerDelay: > 0 })
        {
            data.Reset(config);
            data.State = new(GameState.Starting);

            // After all handlers, so that the level is back when the starter hears of the end.
            data.OnGameStateChanged += OnStateChanged;
        }
        else
        {
            log.Error("The lever can't start: leverMinigameSettings needs a timeLimit, an incrementPerButton and a dangerDelay.");
            log.Raise(EndGameEvent, EndGameReason.Close);
        }
        return Task.CompletedTask;
    }

    public void PressButton()
    {
        if (data.IsInProgress)
            OnButtonPressed?.Invoke();
    }

    public void CloseGame()
    {
        if (data.IsRunning)
            data.State = new(GameState.Ending, EndGameReason.Close);
    }

    private void OnStateChanged(GameStateDto state)
    {
        if (state.State != GameState.Ended)
            return;

        data.OnGameStateChanged -= OnStateChanged;
        log.Raise(EndGameEvent, state.Reason);
    }
}
