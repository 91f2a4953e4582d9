/*
 * Spreads payouts over two lines that the caller owns, and keeps the pooled views it placed there
 * so that they can be returned. Show starts with Clear, so it can be called again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>Lays a bundle's things out in up to two lines of three.</summary>
public sealed class RewardLines(ViewPool pool, StoreSpriteHolder sprites)
{
    public const int AmountRewardInLine = 3;

    private readonly List<OfferSpecialToolRewardView> _views = [];

    public async Task Show(
        IReadOnlyList<ProductPayout> payouts, (Element Line, LineRewardViewSetting Setting) first,
        (Element Line, LineRewardViewSetting Setting) second, CancellationToken token)
    {
        Clear();
        // Set on each call, as an earlier bundle may have hidden or shown the line.
        second.Line.Shown = payouts.Count > AmountRewardInLine;
        // Anything after the sixth payout is not shown. Five payouts put indexes 0 to 2 in the
        // first line and 3 and 4 in the second.
        foreach (var (index, payout) in payouts.Take(2 * AmountRewardInLine).Index())
        {
            var (line, setting) = index < AmountRewardInLine ? first : second;
            var sprite = await sprites.GetSprite(payout);
            var view = await pool.Place<OfferSpecialToolRewardView>(nameof(OfferSpecialToolRewardView), line, token);
            view.Init(sprite, payout.count, setting);
            _views.Add(view);
        }
    }

    public void Clear()
    {
        _views.ForEach(view => view.Push());
        _views.Clear();
    }
}
