using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Minigames.Lever;

public enum GameState
{
    None = 0,
    Starting = 1,
    InProgress = 2,
    Ending = 3,
    Ended = 4,
}

public readonly record struct GameStateDto(GameState State, EndGameReason Reason = EndGameReason.None);

/// <summary>All that the lever's handlers know of each other. Every setter raises its event, also when nothing changes.</summary>
public sealed class MinigameLeverDataHolder(Log log)
{
    private float _progress;
    private bool _isLeverSafe;
    private bool _isPlayerShocked;

    public event Action<GameStateDto>? OnGameStateChanged;
    public event Action<float>? OnProgressChanged;
    public event Action<bool>? OnLeverSafetyChanged;
    public event Action<bool>? OnPlayerShockedChanged;

    /// <summary>As it was when the round began.</summary>
    public LeverMinigameConfig Config { get; private set; }

    public bool IsSeparated { get; set; }

    /// <summary>From the menu, the lever is still seen behind the popup with the result.</summary>
    public bool GivesLevelBack => State.State == GameState.Ended && (!IsSeparated || State.Reason == EndGameReason.Close);

    public bool IsInProgress => State.State == GameState.InProgress;

    public bool IsRunning => State.State is not (GameState.None or GameState.Ended);

    public GameStateDto State
    {
        get;
        set
        {
            field = value;
            log.Raise(OnGameStateChanged, value);
        }
    }

    public float Progress
    {
        get => _progress;
        set
        {
            _progress = value;
            log.Raise(OnProgressChanged, value);
        }
    }

    public bool IsLeverSafe
    {
        get => _isLeverSafe;
        set
        {
            _isLeverSafe = value;
            log.Raise(OnLeverSafetyChanged, value);
        }
    }

    public bool IsPlayerShocked
    {
        get => _isPlayerShocked;
        set
        {
            _isPlayerShocked = value;
            log.Raise(OnPlayerShockedChanged, value);
        }
    }

    /// <summary>Raises nothing.</summary>
    public void Reset(LeverMinigameConfig config) => (Config, _progress, _isLeverSafe, _isPlayerShocked) = (config, 0, true, false);
}
