using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Data;

namespace Gloamvale.Game.Minigames;

/// <summary>Pays a win when it is decided. The popup that follows only shows it, and pays as much again for a video.</summary>
public sealed class MinigamePrizes(IPayoutProvider payouts, Settlement settlement, Random random)
{
    /// <param name="mark">What else notes the win.</param>
    /// <returns>The set that was drawn.</returns>
    public ProductPayout[] Pay(RewardedState win, IReadOnlyList<ProductPayout[]> sets, Action? mark = null)
    {
        var prize = random.Pick(sets);
        settlement.Settle(() => mark?.Invoke(), () => payouts.GivePayout(win.ToString(), prize));
        return prize;
    }
}
