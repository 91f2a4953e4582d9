/*
 * Answers questions about shop configs for the shop's other classes: what an item is marked with,
 * whether it may be offered or bought, and which page lists it. The methods keep no state, and
 * they read missing lists as empty ones.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Store.Shops;

public static class ShopItemConfigExtension
{
    public static bool HasAttribute(this ShopItemConfig item, ProductAttribute attribute) => item.attributes?.Contains(attribute) ?? false;

    public static bool IsBigIcon(this ShopItemConfig item) => item.HasAttribute(ProductAttribute.BigIcon);

    public static string? GetFirstSkinId(this ShopItemConfig item) => item.ProductConcrete?.PayoutNames(PayoutId.Skin).FirstOrDefault();

    /// <summary>
    /// An item without a store id passes. One with an id needs a product that is valid for the
    /// locale, so a missing product fails.
    /// </summary>
    public static bool IsValid(this ShopItemConfig item, ILocaleHolder locale) =>
        string.IsNullOrEmpty(item.storeId) || item.ProductConcrete?.IsValid(locale) == true;

    /// <summary>The term of what is to be said about the prices of these goods, if anything.</summary>
    public static string? PriceNoteOf(this IStoreProvider store, IEnumerable<ShopItemConfig> items) =>
        items.Any(item => item.ProductConcrete is { IsForRealMoney: true }) ? store.PriceNote : null;

    /// <summary>
    /// The related product decides only if the store has it; otherwise buying is allowed.
    /// </summary>
    public static bool IsBuyAllowed(this ShopItemConfig item, IStoreProvider store) =>
        !store.HasProduct(item.relatedStoreItemId) || store.IsBuyAllowed(store.GetProduct(item.relatedStoreItemId!));
}

public static class ShopConfigExtensions
{
    /// <summary>
    /// The sort is stable, so pages with the same order number keep their order in the config.
    /// </summary>
    public static IEnumerable<ShopPageData> PagesInOrder(this ShopConfig shop) => (shop.pages ?? []).OrderBy(page => page.order);

    /// <summary>The first page that lists the item, if any does.</summary>
    public static ShopPageData? FindPage(this ShopConfig shop, ShopItemConfig item) =>
        shop.PagesInOrder().Where(page => page.items?.Contains(item.id) == true).Cast<ShopPageData?>().FirstOrDefault();
}
