using System.Globalization;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Store.Shops;

public record struct ShopAdsItem
{
    public string? ShopItemId; // The product's id.
    public string? lastTimeWatched; // UTC.
    public string? dayStamp; // The UTC day that the count belongs to.
    public int dayCount;
}

public struct ShopViewedAds
{
    public List<ShopAdsItem>? Items;
}

/// <summary>Notes the ads that were watched for products, and says how long the next one has to wait.</summary>
public sealed class ShopViewedAdsController(DataHolder<ShopViewedAds> saves, IConfigHolder configs, TimeProvider clock) : IPurchaseEvent
{
    public event Action? UpdateOtherButtons;

    private DateTime Now => clock.GetUtcNow().UtcDateTime;

    private List<ShopAdsItem> Entries => saves.Data.Items ?? [];

    /// <summary>Seconds. One product's ad makes all others wait too; the daily limit is each one's own, and spares rents.</summary>
    public long GetTimeLeft(ProductConcrete product)
    {
        var coolDown = Entries.Select(entry => configs.AdsConfig.adsWatchCountDownSec - SecondsSince(entry)).DefaultIfEmpty().Max();
        return Math.Max(coolDown, product.IsForAds ? GetDailyLimitTimeLeft(product.id) : 0);
    }

    public long GetDailyLimitTimeLeft(string productId)
    {
        var entry = EntryOf(productId);
        return DailyAdLimit.IsReached(configs.AdsConfig.freeApplesAdsDailyLimit, entry.dayStamp, entry.dayCount, Now)
            ? DailyAdLimit.SecondsUntilNextUtcDay(Now)
            : 0;
    }

    public void OnEvent(ProductConcrete product)
    {
        if (!product.IsForAds && !product.IsForRent)
            return;

        var before = EntryOf(product.id);
        var watched = new ShopAdsItem
        {
            ShopItemId = product.id,
            lastTimeWatched = Now.ToString("O", CultureInfo.InvariantCulture),
            dayStamp = DailyAdLimit.DayStamp(Now),
            dayCount = DailyAdLimit.CountToday(before.dayStamp, before.dayCount, Now) + 1,
        };
        saves.Data.Items = [.. Entries.Where(entry => entry.ShopItemId != product.id), watched];
        UpdateOtherButtons?.Invoke();
    }

    private ShopAdsItem EntryOf(string productId) => Entries.Find(entry => entry.ShopItemId == productId);

    // Older saves have the time in the computer's own format. One that can't be read, or lies ahead, makes nobody wait.
    private long SecondsSince(ShopAdsItem entry) =>
        DateTime.TryParse(entry.lastTimeWatched, CultureInfo.CurrentCulture, DateTimeStyles.RoundtripKind, out var time) && time <= Now
            ? (long)(Now - time).TotalSeconds
            : int.MaxValue;
}
