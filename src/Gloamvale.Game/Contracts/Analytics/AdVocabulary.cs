/*
 * Supplies the action, type and error values that IAdsAe, IDurationAdsAe and IErrorAdsAe carry.
 * Because the names are reported, renaming a value changes what is sent, even though its number
 * stays the same.
 */
namespace Gloamvale.Game.Contracts.Analytics;

// The names of these values are reported as spelled here.
public enum AnalyticsAdAction
{
    Undefined = 0,
    Clicked = 1,
    Show = 2,
    FailedShow = 3,
    RewardReceived = 4,
    Request = 5,
    Loaded = 6,
}

public enum AnalyticsAdType
{
    Undefined = 0,
    Video = 1,
    RewardedVideo = 2,
    Playable = 3,
    Interstitial = 4,
    OfferWall = 5,
    Banner = 6,
    AppOpen = 7,
    RewardedInterstitial = 8,
    AppReturn = 10,
}

public enum AnalyticsAdError
{
    Undefined = 0,
    Unknown = 1,
    Offline = 2,
    NoFill = 3,
    InternalError = 4,
    InvalidRequest = 5,
    UnableToPrecache = 6,
}
