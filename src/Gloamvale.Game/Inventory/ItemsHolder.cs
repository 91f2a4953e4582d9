using System.Diagnostics.CodeAnalysis;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>Every live item of the run, in a cell or not, in the order of their making. Lists that it returns are copies.</summary>
public sealed class ItemsHolder
{
    private readonly List<Item> _items = [];

    public event Action<Item>? OnAddItemEvent;

    /// <summary>Raised while the item is still listed, and still in its cell.</summary>
    public event Action<Item>? OnRemoveItemEvent;

    /// <summary>The <see cref="Item.CountEvent"/> of any item, before its other listeners hear it.</summary>
    public event Action<Item>? OnCountEvent;

    /// <summary>Any item has entered or left a cell.</summary>
    public event Action<Item>? OnMoveEvent;

    public ReadOnlyList<Item> Items => new(_items);

    public void Add(Item item)
    {
        _items.Add(item);
        item.DestroyEvent += () => Remove(item);
        item.CountEvent += () => item.Log.Raise(OnCountEvent, item);
        item.MoveFromEvent += (_, _) => item.Log.Raise(OnMoveEvent, item);
        item.Log.Raise(OnAddItemEvent, item);
    }

    public void Remove(Item item)
    {
        item.Log.Raise(OnRemoveItemEvent, item);
        _items.Remove(item);
    }

    public Item? GetItem(Coord coord) => First(coord, static (item, coord) => item.Coord == coord);

    public Item? GetItem(ItemType type, ItemAttribute flags = ItemAttribute.None) =>
        First((type, flags), static (item, key) => item.Type == key.type && item.HasAttribute(key.flags));

    public Item? GetItemByAttribute(ItemAttribute flags) => First(flags, static (item, flags) => item.HasAttribute(flags));

    public Item? GetItemByUid(string uid, ItemType type) =>
        First((uid, type), static (item, key) => item.Type == key.type && item.UId.Contains(key.uid));

    public List<Item> GetItems(Predicate<Item> match) => _items.FindAll(match);

    public List<Item> GetItems(ItemType type, ItemAttribute flags = ItemAttribute.None) =>
        GetItems(item => item.Type == type && item.HasAttribute(flags));

    public List<Item> GetItemsInInventory(ItemType type) => GetItems(item => item.Type == type && item.IsInInventory());

    public bool IsInInventory(ItemType type, [NotNullWhen(true)] out Item? item) =>
        (item = First(type, static (item, type) => item.Type == type && item.IsInInventory())) is not null;

    public bool IsInInventory(ItemType type) => IsInInventory(type, out _);

    public bool IsInInventory(ItemType type, string uid) =>
        First((uid, type), static (item, key) => item.Type == key.type && item.IsInInventory() && item.UId.Contains(key.uid)) is not null;

    /// <summary>Finds one that the player carries: on the belt, or else in the backpack.</summary>
    public bool CanTakeFromInventory(ItemType type, [NotNullWhen(true)] out Item? item) =>
        (item = FirstIn(InventoryType.Belt, type) ?? FirstIn(InventoryType.Backpack, type)) is not null;

    public bool CanTakeFromInventory(ItemType type) => CanTakeFromInventory(type, out _);

    /// <summary>How many units of that kind the player carries.</summary>
    public int CountToTake(ItemType type)
    {
        var count = 0;
        foreach (var item in _items)
        {
            if (item.Type == type && (item.ContainsInInventory(InventoryType.Belt) || item.ContainsInInventory(InventoryType.Backpack)))
                count += item.Count;
        }

        return count;
    }

    /// <summary>Destroys every item, unit by unit.</summary>
    public void Clear() => _items.ToList().ForEach(item => item.RemoveAllUnits());

    /// <summary>Forgets every item. They keep their units and their cells.</summary>
    public void SilentClear() => _items.ToList().ForEach(Remove);

    private Item? FirstIn(InventoryType area, ItemType type) =>
        First((area, type), static (item, key) => item.Type == key.type && item.ContainsInInventory(key.area));

    // Quests and the HUD ask every frame, so the key is passed along instead of being captured.
    private Item? First<TKey>(TKey key, Func<Item, TKey, bool> matches)
    {
        foreach (var item in _items)
        {
            if (matches(item, key))
                return item;
        }

        return null;
    }
}
