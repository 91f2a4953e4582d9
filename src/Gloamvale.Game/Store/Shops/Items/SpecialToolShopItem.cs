/*
 * Shows a bundle as two lines of rewards inside a big card. Build makes the empty rows once,
 * Populate fills them from the product's payouts, and Clear empties them before the card is
 * reused. After a purchase, which ShopItem handles, the effects for the payouts play one after
 * another.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Store.Offers.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Items;

/// <summary>A bundle that shows each of its things.</summary>
public sealed class SpecialToolShopItem() : ShopItem(isBig: true)
{
    private const float SecondsBetweenEffects = 0.7f;

    private static readonly LineRewardViewSetting Setting = new(ImageSize: 112, TextSize: 32);

    [Inject] private readonly ViewPool _pool = null!;

    private RewardLines? _rewards;
    private Element _firstLine = null!;
    private Element _secondLine = null!;

    public override async Task Populate(ShopItemConfig config)
    {
        await base.Populate(config);
        // Made at the first Populate, when the injected pool and sprites are there, and kept for
        // later uses of the same card.
        _rewards ??= new RewardLines(_pool, Sprites);

        // Not awaited, as the shop's other pictures: its first focus doesn't wait for them.
        _rewards.Show(config.ProductConcrete?.Payouts ?? [], (_firstLine, Setting), (_secondLine, Setting), Token).Forget(Log);
    }

    public override void Clear()
    {
        // Null if the card is cleared before its first Populate finished.
        _rewards?.Clear();
        base.Clear();
    }

    protected override async Task ShowAddedEffect(ProductConcrete product, CancellationToken token)
    {
        foreach (var payout in product.Payouts)
        {
            // A payout without a sprite shows no effect but still takes its pause. Cancellation
            // ends the loop at the delay.
            if (await Sprites.GetSprite(payout) is { } sprite && !token.IsCancellationRequested)
                AddContent(await Effects.ShowEffect(payout.count, sprite, Content));
            await Runtime.Scheduler.Delay(SecondsBetweenEffects, TimeKind.Real, token);
        }
    }

    protected override void Build(Element root)
    {
        // Must come first, as it creates the Content that the rows are added to.
        base.Build(root);
        var lines = Content.AddColumn(22).At(Anchor.Center);
        (_firstLine, _secondLine) = (lines.AddRow(8), lines.AddRow(8));
    }
}
