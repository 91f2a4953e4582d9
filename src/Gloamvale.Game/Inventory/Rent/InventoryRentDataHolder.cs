using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Inventory.Rent;

/// <summary>Times are whole seconds of the corrected clock.</summary>
public struct InventoryItemRentData
{
    public ItemType itemType;
    public long creationTime;
    public long expirationTime;
    public long duration; // With all extensions.

    public readonly bool IsValidAt(long time) => creationTime <= time && time < expirationTime;
}

public struct InventoryRentData
{
    public List<InventoryItemRentData>? rentItems;
    public List<ItemType>? votedItems;
}

public readonly record struct InventoryItemRentInfo(ItemType itemType, long expirationTime, long duration, long timeLeft);

public sealed class InventoryRentDataHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<InventoryRentData>(files, registry)
{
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
