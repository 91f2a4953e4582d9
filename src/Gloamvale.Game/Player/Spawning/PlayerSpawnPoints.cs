/*
 * Finds a level's spawn point by type: the first definition listed wins, and an unlisted type
 * gives null.
 */
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Player.Spawning;

public readonly record struct PlayerSpawnPointDefinition(PlayerSpawnPointType Type, SceneObject Transform);

public sealed class PlayerSpawnPoints(IReadOnlyList<PlayerSpawnPointDefinition> spawnPoints)
{
    public SceneObject? Get(PlayerSpawnPointType type) => spawnPoints.FirstOrDefault(point => point.Type == type).Transform;
}
