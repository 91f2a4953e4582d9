using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Wheel;

/// <summary>Has the wheel's wins paid, and shows them. What a spin of the last run still owes is paid as the menu starts.</summary>
public sealed class WheelPrizes(
    WheelOfFortuneModel model, IWindowHandler windows, PrizeShow show, StoreSpriteHolder sprites, IInventoryProvider inventory,
    ProcessController start, Scene scene) : IInitializable
{
    public void Initialize() => PayWhatIsOwed().Forget(scene.Runtime.Log);

    /// <summary>Does nothing when the win has been paid in the meantime.</summary>
    public async Task PayNext()
    {
        var sprite = await SpriteOf(model.FortuneSectors[model.WinSectors[0]].BundleData);
        if (model.GiveReward() is { } won)
            windows.OpenWindow(WindowType.RewardPanel,
                new RewardPanelOpenData(sprite, won.Count, Item: won.Reward, Term: won.IsSpins ? "WHEEL_EXTRA_TURN" : null));
    }

    /// <summary>Pays at once, whatever becomes of the show.</summary>
    public void PayPending()
    {
        if (model.PayPending() is [_, ..] won)
            Show(won).Forget(scene.Runtime.Log);
    }

    private async Task PayWhatIsOwed()
    {
        await scene.Runtime.Scheduler.Until(() => start.IsProcessed && inventory.IsInit, scene.Token);
        PayPending();
    }

    private async Task Show(List<BundleData> won)
    {
        var rewards = new List<SimpleRewardItem>();
        foreach (var bundle in won)
            rewards.Add(new SimpleRewardItem(await SpriteOf(bundle), bundle.Count));
        await show.Show(rewards);
    }

    private async Task<Artwork> SpriteOf(BundleData bundle) =>
        bundle.IsApples ? Icons.Apple
        : bundle.IsSpins ? WheelArt.Valve
        : await sprites.GetSprite(WheelPlate.PictureOf(bundle.Reward)) ?? Icons.Gift;
}
