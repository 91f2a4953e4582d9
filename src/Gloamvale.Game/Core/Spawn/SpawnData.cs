namespace Gloamvale.Game.Core.Spawn;

/// <summary>The views of one spawn group.</summary>
public readonly record struct SpawnData(SpawnType spawnType, SpawnItemData[] spawnData);

/// <summary>One view to place: its content key, and its position and angles below the parent, or in the world without one.</summary>
public readonly record struct SpawnItemData(
    string name, Vector3 position = default, Vector3 rotation = default, SceneObject? parent = null, string? additionalData = null);

public interface ISpawnConfigHolder
{
    SpawnData[] SpawnConfig { get; }
}
