using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

/// <summary>Lays the season's things out in the level, each in a place of its own.</summary>
public sealed class CollectableItemsSpawner(ViewPool viewPool, Random random, IEnumerable<SceneObject> spawnPoints)
{
    private readonly List<SceneObject> _spawnPoints = [.. spawnPoints];

    /// <summary>Null when no place is left.</summary>
    public async Task<View?> Spawn(string name)
    {
        _spawnPoints.RemoveAll(static point => point.IsDestroyed);
        if (_spawnPoints.Count == 0)
            return null;

        var point = random.Pick(_spawnPoints);
        _spawnPoints.Remove(point);
        return await viewPool.PopAsync<View>(name, point.Position, point.Rotation);
    }
}
