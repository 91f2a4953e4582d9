/*
 * Scatters configured items over named groups of points, and remembers how many of each were
 * picked up. Process waits for the inventory, matches each configured group to a place by name,
 * takes off the collected numbers and lays the rest on shuffled points. Each placed item then
 * waits for its own pick-up, which raises the count in the data holder. Only these counts are kept
 * here, so items left lying get new uids and perhaps new points at the next start.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Spawners;

public sealed record ConfiguredItemSpawnerData(string Name, IReadOnlyList<SceneObject> SpawnPoints);

public struct ConfiguredItemSpawnerSavedData
{
    public ConfiguredSpawnConfig[]? collectedItems;
}

/// <summary>How many of each group's items have been collected in this game.</summary>
public sealed class ConfiguredItemSpawnerDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<ConfiguredItemSpawnerSavedData>(files, registry), IResetGameProgressEvent
{
    public int CountOf(string group, ItemType type) => Array.Find(ItemsOf(group), item => item.type == type).count;

    public void Collect(string group, ItemType type)
    {
        // The old entry of the type is dropped and a new one added with the count raised, so 2
        // becomes 3 and a type has one entry in its group.
        ConfiguredSpawnItem[] items =
            [.. ItemsOf(group).Where(item => item.type != type), new() { type = type, count = CountOf(group, type) + 1 }];
        // The group is replaced in the same way, and the other groups are carried over.
        Data.collectedItems = [.. (Data.collectedItems ?? []).Where(other => other.name != group), new() { name = group, items = items }];
    }

    /// <summary>
    /// After a reset nothing counts as collected, and the next start scatters the full numbers.
    /// </summary>
    public void OnEvent() => Clear();

    protected override ConfiguredItemSpawnerSavedData CreateDefault() => new() { collectedItems = [] };

    private ConfiguredSpawnItem[] ItemsOf(string group) => Array.Find(Data.collectedItems ?? [], entry => entry.name == group).items ?? [];
}

/// <summary>The step of a level's start that scatters the configured items, less those that were collected.</summary>
public sealed class ConfiguredItemSpawner : IProcess
{
    private readonly IReadOnlyList<ConfiguredItemSpawnerData> _places;
    [Inject] private readonly IConfigHolder _configs = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly IItemFactory _factory = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly ConfiguredItemSpawnerDataHolder _collected = null!;
    [Inject] private readonly Scene _scene = null!;

    public ConfiguredItemSpawner(IReadOnlyList<ConfiguredItemSpawnerData> places, ProcessController chain)
    {
        _places = places;
        chain.AddProcess(this);
    }

    public int ProcessPriority => 0;

    public Task PreProcess() => Task.CompletedTask;

    public async Task Process()
    {
        await _scene.Runtime.Scheduler.Until(() => _inventory.IsInit, _scene.Token);
        foreach (var group in _configs.CommonConfig.configuredSpawns ?? [])
        {
            // A configured group without a place of its name gives null, which does not match the
            // pattern, and is skipped.
            if (_places.FirstOrDefault(place => place.Name == group.name) is not var (name, spawnPoints))
                continue;

            // A copy, because the shuffle reorders the array in place and the list belongs to the
            // level's data.
            SceneObject[] points = [.. spawnPoints];
            _scene.Runtime.Random.Shuffle(points);
            // Configured 3 and collected 1 leaves 2. If the configuration was lowered to 1 after 2
            // were collected, Max gives 0, where Repeat would throw on -1.
            var left = (group.items ?? [])
                .SelectMany(item => Enumerable.Repeat(item.type, Math.Max(0, item.count - _collected.CountOf(name, item.type))));
            // Each point gets at most one item: five items and three points place the first three
            // in configured order. ToList fixes the pairs before the awaits, as a pick-up in the
            // meantime changes the counts that the query reads.
            foreach (var (type, point) in left.Zip(points).ToList())
                await Place(name, type, point);
        }
    }

    private async Task Place(string group, ItemType type, SceneObject point)
    {
        var item = _factory.Create(type);
        item.AddUid(Guid.NewGuid().ToString());
        var view = await _references.LayOut(item, point.Position);
        view.additionalData.AddAttribute(BackpackItemViewAttribute.IsInLocker);
        CountWhenTaken(group, view.Uid);
        await _scene.YieldIfLate();
    }

    // Only when it is really taken: a full backpack refuses it.
    private void CountWhenTaken(string group, string uid)
    {
        _references.OnPickUpItem += Count;

        void Count(BackpackItem taken)
        {
            // Every waiting item hears each pick-up, so the uid tells whether this one is meant.
            if (taken.Uid != uid)
                return;

            // Removed at the first match, so dropping the item and taking it again does not count
            // twice.
            _references.OnPickUpItem -= Count;
            taken.additionalData.RemoveAttribute(BackpackItemViewAttribute.IsInLocker);
            _collected.Collect(group, taken.ItemType);
        }
    }
}
