/*
 * Adjusts the yard's gate once per start, by difficulty mode. OnStart launches Apply, which waits
 * for the inventory and the NPC spawner, then switches the dangerous zone and picks one of two
 * ways to let the neighbour out. That way runs at once if the gate is unlocked, or else when its
 * lock opens. Ghost leaves the scene as it was built.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>What the mode changes at the yard's gate: whether the neighbour may come out, and whether the pavement is forbidden.</summary>
public sealed class DifficultySceneManipulator : Component
{
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly DifficultyDataHolder _difficulty = null!;
    [Inject] private readonly NpcLevelSpawner _npcs = null!;

    public required SceneObject DangerousZone { get; init; }

    public required LockBase GatesLock { get; init; }

    public required IReadOnlyList<SceneObject> TownPatrol { get; init; }

    public required SceneObject BufferZone { get; init; }

    public required NavObstacle GatesObstacle { get; init; }

    protected override void OnStart() => Routines.Start(Apply());

    private IEnumerator<Wait> Apply()
    {
        yield return Wait.Until(() => _inventory.IsInit && _npcs.IsInit);
        var mode = _difficulty.GetCurrentDifficultyMode;
        if (mode == DifficultyMode.Ghost)
            yield break;

        DangerousZone.IsActive = mode == DifficultyMode.Insane;
        Action letOut = mode == DifficultyMode.Insane ? DisableBufferZone : SetUpNewNeighborPath;
        // On Hard, a gate that is still locked gets no handler, so opening it later changes
        // nothing here; one that is already open lets him out as on Normal.
        if (!GatesLock.IsLocked)
            letOut();
        else if (mode != DifficultyMode.Hard)
            GatesLock.OnLockOpen += letOut;
    }

    private void SetUpNewNeighborPath()
    {
        // Without a neighbour only the patrol is skipped; the gate's obstacle still goes.
        _npcs.Neighbor?.SetPatrolPoints(TownPatrol);
        GatesObstacle.Enabled = false;
    }

    private void DisableBufferZone() => BufferZone.IsActive = GatesObstacle.Enabled = false;
}
