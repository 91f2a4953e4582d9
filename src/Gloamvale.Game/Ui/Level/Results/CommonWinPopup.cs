/*
 * Shows the rewards of a win as a row of tiles and lets the player claim them or watch a video for
 * more. Open keeps the opener's Rewarded callback as the Answer and starts Fill, which adds the
 * tiles one after another while the popup is already usable. The X2 button only starts the video;
 * its reward event leads to RewardedFinished, which pays the listed rewards and closes. OnClose
 * gives the tiles back and undoes the subscription.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Results;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Results;

public interface IWinBtnClick : IEvent<IWinBtnClick, ButtonId>;

/// <summary>Shows what a win has brought. A video doubles it.</summary>
public sealed class CommonWinPopup(
    CommonWinPopupView view, IWindowHandler windows, IAdvertisementHandler ads, NoInternetDisablerFactory blockers,
    StoreSpriteHolder sprites, IPayoutProvider payouts, ViewPool pool)
    : ResultPopup<CommonWinPopupView>(view, windows), IWinBtnClick
{
    /// <summary>
    /// Holds the tiles that Fill has placed, so that OnClose can hand them back. It is emptied
    /// there, so no tile is pushed twice.
    /// </summary>
    private readonly List<CommonRewardItem> _rewardItemsViews = [];
    private CommonWinPopupData _openData;
    private NoInternetDisabler? _adButtonBlocker;

    public override void Open(object? openData)
    {
        base.Open(openData);
        // The rewards are what this popup is about, so data of another type fails here instead of
        // turning into a default.
        _openData = (CommonWinPopupData)openData!;
        Answer = _openData.Rewarded;
        ads.OnRewardedVideoRewardReceived += RewardedFinished;
        // The same button is passed for both arguments, and the blocker is disposed of in OnClose.
        _adButtonBlocker = blockers.Create(ConcreteView.X2Button, ConcreteView.X2Button, scale: 2.5f);
        Fill(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        ads.OnRewardedVideoRewardReceived -= RewardedFinished;
        _adButtonBlocker?.Dispose();
        // A tile for which OrNull yields null is skipped, and the others are still returned.
        _rewardItemsViews.ForEach(tile => tile.OrNull()?.Push());
        _rewardItemsViews.Clear();
        base.OnClose();
    }

    public void OnEvent(ButtonId button)
    {
        Report(button);
        if (button == ButtonId.X2)
            ads.ShowRewarded(AdPlacement.win_popup, _openData.RewardedState).Forget(Runtime.Log);
        else
            Close();
    }

    private void RewardedFinished()
    {
        // The opener chooses the state, and ShowRewarded was given the same one, so a video
        // watched for another purpose pays nothing here.
        if (ads.RewardedState != _openData.RewardedState)
            return;

        // The list is paid out once here, under the name of the state. The Answer stays the same
        // as after a plain claim, so the opener's callback doesn't tell the two apart.
        payouts.GivePayout(_openData.RewardedState.ToString(), _openData.Rewards);
        Close();
    }

    private async Task Fill(CancellationToken token)
    {
        // Each tile is awaited before the next is begun, so the row keeps the order of the rewards
        // however long a sprite takes.
        foreach (var payout in _openData.Rewards)
        {
            var sprite = await sprites.GetSprite(payout);
            var tile = await pool.Place<CommonRewardItem>(nameof(CommonRewardItem), ConcreteView.RewardsContent, token);
            tile.SetData(sprite, payout.count);
            _rewardItemsViews.Add(tile);
        }
    }
}

[WindowTemplate(WindowType.CommonWinPopup, WindowAttribute.Modal)]
public sealed class CommonWinPopupView : ViewUi<CommonWinPopup, IWinBtnClick>
{
    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public Button X2Button { get; private set; } = null!;

    public Element RewardsContent { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("MINIGAME_WON");
        dialog.CloseButton.Shown = false;
        dialog.Body.AddText("MINIGAME_WIN_TEXT");
        // The row is still empty when the popup opens; the minimum height of 110 keeps its place
        // until the tiles arrive.
        RewardsContent = dialog.Body.AddRow(56).With(row => row.MinSize = new Vector2(0, 110));
        X2Button = dialog.Buttons.AddButton("X2", "MINIGAME_DOUBLE", ButtonKind.Positive, Icons.Video);
        OnClick(X2Button, () => this.Event1(ButtonId.X2));
        OnClick(dialog.Buttons.AddButton("Claim", "MINIGAME_CLAIM"), () => this.Event1(ButtonId.Claim));
    }
}
