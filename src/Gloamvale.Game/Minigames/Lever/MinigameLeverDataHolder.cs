/*
 * Keeps the state of one lever round and announces its changes to the handlers, the window and the
 * sounds. The facade calls Reset first and then sets the state to Starting, so that listeners find
 * fresh values when the round begins. GameStateDto pairs the lever's state with the reason for its
 * end and translates both for the general round code.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.Lever;

public enum GameState
{
    None = 0,
    Starting = 1,
    InProgress = 2,
    Ending = 3,
    Ended = 4,
}

public readonly record struct GameStateDto(GameState State, EndGameReason Reason = EndGameReason.None) : IRoundState<GameStateDto>
{
    RoundPhase IRoundState<GameStateDto>.Phase => State switch
    {
        GameState.Starting => RoundPhase.Starting,
        GameState.InProgress => RoundPhase.InProgress,
        GameState.Ending => RoundPhase.Ending,
        GameState.Ended => RoundPhase.Ended,
        _ => RoundPhase.None,
    };

    EndGameReason IRoundState<GameStateDto>.Outcome => Reason;

    /// <summary>
    /// The reason is kept, so handlers of the end still learn how the round went.
    /// </summary>
    GameStateDto IRoundState<GameStateDto>.Ended() => this with { State = GameState.Ended };
}

/// <summary>All that the lever's handlers know of each other. Every setter raises its event, also when nothing changes.</summary>
public sealed class MinigameLeverDataHolder(Log log) : Round<GameStateDto>(log)
{
    private float _progress;
    private bool _isLeverSafe;
    private bool _isPlayerShocked;

    public event Action<float>? OnProgressChanged;
    public event Action<bool>? OnLeverSafetyChanged;
    public event Action<bool>? OnPlayerShockedChanged;

    /// <summary>As it was when the round began.</summary>
    public LeverMinigameConfig Config { get; private set; }

    public bool IsInProgress => State.State == GameState.InProgress;

    public float Progress
    {
        get => _progress;
        set
        {
            // The field is set before the event is raised, so a listener that reads the property
            // gets the new value. The other setters do the same.
            _progress = value;
            Log.Raise(OnProgressChanged, value);
        }
    }

    public bool IsLeverSafe
    {
        get => _isLeverSafe;
        set
        {
            _isLeverSafe = value;
            Log.Raise(OnLeverSafetyChanged, value);
        }
    }

    public bool IsPlayerShocked
    {
        get => _isPlayerShocked;
        set
        {
            _isPlayerShocked = value;
            Log.Raise(OnPlayerShockedChanged, value);
        }
    }

    /// <summary>Raises nothing.</summary>
    public void Reset(LeverMinigameConfig config)
    {
        Config = config;
        _progress = 0;
        // A round starts safe, as MinigameLeverSafetyHandler waits out the first delay before it
        // makes the lever live.
        _isLeverSafe = true;
        _isPlayerShocked = false;
    }
}
