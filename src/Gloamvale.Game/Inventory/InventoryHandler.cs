using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Inventory;

/// <summary>
/// Builds the inventory once in a run, and from then on sees to it that the live items are those of the game that is played:
/// Ghost mode's own inside a Ghost game, and the normal ones everywhere else, the menu included.
/// </summary>
public sealed class InventoryHandler
{
    public static readonly IReadOnlyList<BackpackSlotProductId> BackpackSlotProductIds = Enum.GetValues<BackpackSlotProductId>();

    private readonly Runtime _runtime;
    private readonly InventoryDataHolder _saved;
    private readonly IInventoryProvider _inventory;
    private readonly InventoryCells _cells;
    private readonly InventoryRestorer _restorer;
    private readonly ItemsHolder _items;
    private readonly IConfigHolder _configs;
    private readonly DifficultyDataHolder _difficulty;
    private readonly SceneController _scenes;

    public InventoryHandler(
        Runtime runtime, InventoryDataHolder saved, IInventoryProvider inventory, InventoryCells cells, InventoryRestorer restorer,
        ItemsHolder items, IConfigHolder configs, DifficultyDataHolder difficulty, SceneController scenes)
    {
        _runtime = runtime;
        _saved = saved;
        _inventory = inventory;
        _cells = cells;
        _restorer = restorer;
        _items = items;
        _configs = configs;
        _difficulty = difficulty;
        _scenes = scenes;
        scenes.LoadSceneEvent += CleanItems;
        scenes.LoadSceneEvent += FollowMode;
        scenes.ActiveSceneChanged += FollowMode;
        difficulty.OnDifficultyChanged += _ => FollowMode();
        saved.LiveStoreDeleted += LoadStore;
        InitializeInventory().Forget(runtime.Log);
    }

    /// <summary>The cells of a pack exist now.</summary>
    public event Action<BackpackSlotProductId>? OnAdditionalSlotsBuild;

    private DifficultyMode WantedStore => _scenes.ActiveLevelName is null or Scenes.MenuScene
        ? DifficultyMode.Normal
        : InventoryDataHolder.StoreOf(_difficulty.GetCurrentDifficultyMode);

    /// <summary>Records a bought pack and makes its cells. For a pack that is there already it only raises the event.</summary>
    public async Task AddSlot(BackpackSlotProductId pack)
    {
        _saved.AddSlot(pack);
        await _runtime.Scheduler.Until(() => _inventory.IsInit);
        CreateCells(pack);
        OnAdditionalSlotsBuild?.Invoke(pack);
    }

    /// <summary>What lies in the level ends with it, but for what is the player's own.</summary>
    public void CleanItems()
    {
        foreach (var item in _items.GetItems(item => !item.IsInInventory()))
        {
            if (item.IsLeftBehind)
                _inventory.PlaceInInventory(item, InventoryType.Chest);
            else
                item.RemoveUid(item.UId);
        }
    }

    private async Task InitializeInventory()
    {
        await _runtime.Scheduler.Until(() => _configs.IsInit);

        foreach (var area in InventoryMapper.AllInventoryTypes)
            _cells.CreateCells(area, _configs.SlotsConfig.GetConfByType(area).count, 0);
        foreach (var pack in BackpackSlotProductIds.Where(_saved.HasSlot))
            CreateCells(pack);
        _cells.KeepOneFree(InventoryType.Chest);

        LoadStore();
        _inventory.Init();
    }

    private void CreateCells(BackpackSlotProductId pack)
    {
        var slots = _configs.SlotsConfig;
        _cells.CreateCells(InventoryType.Backpack, slots.GetConfByType(InventoryType.Backpack).count, pack.GetStartIndex(slots));
    }

    private void FollowMode()
    {
        if (_inventory.IsInit && _saved.LiveStore != WantedStore)
            LoadStore();
    }

    private void LoadStore()
    {
        var store = WantedStore;
        _saved.RecordInto(null);
        if (store != DifficultyMode.Ghost)
            _saved.KeepWhatWasPaidForAsAGhost();
        _items.GetItems(item => item.IsKept()).ForEach(item => item.RemoveAllUnits());
        var entries = _saved.Load(store).items ?? [];

        // A unit that the level has laid out in the meantime must not exist beside its saved self.
        foreach (var entry in entries.Where(entry => entry.uid is not null))
            _items.GetItems(entry.type).ForEach(loose => loose.RemoveUid(entry.uid));
        _restorer.RestoreItems(entries);
        _saved.RecordInto(store);
    }
}
