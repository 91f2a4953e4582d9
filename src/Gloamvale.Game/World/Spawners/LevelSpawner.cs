/*
 * Registers itself with the process chain on construction, and spawns the Main group and the
 * difficulty's own group when the chain runs it. The SpawnProvider does the placing, and Process
 * waits for it. IsInit tells others that the step is over.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.World.Spawners;

/// <summary>The step of a level's start that spawns the views of all modes and those of the current one. The tutorial gets none.</summary>
public sealed class LevelSpawner : IProcess
{
    private readonly SpawnProvider _spawnProvider;
    private readonly DifficultyDataHolder _difficulty;
    private readonly GlobalDataHolder _global;

    public LevelSpawner(SpawnProvider spawnProvider, DifficultyDataHolder difficulty, ProcessController chain, GlobalDataHolder global)
    {
        (_spawnProvider, _difficulty, _global) = (spawnProvider, difficulty, global);
        chain.AddProcess(this);
    }

    public bool IsInit { get; private set; }

    public int ProcessPriority => 0;

    public Task PreProcess() => Task.CompletedTask;

    public async Task Process()
    {
        if (!_global.Data.isTutorialActive)
            await Spawn();
        // Set in the tutorial too, where nothing was spawned. A spawn that throws or is cancelled
        // leaves it false.
        IsInit = true;
    }

    /// <summary>
    /// Main is listed first because groups are placed in the order given. A mode without a case
    /// spawns nothing, not even Main.
    /// </summary>
    public Task Spawn() => _difficulty.GetCurrentDifficultyMode switch
    {
        DifficultyMode.Ghost => _spawnProvider.SpawnAsync(SpawnType.Main, SpawnType.Ghost),
        DifficultyMode.Normal => _spawnProvider.SpawnAsync(SpawnType.Main, SpawnType.Normal),
        DifficultyMode.Hard => _spawnProvider.SpawnAsync(SpawnType.Main, SpawnType.Hard),
        DifficultyMode.Insane => _spawnProvider.SpawnAsync(SpawnType.Main, SpawnType.Insane),
        _ => Task.CompletedTask,
    };
}
