using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Inventory.Rent;

/// <summary>Times are whole seconds.</summary>
public struct InventoryItemRentData
{
    public ItemType itemType;
    public long creationTime;
    public long expirationTime;
    public long duration; // With all extensions.
    public bool isUtc; // Older saves count by the player's wall clock, which jumps when he travels.

    public readonly bool IsValidAt(long time) => creationTime <= time && time < expirationTime;
}

public struct InventoryRentData
{
    public List<InventoryItemRentData>? rentItems;
    public List<ItemType>? votedItems;
}

public readonly record struct InventoryItemRentInfo(ItemType itemType, long expirationTime, long duration, long timeLeft);

public sealed class InventoryRentDataHolder : DataHolder<InventoryRentData>
{
    public InventoryRentDataHolder(ILocalDataProvider files, IHoldersRegistry registry, ActualTime clock, TimeHelper wallClock)
        : base(files, registry)
    {
        var toUtc = clock.UtcNow - wallClock.NowSeconds;
        foreach (var old in Rents.Where(rent => !rent.isUtc).ToList())
        {
            SetRent(old with
            {
                creationTime = old.creationTime + toUtc,
                expirationTime = old.expirationTime + toUtc,
                isUtc = true,
            });
        }
    }

    public IReadOnlyList<InventoryItemRentData> Rents => Data.rentItems ?? (IReadOnlyList<InventoryItemRentData>)[];

    public bool TryGetRent(ItemType type, out InventoryItemRentData rent)
    {
        var rents = Rents;
        for (var i = 0; i < rents.Count; i++)
        {
            rent = rents[i];
            if (rent.itemType == type)
                return true;
        }

        rent = default;
        return false;
    }

    public void SetRent(InventoryItemRentData rent)
    {
        RemoveRent(rent.itemType);
        (Data.rentItems ??= []).Add(rent);
    }

    public bool RemoveRent(ItemType type) => Data.rentItems?.RemoveAll(rent => rent.itemType == type) > 0;

    public bool IsVoted(ItemType type) => Data.votedItems?.Contains(type) ?? false;

    public bool Vote(ItemType type)
    {
        if (IsVoted(type))
            return false;
        (Data.votedItems ??= []).Add(type);
        return true;
    }
}
