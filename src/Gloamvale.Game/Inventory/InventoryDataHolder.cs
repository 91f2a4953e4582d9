using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>
/// The saved inventory, one for Ghost mode and one for all others. It follows the live items into the store that they came
/// from, whatever mode is selected meanwhile, and writes at most once a frame.
/// </summary>
public sealed class InventoryDataHolder : PerModeStore<InventoryDto>, IDisposable
{
    /// <summary>These say what is happening to an item just now, and would be wrong after a restart.</summary>
    public const ItemAttribute Passing = ItemAttribute.InHands | ItemAttribute.BeltShift;

    private readonly ItemsHolder _items;
    private bool _isDirty;

    public InventoryDataHolder(ILocalDataProvider files, FilenameHashProvider hashes, ItemsHolder items, IHoldersRegistry registry)
        : base(files, hashes)
    {
        _items = items;
        items.OnAddItemEvent += Follow;
        registry.Flushing += WriteChanges;
    }

    /// <summary>An item has left a cell or entered one: from where, to where.</summary>
    public event Action<Item, Coord, Coord>? MoveEvent;

    /// <summary>The store of the live items has been emptied.</summary>
    internal event Action? LiveStoreDeleted;

    /// <summary>Whose items are live: <c>Ghost</c>, or <c>Normal</c> for all other modes. Null while they are being replaced.</summary>
    public DifficultyMode? LiveStore { get; private set; }

    public ItemContainer[] Items => GetData().items;

    public InventoryDto GetData()
    {
        var record = Load(LiveStore ?? DifficultyMode.Normal);
        return LiveStore is null ? record : record with { items = [.. _items.GetItems(item => item.IsKept()).Select(Saved)] };
    }

    /// <summary>Packs belong to the player, not to a mode.</summary>
    public bool HasSlot(BackpackSlotProductId pack) => Load(DifficultyMode.Normal).backpackSlotProductIds?.Contains(pack) == true;

    public void AddSlot(BackpackSlotProductId pack)
    {
        var record = Load(DifficultyMode.Normal);
        if (!HasSlot(pack))
            Save(record with { backpackSlotProductIds = [.. record.backpackSlotProductIds ?? [], pack] }, DifficultyMode.Normal);
    }

    public override void Delete(DifficultyMode mode)
    {
        base.Delete(mode);
        if (LiveStore != StoreOf(mode))
            return;

        _isDirty = false;
        LiveStoreDeleted?.Invoke();
    }

    public void UpdateData() => _isDirty = LiveStore is not null;

    public void Dispose() => WriteChanges();

    internal static DifficultyMode StoreOf(DifficultyMode mode) => mode == DifficultyMode.Ghost ? mode : DifficultyMode.Normal;

    /// <summary>From now on changes go into this store, or nowhere. What the last one is still owed is written first.</summary>
    internal void RecordInto(DifficultyMode? store)
    {
        WriteChanges();
        LiveStore = store;
    }

    /// <summary>There is no way back into a Ghost game, and what was paid for in one must not end with it.</summary>
    internal void KeepWhatWasPaidForAsAGhost()
    {
        var (ghost, normal) = (Load(DifficultyMode.Ghost), Load(DifficultyMode.Normal));
        var items = (ghost.items ?? []).ToLookup(item => (item.attributes & (ItemAttribute.Bought | ItemAttribute.Rent)) != 0);
        if (!items[true].Any())
            return;

        var kept = normal.items ?? [];
        var rented = kept.Where(IsRented).Select(item => item.type).ToHashSet();
        Save(normal with { items = [.. kept, .. items[true].Where(item => !IsRented(item) || rented.Add(item.type))] },
            DifficultyMode.Normal);
        Save(ghost with { items = [.. items[false]] }, DifficultyMode.Ghost);
    }

    protected override InventoryDto CreateDefault() => new() { items = [] };

    private static bool IsRented(ItemContainer item) => item.attributes.HasFlag(ItemAttribute.Rent);

    private static ItemContainer Saved(Item item)
    {
        // What was left behind is in no cell, for which the next start puts it into the chest.
        var saved = item.ToContainer();
        return saved with { attributes = saved.attributes & ~Passing };
    }

    private void WriteChanges()
    {
        if (!_isDirty || LiveStore is not { } store)
            return;

        _isDirty = false;
        var record = GetData();
        if (!Records.Equal(record, Load(store)))
            Save(record, store);
    }

    private void Follow(Item item)
    {
        item.CountEvent += UpdateData;
        item.AttributesEvent += UpdateData;
        item.MoveFromEvent += (from, to) =>
        {
            UpdateData();
            MoveEvent?.Invoke(item, from, to);
        };
    }
}
