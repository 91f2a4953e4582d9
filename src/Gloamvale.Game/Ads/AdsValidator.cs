/*
 * Decides for the manager which kinds of ad may be shown. Each answer is worked out when asked,
 * from the current config, launch count and session, so nothing needs refreshing here when they
 * change.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Data.Records;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Ads;

/// <summary>The record's switches and the ad-free first launches. Rewarded ads are the player's choice, and always allowed.</summary>
public sealed class AdsValidator : IAdsValidator, IConfigObserver<AdsConfig>
{
    private readonly SessionDataHolder _session;
    private readonly GlobalDataHolder _global;

    public AdsValidator(IRemoteHolder records, SessionDataHolder session, GlobalDataHolder global)
    {
        (_session, _global) = (session, global);
        records.Attach(this);
    }

    public AdsConfig Config1 { private get; set; }

    /// <summary>
    /// With adFreeSessions at 2, launches 1 and 2 are free of forced ads and the 3rd is not; 0
    /// turns this off.
    /// </summary>
    public bool IsAdFreeSession => Config1.adFreeSessions > 0 && _global.Data.gameLaunchCount <= Config1.adFreeSessions;

    /// <summary>
    /// Under IosRequirement, forced ads also wait until the session has loaded gameplay.
    /// </summary>
    private bool MayForceAds =>
        !IsAdFreeSession && (Config1.adsBehaviour != AdsBehaviour.IosRequirement || _session.Data.isGameplayLoaded);

    public bool InterstitialValidate() => Config1.showInterstitial && MayForceAds;

    public bool BannerValidate() => Config1.showBanner && MayForceAds;

    public bool AppOpenValidate() => Config1.showAppOpenAd && MayForceAds;

    public bool AppReturnValidate() => Config1.showAppReturnAd && MayForceAds;

    public bool RewardedValidate() => true;

    public bool RewardedInterstitialValidate() => true;
}
