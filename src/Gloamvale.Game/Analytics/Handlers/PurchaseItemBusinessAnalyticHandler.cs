/*
 * Turns a bought product into a single Purchase event, provided that it has store data and a
 * receipt; otherwise nothing is logged.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Reports what was bought for money, with its price.</summary>
public sealed class PurchaseItemBusinessAnalyticHandler(IAnalyticsBackend backend) : IPurchaseItemBusinessAe.IAnalyticsHandler
{
    public void Handle(ProductConcrete product)
    {
        if (product.Product is not { } sold || string.IsNullOrEmpty(product.LastPurchaseReceipt))
            return;

        // Only the first payout is looked at. The product's id stands in when there is no payout
        // or the first has no name.
        var skin = product.Payouts is [{ name: { } name }, ..] ? name : product.id;
        var (category, item) = product.id switch
        {
            Const.StoreId_skin_house or Const.StoreId_skin_house_minecraft => ("SkinHouse", skin),
            Const.StoreId_skin_tier1 or Const.StoreId_skin_tier2 or Const.StoreId_skin_tier3 => ("Skin", skin),
            _ => ("ItemType", product.id),
        };
        // Whole hundredths, with any smaller fraction cut off: a price of 2.50 gives Price 250 and
        // Value 2.5.
        var cents = long.CreateSaturating(sold.Price * 100);
        backend.LogEvent(
            "Purchase", ("Value", cents / 100.0), ("CurrencyCode", sold.CurrencyCode), ("Currency", sold.CurrencyCode), ("Price", cents),
            ("ItemName", category), ("Id", item), ("CartType", "Shop"));
    }
}
