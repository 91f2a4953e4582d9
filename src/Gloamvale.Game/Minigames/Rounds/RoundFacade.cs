using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames.Rounds;

/// <summary>The front of a game that is played in rounds.</summary>
public abstract class RoundFacade<TState>(Round<TState> round, TState closed) : IMinigameFacade, IInitializable, IDisposable
    where TState : struct, IRoundState<TState>
{
    [Inject] private readonly SceneController _scenes = null!;
    [Inject] private readonly Log _log = null!;

    public event Action? WonEvent;

    public event Action<EndGameReason>? EndGameEvent;

    public abstract MiniGameType Type { get; }

    public bool IsSeparated
    {
        get => round.IsSeparated;
        set => round.IsSeparated = value;
    }

    // Later than the listeners, so that the level has everything back when the caller hears of the end.
    public void Initialize()
    {
        round.OnGameStateChanged += Follow;
        _scenes.LoadSceneEvent += CloseGame;
    }

    public Task StartGame()
    {
        if (!round.IsRunning && !TryStart())
            _log.Raise(EndGameEvent, EndGameReason.Close);
        return Task.CompletedTask;
    }

    public void CloseGame() => round.Leave(closed);

    public void Dispose() => _scenes.LoadSceneEvent -= CloseGame;

    /// <summary>False for a round that can't be played.</summary>
    protected abstract bool TryStart();

    private void Follow(TState now)
    {
        if (now is { Phase: RoundPhase.Ending, Outcome: EndGameReason.Win })
            _log.Raise(WonEvent);
        else if (now.Phase == RoundPhase.Ended)
            _log.Raise(EndGameEvent, now.Outcome);
    }
}
