using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Store.Shops;

/// <summary>The shops' record, with its items bound to the catalogue's products anew after every delivery of either.</summary>
public sealed class ShopsConfigHolder : IConfigObserver<ShopsConfig>
{
    public const string MainShopName = "MainShop";
    public const int MainPageId = 1;

    private readonly ProductIndex _catalog;
    private readonly IStoreProvider _store;
    private readonly ILocaleHolder _locale;
    private readonly Log _log;
    private ShopsConfig _record;
    private List<ShopItemConfig>? _items;

    public ShopsConfigHolder(IRemoteHolder records, ProductIndex catalog, IStoreProvider store, ILocaleHolder locale, Log log)
    {
        _catalog = catalog;
        _store = store;
        _locale = locale;
        _log = log;
        catalog.Changed += () => _items = null;
        records.Attach(this);
    }

    public ShopsConfig Config1
    {
        set => (_record, _items) = (value, null);
    }

    public bool IsInit => _record.correctParseMarker && _store.IsInit;

    // Bound when first asked for, since the two records of one reload arrive one after the other.
    private List<ShopItemConfig> Items =>
        _items ??= [.. (_record.items ?? []).Where(item => item is not null && LoadProductConcrete(item))];

    private IEnumerable<ShopItemConfig> ValidItems => Items.Where(item => item.IsValid(_locale));

    /// <summary>Null for a name that the record lacks.</summary>
    public ShopConfig? GetShopConfig(string shopName) => _record.shops?.GetValueOrDefault(shopName);

    /// <summary>The page's items that may be offered here, in its order. An id without an item is dropped.</summary>
    public List<ShopItemConfig> GetAvailableItems(ShopPageData page) =>
        [.. (page.items ?? []).SelectMany(id => ValidItems.Where(item => item.id == id).Take(1))];

    public ShopItemConfig? GetShopItem(ProductAttribute attribute) => GetShopItems(attribute).FirstOrDefault();

    public ShopItemConfig? GetShopItem(string storeId) => ValidItems.FirstOrDefault(item => item.storeId == storeId);

    public bool HasShopItem(string storeId) => GetShopItem(storeId) is not null;

    public List<ShopItemConfig> GetShopItems(ProductAttribute attribute) => [.. ValidItems.Where(item => item.HasAttribute(attribute))];

    /// <summary>False for an item that names a product which the catalogue lacks.</summary>
    private bool LoadProductConcrete(ShopItemConfig item)
    {
        if (!string.IsNullOrEmpty(item.storeId))
        {
            item.id = string.IsNullOrEmpty(item.id) ? item.storeId : item.id;
            item.relatedStoreItemId = item.storeId;
            item.ProductConcrete = _catalog.Find(item.storeId);
        }

        var isKnown = string.IsNullOrEmpty(item.relatedStoreItemId) || _store.HasProduct(item.relatedStoreItemId);
        if (!isKnown)
            _log.Error($"The shop item \"{item.id}\" was passed by. No such product in store {item.relatedStoreItemId}");
        return isKnown;
    }
}
