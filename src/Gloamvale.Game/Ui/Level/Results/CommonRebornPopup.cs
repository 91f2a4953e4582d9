/*
 * Offers more time for apples or an ad and tells the opener through one callback whether the
 * player took it. The popup starts with an Answer that says no. Giving up and the end of the
 * countdown just close it and leave that Answer standing, while Reborn first replaces it with one
 * that says yes and, for apples, pays. A finished ad reaches Reborn through the ads' reward event,
 * so OnClose has to unsubscribe from it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Reborn;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Results;

namespace Gloamvale.Game.Ui.Level.Results;

public interface IRebornBtnClick : IEvent<IRebornBtnClick, BtnType>;

/// <summary>A second chance for apples or an ad, where no catch is involved: what it means is the opener's business.</summary>
public sealed class CommonRebornPopup(
    CommonRebornPopupView view, IWindowHandler windows, IAdvertisementHandler ads, IApplesHolder apples, NoInternetDisablerFactory blockers,
    DifficultyDataHolder difficulty) : ResultPopup<CommonRebornPopupView>(view, windows), IRebornBtnClick
{
    /// <summary>
    /// Null if the popup was opened without its data; both answers then skip the call.
    /// </summary>
    private Action<bool>? _reborn;
    private NoInternetDisabler? _adButtonBlocker;

    private int Price => difficulty.GetCurrentDifficultySettings.rebornSettings.rebornPrice;

    public override void Open(object? openData)
    {
        base.Open(openData);
        _reborn = (openData as CommonRebornPopupData?)?.Reborn;
        // This is the answer for each way of closing that doesn't go through Reborn.
        Answer = () => _reborn?.Invoke(false);
        ads.OnRewardedVideoRewardReceived += RewardedFinished;
        _adButtonBlocker = blockers.Create(ConcreteView.Card.AdsButton, ConcreteView.Card.AdsButton, scale: 2.5f);
        ConcreteView.Card.ShowPrice(Price);
        ConcreteView.Routines.Start(CountDown(difficulty.GetCurrentDifficultySettings.rebornSettings.rebornTime));
    }

    public override void OnClose()
    {
        ads.OnRewardedVideoRewardReceived -= RewardedFinished;
        _adButtonBlocker?.Dispose();
        base.OnClose();
    }

    public void OnEvent(BtnType button)
    {
        Report(button switch { BtnType.Apples => ButtonId.Apples, BtnType.ForAds => ButtonId.ADS, _ => ButtonId.Close });
        if (button == BtnType.Close)
            Close();
        else if (button == BtnType.ForAds)
            ads.ShowRewarded(AdPlacement.player_reborn, RewardedState.Reborn).Forget(Runtime.Log);
        else if (apples.GetGoldenApplesCount() < Price)
            WindowHandler.OpenWindow(WindowType.PopupNotEnoughApples);
        else
            Reborn(() => apples.ReduceGoldenApples(Price, ResourceItemType.Play, ItemId.StopNeighbour));
    }

    private void RewardedFinished()
    {
        // Rewards for other purposes raise the same event and are passed over. An ad is the whole
        // payment, so Reborn gets no pay action.
        if (ads.RewardedState == RewardedState.Reborn)
            Reborn();
    }

    private void Reborn(Action? pay = null)
    {
        // The new Answer must be in place before Close, or the opener would be told no.
        Answer = () =>
        {
            _reborn?.Invoke(true);
            pay?.Invoke();
        };
        Close();
    }

    private IEnumerator<Wait> CountDown(float seconds)
    {
        var left = seconds;
        // The body runs before the first check, so even a time of zero shows the card for a frame.
        do
        {
            ConcreteView.Card.ShowTime(left, seconds);
            yield return Wait.NextFrame;

            // The time stands still during an ad, and while the player gets the apples that he lacks.
            if (!ads.IsShowRewarded && !WindowHandler.IsOpen(WindowType.PopupNotEnoughApples))
                left -= Runtime.Clock.UnscaledDelta;
        }
        while (left > 0);
        Close();
    }
}

[WindowTemplate(WindowType.CommonRebornPopup, WindowAttribute.Modal)]
public sealed class CommonRebornPopupView : ViewUi<CommonRebornPopup, IRebornBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public RebornCard Card { get; private set; } = null!;

    protected override void Build(Element root) =>
        Card = new RebornCard(root, (button, type) => OnClick(button, () => this.Event1(type)), "MORE_TIME");
}
