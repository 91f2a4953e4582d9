using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Store.Offers;

/// <summary>The one product of which a part may be had for nothing. It remembers that, and the purchase, wherever it is made.</summary>
public sealed class SpecialOfferModel(IConfigHolder configs, GlobalDataHolder global, SessionDataHolder session) : IPurchaseEvent
{
    private SpecialOfferConfig Config => configs.CommonConfig.specialOffer;

    public string? ProductId => Config.productId;

    public int PaidMultiplier => Math.Max(1, Config.paidMultiplier);

    public bool IsFreeReceived => global.Data.specialOfferFreeReceived;

    /// <summary>Nobody is met by it before he has seen the game.</summary>
    public bool HaveToShowSpecialOffer() =>
        Config.enabled && (global.Data.gameLaunchCount > 1 || session.Data.isGameplayLoaded) && !global.Data.specialOfferPurchased;

    public void OnEvent(ProductConcrete product)
    {
        if (product.id == ProductId)
            global.Data.specialOfferPurchased = true;
    }

    /// <summary>The free part of the product: nothing the second time.</summary>
    public IReadOnlyList<ProductPayout> TakeFree(ProductConcrete product)
    {
        if (IsFreeReceived)
            return [];

        global.Data.specialOfferFreeReceived = true;
        return [.. FreePart(product)];
    }

    public IEnumerable<ProductPayout> FreePart(ProductConcrete product) =>
        product.Payouts.Select(payout => payout with { count = payout.count / PaidMultiplier });
}
