using Gloamvale.Game.Configs;
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.Bugs;

public enum GameState
{
    None = 0,
    InProgress = 1,

    /// <summary>The outcome is shown. The last bug, shot now, still turns a loss into a win.</summary>
    Ending = 2,
    Ended = 3,
}

public readonly record struct GameStateDto(GameState State, EndGameReason Reason = EndGameReason.None) : IRoundState<GameStateDto>
{
    RoundPhase IRoundState<GameStateDto>.Phase => State switch
    {
        GameState.InProgress => RoundPhase.InProgress,
        GameState.Ending => RoundPhase.Ending,
        GameState.Ended => RoundPhase.Ended,
        _ => RoundPhase.None,
    };

    EndGameReason IRoundState<GameStateDto>.Outcome => Reason;

    GameStateDto IRoundState<GameStateDto>.Ended() => this with { State = GameState.Ended };
}

public sealed class MinigameBugsDataHolder(Log log) : Round<GameStateDto>(log)
{
    /// <summary>The record as it was when the round began.</summary>
    public MinigameBugsConfig Config { get; set; }
}
