/*
 * StartGame hides the level's own figures and waits for the provider, and Stop reverses that for
 * both StopMiniGame and Dispose. The flag _isStartedMiniGame pairs the two, so a second start or a
 * second stop returns at once. Dispose leaves the player and the level's objects alone.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Minigames.Catapult.Level;

/// <summary>Clears the level for the duel, and puts it back.</summary>
public sealed class MiniGameCatapultFacade(
    Provider provider, HudController hud, MinigameHelper helper, NpcLevelSpawner men, CrossSceneObjectsHolder objects, Log log)
    : IMinigameFacade, IDisposable
{
    public const string MiniGameFakeCatapultObjectName = "MiniGameFakeCatapult";

    private bool _isStartedMiniGame;

    public event Action? WonEvent
    {
        add => provider.Win += value;
        remove => provider.Win -= value;
    }

    public event Action<EndGameReason>? EndGameEvent;

    public MiniGameType Type => MiniGameType.Catapult;

    public bool IsSeparated { get; set; }

    public async Task StartGame()
    {
        if (_isStartedMiniGame)
            return;

        // Set before the wait, so that a second call during loading returns and a stop during
        // loading still finds a duel to end.
        _isStartedMiniGame = true;
        helper.DisablePlayer();
        ShowLevel(false);
        try
        {
            // A stop during loading cancels this wait. That exception passes the filter below and
            // reaches the caller, as Stop has already run; other failures are logged and give the
            // level back.
            await provider.InitializeMiniGame();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            log.Error($"The catapult duel can't start: {failure.Message}");
            StopMiniGame(EndGameReason.Close);
        }
    }

    public void StopMiniGame(EndGameReason reason) => Stop(reason, restoresLevel: true);

    public void Dispose() => Stop(EndGameReason.Close, restoresLevel: false);

    private void Stop(EndGameReason reason, bool restoresLevel)
    {
        if (!_isStartedMiniGame)
            return;

        // Cleared before anything is announced, so a listener that stops the duel again changes
        // nothing.
        _isStartedMiniGame = false;
        provider.DisableMiniGame();
        if (restoresLevel)
        {
            hud.Disable();
            helper.EnablePlayer();
            ShowLevel(true);
        }

        // A visit from the menu answers every end by going there, and the level is already being left for somewhere.
        if (restoresLevel || !IsSeparated)
            log.Raise(EndGameEvent, reason);
    }

    private void ShowLevel(bool isShown)
    {
        foreach (var man in new BaseAI?[] { men.Neighbor, men.Policeman })
        {
            man?.Object.IsActive = isShown;
            // Hiding switches off the object alone; showing it also has to set the AI active.
            if (isShown)
                man?.SetActiveAi(true);
        }

        if (objects.Contains<SceneObject>(MiniGameFakeCatapultObjectName))
            objects.Get<SceneObject>(MiniGameFakeCatapultObjectName)!.IsActive = isShown;
    }
}
