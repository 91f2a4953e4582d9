namespace Gloamvale.Game.Minigames;

public enum EndGameReason
{
    None = 0,
    Win = 1,
    Lose = 2,
    Close = 3,
}

/// <summary>Stands in for the contract of a mini-game that is played in a level, with what quests need of it.</summary>
public interface IMinigameFacade
{
    event Action<EndGameReason>? EndGameEvent;

    Task StartGame();
}
