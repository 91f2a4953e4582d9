/*
 * Creates items, finds cells for them, counts them and removes them. Placement runs through
 * MoveToFirst, which offers an item to stacks of its kind and then to cells until the map accepts
 * one. What doesn't fit on the belt or in the backpack goes to the chest. Payouts asked for before
 * Init wait in a queue, and Init carries them out in order.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

public sealed class InventoryProvider(InventoryMapper mapper, IMap map, IItemFactory factory, ItemsHolder items, IdFactory ids, Log log)
    : IInventoryProvider
{
    /// <summary>What the player carries.</summary>
    public static readonly IReadOnlyList<InventoryType> BaseInventoryTypes = [InventoryType.Belt, InventoryType.Backpack];

    private readonly Queue<(ItemType Type, int Count)> _earlyPayouts = [];

    public event Action<Item>? PayoutItemEvent;
    public event Action? PayoutInventoryFullEvent;

    public bool IsInit { get; private set; }

    public void Init()
    {
        // Set before the queue is emptied: otherwise Payout would put each entry back, and the
        // loop would not end.
        IsInit = true;
        while (_earlyPayouts.TryDequeue(out var payout))
            Payout(payout.Type, payout.Count);
    }

    /// <summary>
    /// Works unit by unit, as each may land in another place. The result has one entry a unit, so
    /// three units that join one stack give that stack three times. Before Init it is empty, and
    /// the payout is only queued.
    /// </summary>
    public IReadOnlyList<Item> Payout(ItemType itemType, int count)
    {
        if (!IsInit)
        {
            _earlyPayouts.Enqueue((itemType, count));
            return [];
        }

        var stacks = new List<Item>();
        for (var unit = 0; unit < count; unit++)
        {
            var item = CreateItem(itemType);
            // Kept before placing, because the unit may merge into another stack. The uid then
            // finds the item that holds it now.
            var uid = item.UId[0];
            var hasFitted = PlaceOrStore(item);
            var stack = items.GetItemByUid(uid, itemType)!;
            stack.AddAttribute(ItemAttribute.Bought);
            if (!hasFitted)
                log.Raise(PayoutInventoryFullEvent);
            log.Raise(PayoutItemEvent, stack);
            stacks.Add(stack);
        }

        return stacks;
    }

    /// <summary>
    /// Reuses an item of the kind that is already rented, and makes a new one only if there is
    /// none. The status stays AlreadyExists when the rented one is in the inventory.
    /// </summary>
    public void Rent(ItemType itemType, out ItemAddStatus addStatus)
    {
        addStatus = ItemAddStatus.AlreadyExists;
        var item = items.GetItem(itemType, ItemAttribute.Rent);
        if (item?.IsInInventory() == true)
            return;

        // If it lies about in the level, that one comes back.
        item ??= CreateItem(itemType);
        item.AddAttribute(ItemAttribute.Rent);
        addStatus = PlaceOrStore(item) ? ItemAddStatus.AddedToInventory : ItemAddStatus.AddedToChest;
    }

    public Item CreateItem(ItemType itemType)
    {
        var item = factory.Create(itemType);
        item.AddUid(ids.NewId());
        return item;
    }

    public bool ContainsInInventory(ItemType itemType, InventoryType inventoryType)
    {
        foreach (var item in items.Items)
        {
            if (item.Type == itemType && item.ContainsInInventory(inventoryType))
                return true;
        }

        return false;
    }

    public int GetInventoryItemsCount(ItemType itemType)
    {
        var count = 0;
        foreach (var item in items.Items)
            count += item.Type == itemType && item.IsInInventory() ? item.Count : 0;
        return count;
    }

    public int GetItemsCount() => items.GetItems(item => item.IsInInventory()).CountItems();

    /// <summary>
    /// The smallest stack that can be taken, or null if there is none. MinBy keeps the first of
    /// equals, so after Reverse the one made last wins: of counts 3, 1, 1 it is the third.
    /// </summary>
    public Item? GetLastMinInInventory(ItemType itemType) =>
        items.GetItems(itemType).Where(item => item.CanBeTaken()).Reverse().MinBy(item => item.Count);

    /// <summary>
    /// An item that is already in the inventory stays where it is, and that counts as success.
    /// Otherwise stacks of its kind come first, then the belt's cells, then the backpack's. The
    /// chest's cells are not among them, so a false result leaves the choice of the chest to the
    /// caller.
    /// </summary>
    public bool PlaceInInventory(Item item, bool fillDefaultInventoryFirst = true)
    {
        if (item.IsInInventory())
            return true;

        var stacks = items.GetItemsInInventory(item.Type).Where(stack => !fillDefaultInventoryFirst || stack.CanBeTaken());
        return MoveToFirst(item, stacks, BaseInventoryTypes.SelectMany(mapper.GetInventorySlots));
    }

    public bool PlaceInInventory(Item item, InventoryType inventoryType)
    {
        // The mark keeps it from changing places with other items on its way.
        item.AddAttribute(ItemAttribute.BeltShift);
        // True sorts above false, and the sort is stable: with cell 0 taken and cells 1 and 2
        // free, the order is 1, 2, 0.
        var cells = mapper.GetInventorySlots(inventoryType).OrderByDescending(IsFree);
        var isPlaced = MoveToFirst(item, StacksIn(inventoryType, item.Type), cells);
        item.RemoveAttribute(ItemAttribute.BeltShift);
        return isPlaced;
    }

    /// <summary>
    /// Counts only empty cells: a stack with room for more is not space here.
    /// </summary>
    public bool HasSpace(InventoryType inventoryType)
    {
        var slots = mapper.GetInventorySlots(inventoryType);
        for (var i = 0; i < slots.Count; i++)
        {
            if (IsFree(slots[i]))
                return true;
        }

        return false;
    }

    public bool MoveTo(Item item, Coord to) => map.MoveTo(item, to) || PlaceInInventory(item, to.ToInventoryType());

    public void RemoveItemsByInventoryType(ItemType type, InventoryType invType) => RemoveItems(StacksIn(invType, type));

    public void RemoveInventoryItems(ItemAttribute itemAttribute, bool removeBought) =>
        RemoveItems(items.GetItems(item => item.IsInInventory() && item.HasAttribute(itemAttribute) && (removeBought || !IsBought(item))));

    public void RemoveItems(ItemType itemType, ItemAttribute attribute) => RemoveItems(items.GetItems(itemType, attribute));

    /// <summary>
    /// Removing the last unit also takes the item out of the holder, so pass a copied list, as the
    /// callers here do, and not a live view of the holder's items.
    /// </summary>
    public void RemoveItems(IEnumerable<Item> doomed)
    {
        foreach (var item in doomed)
            item.RemoveAllUnits();
    }

    /// <summary>
    /// Stops at the first item that finds no place, and leaves the rest where they are. A destroyed
    /// item counts as moved, and so does an empty list.
    /// </summary>
    public bool MoveInventoryItems(ItemType itemType, InventoryType inventoryType, bool moveBought) => items.GetItemsInInventory(itemType)
        .FindAll(item => moveBought || !IsBought(item))
        .TrueForAll(item => item.IsDestroyed || PlaceInInventory(item, inventoryType));

    public bool MoveInventoryItems(InventoryType source, InventoryType destination)
    {
        var moving = items.GetItems(item => item.ContainsInInventory(source)).OrderBy(item => item.Coord.x).ToList();
        // All leave their cells before any is placed, so they don't stand in each other's way. The
        // list, ordered by x, is fixed before that. Items that the destination refuses go to the
        // chest, and the result is then false.
        moving.ForEach(map.TryRemoveFromMap);
        var refused = moving.FindAll(item => !PlaceInInventory(item, destination));
        refused.ForEach(item => PlaceInInventory(item, InventoryType.Chest));
        return refused.Count == 0;
    }

    private static bool IsBought(Item item) => item.HasAttribute(ItemAttribute.Bought);

    private bool IsFree(Coord coord) => map[coord].Resident is null;

    private List<Item> StacksIn(InventoryType area, ItemType type) =>
        items.GetItems(item => item.Type == type && item.ContainsInInventory(area));

    /// <summary>False when it went into the chest.</summary>
    private bool PlaceOrStore(Item item)
    {
        var isPlaced = PlaceInInventory(item);
        if (!isPlaced)
            PlaceInInventory(item, InventoryType.Chest);
        return isPlaced;
    }

    /// <summary>
    /// The coordinates are copied before the first move, since a move can change the stacks and
    /// cells that they come from. Exists stops at the first cell that the map accepts, and the
    /// item's own cell is skipped.
    /// </summary>
    private bool MoveToFirst(Item item, IEnumerable<Item> stacks, IEnumerable<Coord> cells) =>
        stacks.Select(stack => stack.Coord).Concat(cells).ToList().Exists(coord => coord != item.Coord && map.MoveTo(item, coord));
}
