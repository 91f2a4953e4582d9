/*
 * Shows a rewarded ad for a shop product, under the free_apples placement if it pays golden
 * apples, and returns the handler's result.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Store;

/// <summary>Lets a rewarded ad pay for a product.</summary>
public sealed class AdCheckout(IAdvertisementHandler ads, Scheduler scheduler)
{
    public Task<bool> Watch(ProductConcrete product) => ads.WatchRewarded(
        product.HasPayout(PayoutId.GoldenApple) ? AdPlacement.free_apples : AdPlacement.none, RewardedState.Shop, scheduler);
}
