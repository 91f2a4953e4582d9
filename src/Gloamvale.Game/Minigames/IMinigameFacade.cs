using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames;

public enum EndGameReason
{
    None = 0,
    Win = 1,
    Lose = 2,

    /// <summary>Left without a result, or refused at the start.</summary>
    Close = 3,
}

/// <summary>
/// A mini-game that is played in a level. Bound under this interface, it is announced when it ends and opened by its card.
/// </summary>
public interface IMinigameFacade
{
    /// <summary>
    /// The round is won. What that brings is to be written now, because the player may leave or quit before the round has ended.
    /// </summary>
    event Action? WonEvent;

    /// <summary>Once for each round, when the story has its level back. A refused start raises it too.</summary>
    event Action<EndGameReason>? EndGameEvent;

    MiniGameType Type { get; }

    /// <summary>It was chosen in the menu, and is the whole visit to the level: after a win or a loss it stays in view.</summary>
    bool IsSeparated { get; set; }

    /// <summary>Completes when the round has begun, not when it is over.</summary>
    Task StartGame();
}
