/*
 * Watches quest progress from Initialize to Dispose and maps a quest's number and status to a
 * group of units to spawn. The groups already asked for are kept in a set, so later updates don't
 * bring them again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Minigames.PatrollingUnits;

/// <summary>Lets each kind loose once in a level, when its quest has come so far.</summary>
public sealed class MinigamePatrollingUnitSpawner(QuestStatusHolder quests, SpawnProvider spawns, Log log)
    : IQuestDataObserver<QuestStatus>, IInitializable, IDisposable
{
    private readonly HashSet<SpawnType> _spawnedUnits = [];

    public void Initialize() => quests.Attach(this);

    public void Update(int questId, QuestStatus data)
    {
        SpawnType? units = (questId, data) switch
        {
            (10, QuestStatus.Accepted or QuestStatus.Completed) => SpawnType.MiniDendroidPatrol,
            (11, QuestStatus.Completed) => SpawnType.MinigameRobocatPatrol,
            _ => null,
        };
        // Add returns false for a group already in the set, so quest 10 spawns its group when
        // Accepted and not again when Completed.
        if (units is { } group && _spawnedUnits.Add(group))
            spawns.SpawnAsync(group).Forget(log);
    }

    public void Dispose() => quests.Detach(this);
}
