/*
 * Keeps the arena's points filled on the host: StartOnHost clears the arena and lays one item at
 * each point, and each item, once taken, calls back to have the next one laid after a delay. One
 * token per match ends the pending delays.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Pickups;

/// <summary>Lays things out at the arena's points, and new ones some time after those were taken.</summary>
public sealed class PvPItemSpawner(Runtime runtime, PvPObjects objects)
{
    private CancellationTokenSource? _match;

    /// <summary>
    /// Goes by the index alone, so a point gets the same kind again: 0 and 2 hold apples, 1 and 3
    /// batteries.
    /// </summary>
    public static PvPItemId ItemAt(int point) => point % 2 == 0 ? PvPItemId.Apple : PvPItemId.Battery;

    /// <summary>In place of all that lies about by then.</summary>
    public void StartOnHost(IReadOnlyList<SceneObject> points, float respawnSeconds)
    {
        StopOnHost();
        // Copied to a list first, as despawning changes what is being walked through.
        foreach (var item in runtime.Network.All<PvPItemPickup>().ToList())
            runtime.Network.Despawn(item.Object);

        _match = new CancellationTokenSource();
        for (var point = 0; point < points.Count; point++)
            Lay(points, point, respawnSeconds, _match.Token);
    }

    /// <summary>
    /// Only stops new items; those already lying there stay until the next start.
    /// </summary>
    public void StopOnHost()
    {
        _match?.Cancel();
        _match = null;
    }

    private void Lay(IReadOnlyList<SceneObject> points, int point, float respawnSeconds, CancellationToken match)
    {
        var item = objects.Make<PvPItemPickup>(PvPItemPickup.TemplateKey, points[point].Position, points[point].Rotation);
        item.InitOnHost(ItemAt(point), point, () => LayAgain().Forget(runtime.Log));
        runtime.Network.Spawn(item.Object);

        async Task LayAgain()
        {
            await runtime.Scheduler.Delay(respawnSeconds, match);
            Lay(points, point, respawnSeconds, match);
        }
    }
}
