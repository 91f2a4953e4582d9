namespace Gloamvale.Game.Minigames.Rounds;

public enum RoundPhase
{
    None = 0,
    Starting = 1,
    InProgress = 2,
    Ending = 3,
    Ended = 4,
}

/// <summary>Where a round stands, in the words of its game.</summary>
public interface IRoundState<out TSelf>
{
    RoundPhase Phase { get; }

    EndGameReason Outcome { get; }

    /// <summary>The same outcome, once it has been shown.</summary>
    TSelf Ended();
}

/// <summary>
/// A round from its start to its end. A listener may change the state again: that waits until all have heard the present change.
/// </summary>
public class Round<TState>(Log log) where TState : struct, IRoundState<TState>
{
    private readonly Queue<(TState State, CancellationTokenSource Life)> _notices = [];
    private CancellationTokenSource _life = new();

    public event Action<TState>? OnGameStateChanged;

    /// <summary>Cancelled when everybody has heard that the round has ended.</summary>
    public CancellationToken Token => _life.Token;

    /// <summary>It was chosen in the menu, and is the whole visit to the level.</summary>
    public bool IsSeparated { get; set; }

    public bool IsRunning => State.Phase is not (RoundPhase.None or RoundPhase.Ended);

    /// <summary>Won or lost, with nothing to come but the ribbon.</summary>
    public bool IsDecided => State is { Phase: RoundPhase.Ending, Outcome: EndGameReason.Win or EndGameReason.Lose };

    public TState State
    {
        get;
        set
        {
            if (!IsRunning)
                _life = new CancellationTokenSource();
            field = value;
            _notices.Enqueue((value, _life));
            if (_notices.Count > 1)
                return;

            for (; _notices.TryPeek(out var notice); _notices.Dequeue())
            {
                log.Raise(OnGameStateChanged, notice.State);
                if (notice.State.Phase == RoundPhase.Ended)
                    notice.Life.Cancel();
            }
        }
    }

    protected Log Log => log;

    /// <summary>
    /// What is decided stays so: then the player only leaves the ribbon. Otherwise the round goes on to <paramref name="closed"/>.
    /// </summary>
    public void Leave(TState closed)
    {
        if (IsRunning)
            State = IsDecided ? State.Ended() : closed;
    }
}
