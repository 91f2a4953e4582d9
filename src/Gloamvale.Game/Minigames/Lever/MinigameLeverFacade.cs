using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.Lever;

/// <summary>Each press pulls the lever a little further, and it creeps back. A press while it is live brings a shock.</summary>
public sealed class MinigameLeverFacade(MinigameLeverDataHolder data, DifficultyDataHolder difficulty, Log log)
    : RoundFacade<GameStateDto>(data, new(GameState.Ending, EndGameReason.Close))
{
    public event Action? OnButtonPressed;

    public override MiniGameType Type => MiniGameType.Lever;

    public void PressButton()
    {
        if (data.IsInProgress)
            OnButtonPressed?.Invoke();
    }

    protected override bool TryStart()
    {
        var config = difficulty.GetCurrentDifficultySettings.leverMinigameSettings;
        if (config is not { timeLimit: > 0, incrementPerButton: > 0, dangerDelay: > 0 })
        {
            log.Error("The lever can't start: leverMinigameSettings needs a timeLimit, an incrementPerButton and a dangerDelay.");
            return false;
        }

        data.Reset(config);
        data.State = new(GameState.Starting);
        return true;
    }
}
