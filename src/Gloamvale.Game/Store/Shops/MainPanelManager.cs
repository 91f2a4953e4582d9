using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Store.Shops;

/// <summary>The main page shows one offer at most: the first that is not bought yet, or else the last.</summary>
public static class MainPanelManager
{
    public static List<ShopItemConfig> KeepOneOffer(List<ShopItemConfig> items)
    {
        var offers = items.FindAll(item => item.HasAttribute(ProductAttribute.Offer));
        var shown = offers.Find(offer => offer.ProductConcrete is not { IsBought: true }) ?? offers.LastOrDefault();
        return items.FindAll(item => item == shown || !offers.Contains(item));
    }
}
