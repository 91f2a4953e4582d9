namespace Gloamvale.Game.Ai;

public sealed record NpcPatrolPointSet(IReadOnlyList<SceneObject> PatrolPoints);

/// <param name="TemplateName">Also the name under which the level finds the character.</param>
/// <param name="PatrolPointSets">At least one; the character gets the first.</param>
public sealed record NpcSpawnData(
    string TemplateName, IReadOnlyList<NpcPatrolPointSet> PatrolPointSets, SceneObject SpawnPoint, bool DeactivateOnSpawn = false);

public sealed record NpcLevelSpawnData(IReadOnlyList<NpcSpawnData> NormalNpcData, IReadOnlyList<NpcSpawnData> TutorialNpcData);
