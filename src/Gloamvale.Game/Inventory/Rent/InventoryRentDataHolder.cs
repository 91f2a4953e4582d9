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

    private const int ForgivenSeconds = 5 * 60;

    /// <summary>A clock may have been put right since the rent began.</summary>
    public readonly bool IsValidAt(long time) => creationTime - ForgivenSeconds <= time && time < expirationTime;
}

public struct InventoryRentData : IHasBookkeeping
{
    public List<InventoryItemRentData>? rentItems;
    public List<ItemType>? votedItems;
    public long lastSeen; // When the rents were last looked at, to the minute.

    public readonly object? GetProgress() =>
        new Dictionary<string, object?> { [nameof(rentItems)] = rentItems, [nameof(votedItems)] = votedItems };
}

public readonly record struct InventoryItemRentInfo(ItemType itemType, long expirationTime, long duration, long timeLeft);

public sealed class InventoryRentDataHolder : DataHolder<InventoryRentData>
{
    private const int SecondsBetweenNotes = 60;

    private long _lastSeen;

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

    /// <summary>
    /// To be called every second. When the clock is set back, the rents go back with it: the time that is left never grows.
    /// </summary>
    public void FollowClock(long now)
    {
        var back = Math.Max(_lastSeen, Data.lastSeen) - now;
        if (back > 0)
            SetBack(now, back);

        _lastSeen = now;
        if (back > 0 || (Rents.Count > 0 && now - Data.lastSeen >= SecondsBetweenNotes))
            Data.lastSeen = now;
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

    private void SetBack(long now, long seconds)
    {
        foreach (var rent in Rents.Where(rent => rent.IsValidAt(now)).ToList())
            SetRent(rent with { creationTime = rent.creationTime - seconds, expirationTime = rent.expirationTime - seconds });
    }
}
