using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Skins.City;

/// <summary>The city skins that were bought for anything but money.</summary>
public struct ProductStatus : IHasBookkeeping
{
    public string[]? boughProducts; // Spelt so in every save.

    public readonly object? GetProgress() => boughProducts is [_, ..] ? boughProducts : null;
}

/// <summary>Knows which elements and bundles are sold, and which of them the player has. Its lists fill once the store is ready.</summary>
public sealed class CitySkinProductHolder : DataHolder<ProductStatus>
{
    private static readonly BundleId[] BundleIds = [.. Enum.GetValues<BundleId>().Except([BundleId.None])];

    private readonly IStoreProvider _store;
    private readonly HouseSkinSavesHolder _houses;
    private readonly Dictionary<string, ProductConcrete> _bundleProducts = [];
    private Dictionary<string, ProductConcrete> _elementProducts = [];

    public CitySkinProductHolder(
        IStoreProvider store, HouseSkinSavesHolder houses, ILocalDataProvider files, IHoldersRegistry registry, Scheduler scheduler, Log log,
        string? folder = null) : base(files, registry, folder)
    {
        (_store, _houses) = (store, houses);
        ReadCatalogue(scheduler).Forget(log);
    }

    public bool IsBought(string productName)
    {
        if (!_bundleProducts.TryGetValue(productName, out var product) && !_elementProducts.TryGetValue(productName, out product))
            return false;

        return product.Product is null && (Data.boughProducts ?? []).Contains(product.id) || product.IsBought || _houses.HasElement(product.id);
    }

    public void OnBought(string productName) => Data.boughProducts = [.. (Data.boughProducts ?? []).Union([productName])];

    /// <summary>Whoever buys a whole bundle has all of its elements.</summary>
    public void OnBundleBought(BundleId bundle)
    {
        OnBought(IdParser.BundleProductName(bundle));
        foreach (var quarter in Enum.GetValues<QuarterId>())
        {
            foreach (var category in Enum.GetValues<CategoryId>())
            {
                if (_elementProducts.ContainsKey(IdParser.ProductName(quarter, category, bundle)))
                    OnBought(IdParser.ProductName(quarter, category, bundle));
            }
        }
    }

    public ProductConcrete GetBundleProduct(string id) => _bundleProducts[id];

    public ProductConcrete GetElementProduct(string id) => _elementProducts[id];

    public bool Contains(string productId) => _bundleProducts.ContainsKey(productId) || _elementProducts.ContainsKey(productId);

    protected override ProductStatus CreateDefault() => new() { boughProducts = [] };

    private async Task ReadCatalogue(Scheduler scheduler)
    {
        await scheduler.Until(() => _store.IsInit);
        _elementProducts = _store.GetProducts(PayoutId.CitySkinElement).ToDictionary(product => product.id);
        foreach (var id in BundleIds.Select(IdParser.BundleProductName).Where(_store.HasProduct))
            _bundleProducts[id] = _store.GetProduct(id);
    }
}
