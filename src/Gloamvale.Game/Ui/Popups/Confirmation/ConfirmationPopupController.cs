/*
 * Puts a question to the player and hands the answer to the caller's callback as a bool. Plain
 * answers go straight from OnEvent to Answer, while accepting for an ad answers true only once the
 * reward event arrives. What Open takes, OnClose gives back: the reward subscription, the blocker
 * on the ad button and the pause.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Popups.Confirmation;

public enum BtnType
{
    Accept = 0,
    AcceptAds = 1,
    Decline = 2,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class ConfirmationPopupController(
    ConfirmationPopupView view, IWindowHandler windows, TimeManager time, IAdvertisementHandler ads, NoInternetDisablerFactory blockers)
    : Controller<ConfirmationPopupView>(view, windows), IBtnClick
{
    private ConfirmationPopupData? _data;
    private NoInternetDisabler? _adButtonBlocker;
    private bool _awaitsReward;

    public override void Open(object? openData)
    {
        (_data, _awaitsReward) = (openData as ConfirmationPopupData?, false);
        if (_data is { } data)
            ConcreteView.Show(data);

        var isForAds = _data is { acceptForAds: true };
        ConcreteView.EnableAcceptForAdsButton(isForAds, _data is { destroys: true });
        if (isForAds)
            _adButtonBlocker = blockers.Create(ConcreteView.AcceptForAdsButton, ConcreteView.AcceptForAdsButton, scale: 2.5f);
        ads.OnRewardedVideoRewardReceived += OnRewardedFinished;
        time.PauseGame(this);
    }

    public override void OnClose()
    {
        ads.OnRewardedVideoRewardReceived -= OnRewardedFinished;
        _adButtonBlocker?.Dispose();
        _adButtonBlocker = null;
        time.ResumeGame(this);
    }

    public override void Back()
    {
        // Without data the pattern doesn't match, so the back key still answers false; only
        // closeButtonEnabled set to false stops it.
        if (_data is not { closeButtonEnabled: false })
            Answer(false);
    }

    public void OnEvent(BtnType button)
    {
        // Declining after a press on the ad button clears this, so a late reward isn't taken for a
        // yes.
        _awaitsReward = button == BtnType.AcceptAds;
        if (_awaitsReward)
            ads.ShowRewarded(_data?.adPlacement ?? default, RewardedState.Confirmation).Forget(Runtime.Log);
        else
            Answer(button == BtnType.Accept);
    }

    private void OnRewardedFinished()
    {
        // The event doesn't say which ad was rewarded, so the press here and the state passed to
        // ShowRewarded must both match.
        if (_awaitsReward && ads.RewardedState == RewardedState.Confirmation)
            Answer(true);
    }

    private void Answer(bool accepted) => CloseAfter(() => _data?.callback?.Invoke(accepted));
}
