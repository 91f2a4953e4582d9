/*
 * Answers, for three kinds of payout, whether buying one still makes sense, by asking the service
 * that keeps track of it. Each class names its kind in PayoutId, so that a caller can match it to
 * a payout.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Store;

/// <summary>Says whether payouts of one kind may still be bought.</summary>
public interface IPayoutInfo
{
    PayoutId PayoutId { get; }

    bool IsBuyAllowed(ProductPayout payout);
}

public sealed class PayoutInfoSkin(SkinsController skins) : IPayoutInfo
{
    public PayoutId PayoutId => PayoutId.Skin;

    /// <summary>
    /// Allowed just as long as the skin is locked.
    /// </summary>
    public bool IsBuyAllowed(ProductPayout payout) => skins.IsSkinLocked(payout.name);
}

public sealed class PayoutInfoHouseSkin(HouseSkinSavesHolder houses) : IPayoutInfo
{
    public PayoutId PayoutId => PayoutId.HouseSkin;

    public bool IsBuyAllowed(ProductPayout payout) => !houses.IsSkinBought(payout.name);
}

public sealed class PayoutInfoDisableAds(AdvertisementActivator ads) : IPayoutInfo
{
    public PayoutId PayoutId => PayoutId.DisableAds;

    /// <summary>
    /// Ads are either off or on as a whole, so the payout itself does not matter.
    /// </summary>
    public bool IsBuyAllowed(ProductPayout payout) => !ads.IsAdsDisabled();
}
