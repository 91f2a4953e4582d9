using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Store.Offers;

/// <summary>
/// The offers' record and their purchases. A place triggers here, the choice follows, and the scene's shower hears what was chosen.
/// </summary>
public sealed class OffersDataHolder : DataHolder<OffersSaveData>, IConfigObserver<OffersConfig>
{
    private readonly TimeHelper _time;
    private readonly Log _log;

    public OffersDataHolder(IRemoteHolder records, TimeHelper time, Log log, ILocalDataProvider files, IHoldersRegistry registry)
        : base(files, registry)
    {
        (_time, _log) = (time, log);
        records.Attach(this);
    }

    public event Action<OfferPlaces>? StartTriggerEvent;

    /// <summary>The ids of the products to show, one after the other.</summary>
    public event Action<IReadOnlyList<string>, OfferPlaces>? ShowOfferEvent;

    public OffersConfig Config1 { get; set; }

    public bool IsEnableOffers => Config1.correctParseMarker && Config1.disableOnPlatforms?.Contains(Platform) != true;

    /// <summary>While it is off, no place shows anything.</summary>
    public bool IsTriggersEnabled { get; set; } = true;

    private static DesktopPlatform Platform =>
        OperatingSystem.IsWindows() ? DesktopPlatform.Windows : OperatingSystem.IsMacOS() ? DesktopPlatform.MacOS : DesktopPlatform.Linux;

    public bool CanTrigger() => IsEnableOffers && IsTriggersEnabled;

    public OfferPlaceConfig GetOfferPlaceConfig(OfferPlaces place)
    {
        if (Config1.places?.TryGetValue(place, out var config) == true)
            return config;

        _log.Error($"Not found place: {place}");
        return default;
    }

    /// <summary>Null for a product that is no offer.</summary>
    public OfferConfig? GetOfferData(string productId)
    {
        var index = Config1.offers?.FindIndex(offer => offer.productId == productId) ?? -1;
        return index < 0 ? null : Config1.offers![index];
    }

    public void AddBoughtOffer(string offerId) =>
        (Data.delayOffers ??= []).Add(new OfferDelaySaveData { offerId = offerId, timeOfPurchased = _time.NowMilliseconds });

    /// <summary>Whether the offer has not been bought lately.</summary>
    public bool CheckDelayOffer(string offerId)
    {
        var bought = Data.delayOffers ?? [];
        var index = bought.FindIndex(offer => offer.offerId == offerId);
        if (index < 0)
            return true;

        // A clock that was set back must not make the wait longer than it is.
        var now = _time.NowMilliseconds;
        if (bought[index].timeOfPurchased > now)
            bought[index] = bought[index] with { timeOfPurchased = now };
        if (now - bought[index].timeOfPurchased < TimeHelper.HoursToMilli(Config1.hoursDelay))
            return false;

        bought.RemoveAll(offer => offer.offerId == offerId);
        return true;
    }

    /// <summary>What is shown for it, if anything, has been asked for when this returns.</summary>
    public void TriggerOffer(OfferPlaces place)
    {
        if (GetOfferPlaceConfig(place).enable)
            StartTriggerEvent?.Invoke(place);
    }

    public void SetTriggerOfferAndShow(IReadOnlyList<string> productIds, OfferPlaces place) => ShowOfferEvent?.Invoke(productIds, place);
}
