using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Minigames.Bugs;

public enum GameState
{
    None = 0,
    InProgress = 1,

    /// <summary>The outcome is shown. The last bug, shot now, still turns a loss into a win.</summary>
    Ending = 2,
    Ended = 3,
}

public readonly record struct GameStateDto(GameState State, EndGameReason Reason = EndGameReason.None);

public sealed class MinigameBugsDataHolder(Log log)
{
    private readonly Queue<GameStateDto> _notices = [];

    /// <summary>A change that a listener makes waits until all have heard the present one, so that all hear the same order.</summary>
    public event Action<GameStateDto>? OnGameStateChanged;

    /// <summary>The record as it was when the round began.</summary>
    public MinigameBugsConfig Config { get; set; }

    public bool IsSeparated { get; set; }

    public bool IsRunning => State.State is GameState.InProgress or GameState.Ending;

    public GameStateDto State
    {
        get;
        set
        {
            field = value;
            _notices.Enqueue(value);
            if (_notices.Count > 1)
                return;

            for (; _notices.TryPeek(out var notice); _notices.Dequeue())
                log.Raise(OnGameStateChanged, notice);
        }
    }
}
