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

/// <summary>Knows which elements and bundles are sold, and which of them the player has.</summary>
public sealed class CitySkinProductHolder : DataHolder<ProductStatus>
{
    private readonly IStoreProvider _store;
    private readonly HouseSkinSavesHolder _houses;

    public CitySkinProductHolder(IStoreProvider store, HouseSkinSavesHolder houses, ILocalDataProvider files, IHoldersRegistry registry)
        : base(files, registry)
    {
        (_store, _houses) = (store, houses);
        houses.UnlockCompleted(Data.boughProducts ?? []);
    }

    public bool IsBought(string productName) => _store.HasProduct(productName) && IsBought(_store.GetProduct(productName));

    public void OnBought(string productName)
    {
        Data.boughProducts = [.. (Data.boughProducts ?? []).Union([productName])];
        _houses.UnlockCompleted(Data.boughProducts);
    }

    /// <summary>A whole bundle includes all of its elements.</summary>
    public void OnBundleBought(BundleId bundle)
    {
        OnBought(IdParser.BundleProductName(bundle));
        foreach (var quarter in Enum.GetValues<QuarterId>())
        {
            foreach (var category in Enum.GetValues<CategoryId>())
            {
                if (_store.HasProduct(IdParser.ProductName(quarter, category, bundle)))
                    OnBought(IdParser.ProductName(quarter, category, bundle));
            }
        }
    }

    /// <summary>Null for what isn't sold in this country.</summary>
    public ProductConcrete? Find(string productName) => _store.GetProducts(product => product.id == productName).FirstOrDefault();

    protected override ProductStatus CreateDefault() => new() { boughProducts = [] };

    private bool IsBought(ProductConcrete product) =>
        (product.Product is null && (Data.boughProducts ?? []).Contains(product.id)) || product.IsBought || _houses.HasElement(product.id);
}
