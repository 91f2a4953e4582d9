/*
 * Decides whether an offer may be shown, by its record, the store, the purchase delay and the
 * special offer's own rule. OffersHandler asks IsAvailableOffer about each candidate before it
 * draws.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Store.Offers;

/// <summary>Says which offers the player may have, and which he has.</summary>
public sealed class OffersProvider(OffersDataHolder offers, IStoreProvider store, SpecialOfferModel special, Log log)
{
    public bool IsAvailableOffer(string productId)
    {
        if (offers.GetOfferData(productId) is not { } offer || !store.HasProduct(productId))
        {
            log.Error($"The offer \"{productId}\" was passed by: its record or its product is missing.");
            return false;
        }

        // CheckDelayOffer also forgets a delay that has run out, so asking can change the saved
        // data. One owned blockable product rules the offer out. One owned dependable product is
        // enough to allow it, and a missing or empty list demands nothing.
        return offers.CheckDelayOffer(productId)
            && !IsBoughtOffer(productId)
            && store.GetProducts(product => product.id == productId).Any()
            && !IsBoughtAny(offer.blockableProducts ?? [])
            && (offer.dependableProducts is not [_, ..] needed || IsBoughtAny(needed))
            && (productId != special.ProductId || special.HaveToShowSpecialOffer());
    }

    /// <summary>True only for what is sold once.</summary>
    public bool IsBoughtOffer(string productId) =>
        store.IsProductBoughtSafe(productId)
        || (offers.GetOfferData(productId)?.relatedShopItemId is [_, ..] related && store.IsProductBoughtSafe(related));

    public bool IsBoughtAny(IEnumerable<string> productIds) => productIds.Any(IsBoughtOffer);
}
