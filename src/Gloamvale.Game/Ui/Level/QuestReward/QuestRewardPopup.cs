using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.QuestReward;

public interface ICloseClick : IEvent<ICloseClick>;

/// <summary>Shows the apples, the items and the last skin that a quest pays. It grants nothing itself.</summary>
public sealed class QuestRewardPopup(
    QuestRewardPopupView view, IWindowHandler windows, ViewPool pool, SkinsController skins, SpritesHolder sprites)
    : Controller<QuestRewardPopupView>(view, windows), ICloseClick
{
    private Action? _callback;

    public override void Open(object? openData)
    {
        (var payouts, _callback) = (QuestRewardPopupData)openData!;
        ConcreteView.ClearRewards();
        ConcreteView.SetApples(payouts.Where(payout => payout.id == PayoutId.GoldenApple).Sum(payout => payout.count));
        Fill(payouts, Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        (var callback, _callback) = (_callback, null);
        callback?.Invoke();
    }

    public void OnEvent() => Close();

    private async Task Fill(ProductPayout[] payouts, CancellationToken token)
    {
        foreach (var payout in payouts.Where(payout => payout.id == PayoutId.BackPackItem))
        {
            if (!Enum.TryParse<ItemType>(payout.name, out var item) || !Enum.IsDefined(item))
                continue;

            var icon = await sprites.GetSpriteByItemType(item);
            token.ThrowIfCancellationRequested();
            ConcreteView.AddItem(new PictureArtwork(icon), payout.count);
        }

        var known = payouts.Where(payout => payout.id == PayoutId.Skin).Select(payout => skins.GetSkin(payout.name));
        if (known.LastOrDefault(skin => skin is not null) is { } skin)
            await ShowHologram(skin, token);
    }

    private async Task ShowHologram(Skins.Skin skin, CancellationToken opening)
    {
        var stage = await pool.PopPreview(SkinStage.RewardPlace, ConcreteView.SkinPicture, opening);
        await stage.ShowHologram(skin, OpeningSkinBoxPoolable.HologramColor);
        stage.RotateLoop();
        ConcreteView.ShowSkin();
    }
}
