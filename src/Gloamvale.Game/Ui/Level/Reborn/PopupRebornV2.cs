using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Reborn;

/// <summary>The other offer: when the time is up its ad starts by itself, and to break that off is to give up.</summary>
public sealed class PopupRebornV2(PopupRebornViewV2 view, IWindowHandler windows) : RebornOffer<PopupRebornViewV2>(view, windows)
{
    public override void Open(object? openData)
    {
        Ads.OnRewardedInterstitialRewardReceived += RewardedFinished;
        Ads.OnRewardedInterstitialRewardInterrupted += Reload;
        ConcreteView.Card.AdsButton.Shown = ConcreteView.Card.AdsWarning.Shown = Internet.HasInternet;
        base.Open(openData);
    }

    public override void OnClose()
    {
        base.OnClose();
        Ads.OnRewardedInterstitialRewardReceived -= RewardedFinished;
        Ads.OnRewardedInterstitialRewardInterrupted -= Reload;
    }

    protected override void ShowAds() => Ads.ShowRewardedInterstitial(AdPlacement.player_reborn, RewardedState.Reborn).Forget(Runtime.Log);

    protected override void OnTimeOut()
    {
        if (Internet.HasInternet)
            ShowAds();
        else
            Reload();
    }
}

/// <summary>An experiment's "windowTypeOverride" puts it in the place of <see cref="PopupRebornView"/>.</summary>
[WindowTemplate(WindowType.PopupRebornV2, WindowAttribute.Modal)]
public sealed class PopupRebornViewV2 : ViewUi<PopupRebornV2, IBtnClick>, IRebornView
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public RebornCard Card { get; private set; } = null!;

    protected override void Build(Element root) =>
        Card = new RebornCard(root, (button, type) => OnClick(button, () => this.Event1(type)));
}
