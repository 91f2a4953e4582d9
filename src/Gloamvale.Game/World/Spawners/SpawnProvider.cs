/*
 * Merges the spawn lists of the scene's config holders by type, and places a group's items one
 * after another. Both SpawnAsync overloads end in SpawnModeAsync, which spawns, remembers each
 * view under its type and hands the group to IViewInit. Despawn later pushes back what a group
 * still has out.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Places groups of pooled views, spread over frames, and takes them back. Spawning is cancelled when the scene ends.</summary>
public sealed class SpawnProvider(Scene scene, ViewPool viewPool, IReadOnlyList<ISpawnConfigHolder> spawnConfigs, IViewInit viewInit)
{
    private readonly Dictionary<SpawnType, List<View>> _spawnedViews = [];
    /// <summary>
    /// Merged once, at construction: two holders that give one type 3 and 2 items make a single
    /// array of 5.
    /// </summary>
    private readonly Dictionary<SpawnType, SpawnItemData[]> _spawnData = spawnConfigs
        .SelectMany(holder => holder.SpawnConfig)
        .GroupBy(data => data.spawnType)
        .ToDictionary(group => group.Key, group => group.SelectMany(data => data.spawnData).ToArray());

    /// <summary>
    /// Throws for a type that no list mentions, whereas SpawnModeAsync answers that with an empty
    /// list.
    /// </summary>
    public IReadOnlyList<SpawnItemData> GetSpawnData(SpawnType type) => _spawnData[type];

    public Task<List<View>> SpawnAsync(params SpawnType[] modes) => SpawnAsync(ViewSpawn, modes);

    public async Task<List<View>> SpawnAsync(Func<SpawnItemData, Task<View?>> spawnAction, params SpawnType[] modes)
    {
        List<View> views = [];
        foreach (var mode in modes)
            views.AddRange(await SpawnModeAsync(mode, spawnAction));
        return views;
    }

    public async Task<List<View>> SpawnModeAsync(SpawnType mode, Func<SpawnItemData, Task<View?>>? spawnAction = null)
    {
        if (!_spawnData.TryGetValue(mode, out var items))
            return [];

        spawnAction ??= ViewSpawn;
        List<View> views = [];
        foreach (var item in items)
        {
            scene.Token.ThrowIfCancellationRequested();
            if (await spawnAction(item) is { } view)
            {
                views.Add(view);
                Remember(mode, view);
            }

            if (scene.Runtime.Clock.SpentInFrame >= GlobalConst.MaxDeltaTime)
                await scene.Runtime.Scheduler.NextFrame(scene.Token);
        }

        // Runs once per group, after its last item, so the initializer sees the group's views
        // together. Items whose spawn gave null are not among them.
        await viewInit.InitializeView(views);
        return views;
    }

    public Task<View?> ViewSpawn(SpawnItemData item)
    {
        var parent = item.parent.OrNull();
        // With a parent, the item's position and angles are relative to it. Without one they count
        // as world values.
        var rotation = (parent?.Rotation ?? Quaternion.Identity) * Rotations.FromAngles(item.rotation);
        return viewPool.PopAsync<View>(item.name, parent?.ToWorld(item.position) ?? item.position, rotation, parent, item.additionalData);
    }

    public void Despawn(params SpawnType[] modes)
    {
        foreach (var mode in modes)
        {
            // The group is taken out first, so a later spawn starts a new list. A type that has
            // nothing out gives null and is passed over.
            _spawnedViews.Remove(mode, out var views);
            // Walks a copy, because a pushed view removes itself from the list through its Pushed
            // handler.
            foreach (var view in views?.ToArray() ?? [])
                view.OrNull()?.Push();
        }
    }

    private void Remember(SpawnType mode, View view)
    {
        if (!_spawnedViews.TryGetValue(mode, out var spawned))
            _spawnedViews[mode] = spawned = [];
        spawned.Add(view);

        // A view that went back by itself may serve somebody else by the time its group is despawned.
        view.Pushed += gone => spawned.Remove(gone);
    }
}
