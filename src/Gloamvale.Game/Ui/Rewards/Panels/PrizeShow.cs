/*
 * Turns prizes into reward items and shows them in panels, one page after another. Equal prizes
 * are merged first, and each page waits for a free scene and then for its own panel to close. The
 * scene's token ends these waits, and with them the pages still to come.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Rewards;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Panels;

public sealed class PrizeShow(IWindowHandler windows, StoreSpriteHolder sprites, SkinsController skins, Scene scene) : IPrizeShow
{
    private const int MostAtOnce = 10;
    private const int AutoCloseMilliseconds = 8000;

    private static readonly WindowType[] GoFirst = [WindowType.AlertPopup, WindowType.OpeningSkinBoxPanel];

    public async Task Show(IEnumerable<ProductPayout> prizes)
    {
        var rewards = new List<SimpleRewardItem>();
        // Payouts with the same id and name become one item with their counts added: 50 and 25
        // show as 75.
        foreach (var same in prizes.GroupBy(prize => (prize.id, prize.name)))
        {
            var skin = same.Key is { id: PayoutId.Skin, name: { } name } ? skins.GetSkin(name) : null;
            rewards.Add(new SimpleRewardItem(await sprites.GetSprite(same.First()) ?? Icons.Gift, same.Sum(prize => prize.count), skin));
        }

        await Show(rewards);
    }

    public async Task Show(IEnumerable<SimpleRewardItem> rewards)
    {
        // 23 rewards make pages of 10, 10 and 3, and an empty list opens nothing.
        foreach (var page in rewards.Chunk(MostAtOnce))
        {
            await scene.Runtime.Scheduler.While(() => windows.IsSceneCovered() || Array.Exists(GoFirst, windows.IsAskedFor), scene.Token);
            windows.OpenWindow(WindowType.SimpleRewardPanel, new SimpleRewardPanelData(page, null, AutoCloseMilliseconds));
            // Without this wait the next page would be asked for while the current one is still to
            // be read.
            await scene.Runtime.Scheduler.While(() => windows.IsOpenOrAskedFor(WindowType.SimpleRewardPanel), scene.Token);
        }
    }
}
