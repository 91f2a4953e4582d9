using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Config;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Skins.Selection;

/// <summary>Looks up how the wardrobe decorates a costume. Each delivered record replaces the one before.</summary>
public sealed class SkinCatalogViewConfigHolder : IConfigObserver<SkinCatalogViewConfig>
{
    private ShopItemConfig[] _items = [];

    public SkinCatalogViewConfigHolder(IRemoteHolder records) => records.Attach(this);

    public SkinCatalogViewConfig Config1
    {
        set => (_items, IsInit) = (value.items ?? [], IsInit || value.correctParseMarker);
    }

    public bool IsInit { get; private set; }

    public bool HasShopItem(string storeId) => GetShopItem(storeId) is not null;

    /// <summary>The first of this store id, which is the costume's.</summary>
    public ShopItemConfig? GetShopItem(string storeId) => Array.Find(_items, item => item?.storeId == storeId);
}
