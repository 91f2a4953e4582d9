using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

public enum WindowQueueCondition
{
    None = 0,
    UpdateAvailable = 1,
    DeviceSuitability = 2,
    RateUsToShow = 3,
    SaleAdsToShow = 4,
    PrivacyPolicyToShow = 5,
    NoInternet = 6,
    NoFreeSpace = 7,
    SpecialOfferAvailable = 10,
    Always = 15,
    DailyBonus = 16,
}

/// <summary>A popup that opens by itself when its condition holds. The highest priority comes first.</summary>
public sealed record WindowQueueSettings(
    WindowType WindowType, int Priority, WindowQueueCondition Condition, bool SkipOtherWindows = false);
