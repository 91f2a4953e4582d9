using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Contracts;

/// <param name="Rewarded">Runs after the popup has closed.</param>
/// <param name="RewardedState">Names the win, to the ad and as the source of what that doubles.</param>
/// <param name="Rewards">What the player has been paid already.</param>
/// <param name="Again">Adds a button that runs this in place of <paramref name="Rewarded"/>.</param>
public readonly record struct CommonWinPopupData(
    Action? Rewarded, RewardedState RewardedState, ProductPayout[] Rewards, Action? Again = null);

/// <param name="Retry">Adds a button for another try, which runs this in place of <paramref name="Closed"/>.</param>
public readonly record struct CommonLosePopupData(Action? Opened = null, Action? Closed = null, Action? Retry = null);

/// <param name="Reborn">Hears true when the player has paid, and false however else the offer ends.</param>
public readonly record struct CommonRebornPopupData(Action<bool>? Reborn);
