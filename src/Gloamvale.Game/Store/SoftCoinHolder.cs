using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Store;

public interface ISoftCoinHolder
{
    int CoinCount(SaleType saleType);
}

/// <summary>Takes the price of what is bought for apples or gems.</summary>
public sealed class SoftCoinHolder(IApplesHolder apples, GemsHolder gems) : ISoftCoinHolder
{
    public int CoinCount(SaleType saleType) => saleType switch
    {
        SaleType.Apples => apples.GetGoldenApplesCount(),
        SaleType.Gems => gems.GemsCount,
        _ => throw new ArgumentException($"The currency type {saleType} is not supported."),
    };

    public void TakePrice(ProductConcrete product)
    {
        if (product is { saleType: SaleType.Apples, price: > 0 })
            apples.ReduceGoldenApples(product.price, product);
        else if (product.saleType == SaleType.Gems)
            gems.ReduceGems(product.price, product);
    }
}
