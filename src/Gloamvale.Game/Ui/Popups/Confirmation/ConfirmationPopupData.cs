using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Ui.Popups.Confirmation;

/// <summary>A question in terms. The callback hears true when the player accepts.</summary>
/// <param name="closeButtonEnabled">Without the close button, the back key doesn't close it either.</param>
/// <param name="acceptForAds">Accepting means watching a rewarded ad.</param>
/// <param name="destroys">Accepting loses something for good, so that answer is red.</param>
public readonly record struct ConfirmationPopupData(
    string headerKey,
    string confirmationKey,
    string acceptKey,
    string declineKey,
    Action<bool>? callback = null,
    bool closeButtonEnabled = false,
    bool acceptForAds = false,
    AdPlacement adPlacement = default,
    bool destroys = false);
