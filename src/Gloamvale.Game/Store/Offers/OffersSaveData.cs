using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Store.Offers;

/// <summary>When offers were bought that may be had again.</summary>
public struct OffersSaveData : IHasBookkeeping
{
    public List<OfferDelaySaveData>? delayOffers; // In the order of purchase.

    // A look at the offers is enough to drop what has expired.
    public readonly object? GetProgress() => null;
}

public struct OfferDelaySaveData
{
    public string? offerId;
    public long timeOfPurchased; // Milliseconds of the corrected clock.
}
