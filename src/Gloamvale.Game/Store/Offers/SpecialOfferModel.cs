using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Store.Offers;

/// <summary>The one product of which a part may be had for nothing. It remembers that, and the purchase, wherever it is made.</summary>
public sealed class SpecialOfferModel(IConfigHolder configs, GlobalDataHolder global, SessionDataHolder session) : IPurchaseEvent
{
    private SpecialOfferConfig Config => configs.CommonConfig.specialOffer;

    public string? ProductId => Config.productId;

    /// <summary>So many times the free part is sold. Below 1 nothing is free.</summary>
    public int PaidMultiplier => Config.paidMultiplier;

    /// <summary>Not before the player has been in a level, or starts the game for the second time.</summary>
    public bool HaveToShowSpecialOffer() =>
        Config.enabled && (global.Data.gameLaunchCount > 1 || session.Data.isGameplayLoaded) && !global.Data.specialOfferPurchased;

    public void OnEvent(ProductConcrete product)
    {
        if (product.id == ProductId)
            global.Data.specialOfferPurchased = true;
    }

    /// <summary>What is still to be had for nothing.</summary>
    public IReadOnlyList<ProductPayout> FreePart(ProductConcrete product) => global.Data.specialOfferFreeReceived || PaidMultiplier < 1
        ? []
        : [.. product.Payouts.Select(payout => payout with { count = payout.count / PaidMultiplier }).Where(payout => payout.count > 0)];

    /// <summary>Only the first time there is something to take.</summary>
    public IReadOnlyList<ProductPayout> TakeFree(ProductConcrete product)
    {
        var gifts = FreePart(product);
        global.Data.specialOfferFreeReceived |= gifts.Count > 0;
        return gifts;
    }
}
