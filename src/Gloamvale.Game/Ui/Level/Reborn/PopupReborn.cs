using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Level.Reborn;

/// <summary>The offer that the game uses. It starts no ad by itself: when the time is up, the player has given up.</summary>
public sealed class PopupReborn(PopupRebornView view, IWindowHandler windows, NoInternetDisablerFactory blockers)
    : RebornOffer<PopupRebornView>(view, windows)
{
    private NoInternetDisabler? _adButtonBlocker;

    public override void Open(object? openData)
    {
        Ads.OnRewardedVideoRewardReceived += RewardedFinished;
        _adButtonBlocker = blockers.Create(ConcreteView.Card.AdsButton, ConcreteView.Card.AdsButton, scale: 2.5f);
        base.Open(openData);
    }

    public override void OnClose()
    {
        base.OnClose();
        Ads.OnRewardedVideoRewardReceived -= RewardedFinished;
        _adButtonBlocker?.Dispose();
        _adButtonBlocker = null;
    }

    protected override void ShowAds() => Ads.ShowRewarded(AdPlacement.player_reborn, RewardedState.Reborn).Forget(Runtime.Log);
}

[WindowTemplate(WindowType.PopupReborn, WindowAttribute.Modal)]
public sealed class PopupRebornView : ViewUi<PopupReborn, IBtnClick>, IRebornView
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public RebornCard Card { get; private set; } = null!;

    protected override void Build(Element root) =>
        Card = new RebornCard(root, (button, type) => OnClick(button, () => this.Event1(type)));
}
