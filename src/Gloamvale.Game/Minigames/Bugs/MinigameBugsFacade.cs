using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Minigames.Bugs;

/// <summary>Through the eye of a security camera, the player shoots every bug before the time is up.</summary>
public sealed class MinigameBugsFacade(
    MinigameBugsDataHolder data, IConfigHolder config, PlayerStateHolder player, SceneController scenes, Log log)
    : IMinigameFacade, IInitializable, IDisposable
{
    public event Action<EndGameReason>? EndGameEvent;

    public MiniGameType Type => MiniGameType.Bugs;

    public bool IsSeparated
    {
        get => data.IsSeparated;
        set => data.IsSeparated = value;
    }

    // Later than the handlers, so that the level has everything back when the caller hears of the end.
    public void Initialize()
    {
        data.OnGameStateChanged += OnGameStateChanged;
        scenes.LoadSceneEvent += CloseGame;
    }

    public Task StartGame()
    {
        if (data.IsRunning)
            return Task.CompletedTask;

        data.Config = config.MiniGamesConfig.bugs;
        var isPlayable = data.Config is { waveIntervals: [_, ..], volleyCount: > 0, timeLimit: > 0 };
        if (!isPlayable)
            log.Error($"The mini-game {Type} can't start: it needs waves, shots and time.");
        if (isPlayable && !player.HasState(PlayerState.IsCaught))
            data.State = new(GameState.InProgress);
        else
            log.Raise(EndGameEvent, EndGameReason.Close);
        return Task.CompletedTask;
    }

    public void CloseGame()
    {
        if (data.IsRunning)
            data.State = new(GameState.Ending, EndGameReason.Close);
    }

    public void Dispose() => scenes.LoadSceneEvent -= CloseGame;

    private void OnGameStateChanged(GameStateDto now)
    {
        if (now.State == GameState.Ended)
            log.Raise(EndGameEvent, now.Reason);
    }
}
