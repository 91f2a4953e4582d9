/*
 * Grants timed items and keeps their records in InventoryRentDataHolder, one per item type. Rent
 * lets the holder follow the clock, calls on the inventory, extends or replaces the record, and
 * raises ItemRented last, so listeners find the record in place. Rents are judged by the UTC
 * seconds of ActualTime, the vote deadline by TimeHelper. An expired record stays until RentExpiry
 * removes it, so a saved record alone does not mean a running rent.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Inventory.Rent;

/// <summary>Lends items for a while, and takes the votes for them. <see cref="RentExpiry"/> takes the items back.</summary>
public sealed class InventoryItemRentManager(
    InventoryRentDataHolder saved, ActualTime clock, TimeHelper time, IItemFactory factory, IInventoryProvider inventory,
    IWindowHandler windows, AnalyticProvider analytics, IRemoteHolder records, IAdvertisementHandler ads, Runtime runtime)
{
    private const int ToastMilliseconds = 3000;

    /// <summary>With the seconds that were just granted.</summary>
    public event Action<ItemType, long>? ItemRented;

    public TimeHelper TimeHelper => time;

    /// <summary>Long ago when the record names no date.</summary>
    public DateTime VoteEndDate => TimeHelper.TryParse(Config.voteEndDate, out var end) ? end : DateTime.MinValue;

    public bool CanVote => time.NowDateTime < VoteEndDate;

    private RentConfig Config => records.Get(out RentConfig config) ? config : default;

    /// <summary>In seconds.</summary>
    public long DurationOf(ItemType type) =>
        factory.IsAssignableFrom<MeleeWeaponItem>(type) ? Config.meleeRentDuration : Config.gunRentDuration;

    public void Rent(ItemType type) => Rent(type, DurationOf(type));

    /// <summary>A rent that is still running is made longer, also when its item has been lost meanwhile.</summary>
    public void Rent(ItemType type, long duration)
    {
        // Must run before the record is written. If the clock went back 100 seconds, a rent saved
        // first would be moved back with the others afterwards and lose those 100 seconds.
        FollowClock();
        inventory.Rent(type, out var status);
        if (saved.TryGetRent(type, out var rent) && IsRentValid(rent))
        {
            // Time is added to the old end, not to now: with 200 seconds left and 600 granted, 800
            // remain. creationTime stays, so duration covers the whole span.
            saved.SetRent(rent with { expirationTime = rent.expirationTime + duration, duration = rent.duration + duration });
            analytics.GetEvent<IContinueRentDesignAe>().Publish(type);
        }
        else
        {
            var now = clock.UtcNow;
            // Also reached when an expired record is still saved; SetRent drops that one, so its
            // duration does not carry over.
            saved.SetRent(new()
            {
                itemType = type,
                creationTime = now,
                expirationTime = now + duration,
                duration = duration,
                isUtc = true,
            });
        }

        if (status == ItemAddStatus.AddedToChest)
            Toast(runtime.Texts.Get("PLACED_IN_THE_CHEST"));
        ItemRented?.Invoke(type, duration);
    }

    /// <summary>Adds time for a rewarded ad, whatever the player holds by the end of it.</summary>
    public async Task RentForAd(ItemType type)
    {
        if (await ads.WatchRewarded(AdPlacement.hud_rent_bar, RewardedState.HudRentBar, runtime.Scheduler))
            Rent(type);
    }

    public bool IsRent(ItemType type) => saved.TryGetRent(type, out var rent) && IsRentValid(rent);

    public bool IsRentValid(InventoryItemRentData rent) => rent.IsValidAt(clock.UtcNow);

    public int GetValidRentsCount() => saved.Rents.Count(IsRentValid);

    public long GetRentTimeLeft(ItemType type) => TryGetRentInfo(type, out var info) ? info.timeLeft : 0;

    public bool TryGetRentInfo(ItemType type, out InventoryItemRentInfo info)
    {
        // True for an expired record too, as long as it is saved: an end of 1000 read at 1030
        // gives true with timeLeft 0, not -30.
        var isKnown = saved.TryGetRent(type, out var rent);
        info = isKnown ? new(type, rent.expirationTime, rent.duration, Math.Max(0, rent.expirationTime - clock.UtcNow)) : default;
        return isKnown;
    }

    public bool IsVoted(ItemType type) => saved.IsVoted(type);

    public bool Vote(ItemType type)
    {
        analytics.GetEvent<IItemRentVoteDesignAe>().Publish(type);
        return saved.Vote(type);
    }

    /// <summary>Tells the player how it went.</summary>
    public bool TryVote(ItemType type)
    {
        // The check comes first so that a repeated attempt stops before Vote, which publishes its
        // analytics event even when the vote is refused.
        var isCounted = !IsVoted(type) && Vote(type);
        windows.OpenWindow(WindowType.SimplePopupText, runtime.Texts.Get(isCounted ? "YOU_HAVE_VOTED" : "ALREADY_VOTED"));
        return isCounted;
    }

    internal void FollowClock() => saved.FollowClock(clock.UtcNow);

    internal void Toast(string text) =>
        windows.OpenWindow(WindowType.PopupText, new PopupTextData(text, Duration: ToastMilliseconds));
}
