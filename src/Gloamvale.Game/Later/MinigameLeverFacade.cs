namespace Gloamvale.Game.Minigames;

/// <summary>Stands in for this mini-game. No level binds it yet.</summary>
public abstract class MinigameLeverFacade : IMinigameFacade
{
    public abstract event Action<EndGameReason>? EndGameEvent;

    public Data.Records.MiniGameType Type => Data.Records.MiniGameType.Lever;

    public bool IsSeparated { get; set; }

    public abstract Task StartGame();
}
