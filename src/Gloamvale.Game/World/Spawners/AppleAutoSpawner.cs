/*
 * Waits out the interval, draws a point that still has apples and starts SpawnApple without
 * awaiting it, so a slow load does not hold up the timer.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Lets an apple fall near one of its points every so often, until each has given ten.</summary>
public sealed class AppleAutoSpawner(float spawnInterval, IReadOnlyList<SceneObject> spawnPoints) : Component
{
    private const int ApplesPerPoint = 10;
    private const float Scatter = 0.5f;

    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;

    protected override void OnStart() => Routines.Start(SpawnProcess());

    private IEnumerator<Wait> SpawnProcess()
    {
        // The points are keys here, so the same point listed twice would throw. Three points give
        // 30 apples in all.
        var (chance, left) = (Runtime.Random, spawnPoints.ToDictionary(point => point, _ => ApplesPerPoint));
        while (left.Count > 0)
        {
            yield return Wait.Seconds(spawnInterval);
            var point = left.Keys.ElementAt(chance.Next(left.Count));
            SpawnApple(point.Position + new Vector3(chance.Between(-Scatter, Scatter), 0, chance.Between(-Scatter, Scatter))).Forget(Log);
            // Counted when the spawn is started, so a load that fails still uses up an apple. An
            // empty point leaves the draw, and the loop ends with the last one.
            if (--left[point] == 0)
                left.Remove(point);
        }
    }

    private async Task SpawnApple(Vector3 position)
    {
        var view = await _references.FindReferenceAsync(_inventory.CreateItem(ItemType.Apple));
        view.Object.SetPose(position, Rotations.Looking(Runtime.Random.OnUnitSphere()));
        view.Object.IsActive = true;
        _references.AddToScene(view);
    }
}
