namespace Gloamvale.Game.Minigames;

/// <summary>Stands in for this mini-game. No level binds it yet.</summary>
public abstract class MiniDendroidFacade : IMinigameFacade
{
    public abstract event Action<EndGameReason>? EndGameEvent;

    public Data.Records.MiniGameType Type => Data.Records.MiniGameType.Dendroid;

    public bool IsSeparated { get; set; }

    public abstract Task StartGame();
}
