namespace Gloamvale.Game.Ads.Local;

public enum AdKind
{
    Interstitial,
    Rewarded,
    AppOpen,
    AppReturn,
    Banner,
}

/// <summary>In the order in which they come.</summary>
public enum AdEvent
{
    Loaded,
    FailedToLoad,
    Shown,
    FailedToShow,
    Impression,
    Clicked,

    /// <summary>Only a rewarded ad that was watched to its end.</summary>
    Completed,
    Closed,
}

/// <param name="Detail">The error, or for an impression the ad's name.</param>
/// <param name="Revenue">Null when it is not disclosed.</param>
public readonly record struct AdReport(AdKind Kind, AdEvent Event, string Detail = "", float? Revenue = null);
