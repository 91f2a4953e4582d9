using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Minigames;

/// <summary>Pays a win when it is decided. The popup that follows only shows it, and pays as much again for a video.</summary>
public sealed class MinigamePrizes(IPayoutProvider payouts, Random random)
{
    /// <returns>The set that was drawn.</returns>
    public ProductPayout[] Pay(RewardedState win, IReadOnlyList<ProductPayout[]> sets)
    {
        var prize = random.Pick(sets);
        payouts.GivePayout(win.ToString(), prize);
        return prize;
    }
}
