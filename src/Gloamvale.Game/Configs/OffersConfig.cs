using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Configs;

/// <summary>Which offers may appear at which moment.</summary>
public struct OffersConfig
{
    public bool correctParseMarker;
    public Dictionary<OfferPlaces, OfferPlaceConfig>? places;
    public List<Level>? levels; // In order of preference.
    public List<OfferConfig>? offers;
    public List<DesktopPlatform>? disableOnPlatforms;
    public int hoursDelay; // Until a bought consumable is offered again.

    public struct Level
    {
        public List<string>? productIds;
    }
}

public struct OfferPlaceConfig
{
    public bool enable;
    public List<KeyValuePair<string, int>>? availableProducts; // Each with its weight.
    public int frequencyShow; // Every so many times, or never for 0.
    public int amountShow;
    public bool setPause;
}

public struct OfferConfig
{
    public string? productId;
    public string? relatedShopItemId; // Owning it counts as owning the offer.
    public List<string>? dependableProducts; // Offered only while one of these is owned.
    public List<string>? blockableProducts; // Not offered while one of these is owned.
    public string? popupPrefabName;
    public WindowType customWindowType;
}

public enum DesktopPlatform
{
    Windows = 0,
    MacOS = 1,
    Linux = 2,
}
