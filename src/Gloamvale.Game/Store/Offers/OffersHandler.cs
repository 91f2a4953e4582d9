/*
 * Turns the trigger of a place into a list of products to show. The constructor subscribes to
 * StartTriggerEvent; each trigger collects candidates by tier, draws some by weight and hands
 * their ids to OffersDataHolder, which raises ShowOfferEvent. Purchases arrive through OnEvent and
 * start the delay that OffersProvider checks later.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Store.Offers;

/// <summary>Chooses what a place shows, and notes what is bought.</summary>
public sealed class OffersHandler : IPurchaseEvent
{
    private readonly OffersDataHolder _offers;
    private readonly OffersProvider _provider;
    private readonly Random _random;
    private readonly Log _log;

    public OffersHandler(OffersDataHolder offers, OffersProvider provider, Random random, Log log)
    {
        _offers = offers;
        _provider = provider;
        _random = random;
        _log = log;
        offers.StartTriggerEvent += OnStartTrigger;
    }

    public void OnEvent(ProductConcrete product)
    {
        // What is sold once needs no delay, since IsBoughtOffer rules it out through the store's
        // own record.
        if (product.Product is { Type: not ProductType.NonConsumable } && _offers.GetOfferData(product.id) is not null)
            _offers.AddBoughtOffer(product.id);
    }

    private void OnStartTrigger(OfferPlaces place)
    {
        var config = _offers.GetOfferPlaceConfig(place);
        var candidates = Candidates(config.availableProducts ?? []);
        if (candidates.Count > 0)
            _offers.SetTriggerOfferAndShow(Draw(candidates, config.amountShow), place);
        else
            _log.Info("No offer to show!");
    }

    /// <summary>Those of the first tier, and of the next one that has any.</summary>
    private List<KeyValuePair<string, int>> Candidates(List<KeyValuePair<string, int>> available)
    {
        List<KeyValuePair<string, int>> candidates = [];
        foreach (var (tier, level) in (_offers.Config1.levels ?? []).Index())
        {
            var before = candidates.Count;
            // Follows the tier's order but takes the place's own entry, which carries the weight.
            // An id that the place does not list gives nothing.
            candidates.AddRange((level.productIds ?? [])
                .SelectMany(id => available.Where(product => product.Key == id).Take(1))
                .Where(product => _provider.IsAvailableOffer(product.Key)));
            // With A in tier 0, nothing available in tier 1 and B in tier 2, the result is A and
            // B, and tier 3 is not looked at.
            if (tier > 0 && candidates.Count > before)
                break;
        }

        return candidates;
    }

    private List<string> Draw(List<KeyValuePair<string, int>> candidates, int amount)
    {
        List<string> drawn = [];
        candidates.RemoveAll(product => product.Value <= 0);
        // A drawn entry is removed, so it can't be drawn again. An amount of 3 with two candidates
        // left gives two ids.
        while (drawn.Count < amount && candidates.Count > 0)
        {
            var index = Utilities.WeightedRandom(_random, candidates.ConvertAll(product => product.Value));
            drawn.Add(candidates[index].Key);
            candidates.RemoveAt(index);
        }

        return drawn;
    }
}
