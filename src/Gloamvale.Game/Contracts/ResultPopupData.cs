using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Contracts;

/// <param name="Rewarded">Runs after the popup has closed.</param>
/// <param name="RewardedState">Names the win, to the ad and as the source of what that doubles.</param>
/// <param name="Rewards">What the player has been paid already.</param>
public readonly record struct CommonWinPopupData(Action? Rewarded, RewardedState RewardedState, ProductPayout[] Rewards);

public readonly record struct CommonLosePopupData(Action? Opened = null, Action? Closed = null);

/// <param name="Reborn">Hears true when the player has paid, and false however else the offer ends.</param>
public readonly record struct CommonRebornPopupData(Action<bool>? Reborn);
