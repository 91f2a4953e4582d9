/*
 * Switches the neighbour off when the spawn event arrives, then starts a routine that calls him
 * after a random wait. Aggressive alerts, sprung traps and other classes reach the same
 * CallNeighbor, which acts only while he is switched off. Whichever comes first brings him down
 * and stops the pending routine.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Story.Basement;

/// <summary>Keeps the neighbour out of the basement until an alarm, a sprung trap or mere time brings him down.</summary>
public sealed class Level2NeighborCaller(
    Scene scene, IWindowHandler windows, DifficultyDataHolder difficulty, NpcLevelSpawner characters, LevelSpawner things)
    : INeighborCaller, IAlertEvent, INpcLevelSpawnEvent, IDisposable
{
    private const float MinInitDelay = 60;
    private const float MaxInitDelay = 120;

    private List<Trap> _traps = [];
    private Routine? _delay;

    public void CallNeighbor()
    {
        // Fails both for a missing neighbour and for one who is already active, so a repeated call
        // opens no second popup.
        if (characters.Neighbor is not { Object.IsActive: false } neighbor)
            return;

        _delay?.Stop();
        windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("SOMEONE_IN_BASEMENT"));
        neighbor.SetActiveAi(true);
    }

    public void OnEvent(Vector3 position, bool isAggressive)
    {
        if (isAggressive)
            CallNeighbor();
    }

    public void OnEvent()
    {
        characters.Neighbor?.SetActiveAi(false);
        _delay = scene.Routines.Start(CallLater());
    }

    public void Dispose() => _traps.ForEach(trap => trap.OnTrapTriggeredByPlayer -= CallNeighbor);

    private IEnumerator<Wait> CallLater()
    {
        // Waits for the level's own traps: those that the player lays later don't count.
        while (!things.IsInit)
            yield return Wait.NextFrame;
        // On the other difficulties the list stays empty, so neither the subscribing nor Dispose
        // has anything to do.
        if (difficulty.GetCurrentDifficultyMode is DifficultyMode.Hard or DifficultyMode.Insane)
            _traps = [.. scene.GetAll<Trap>()];
        // Subscribed before the wait starts, so a trap can cut it short.
        _traps.ForEach(trap => trap.OnTrapTriggeredByPlayer += CallNeighbor);
        yield return Wait.Seconds(scene.Runtime.Random.Between(MinInitDelay, MaxInitDelay));
        CallNeighbor();
    }
}
