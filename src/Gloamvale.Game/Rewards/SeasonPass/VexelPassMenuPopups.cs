using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.SeasonPass;

public sealed class EndedSeasonPopup(VexelPassDailyBonus bonus) : IMenuPopup
{
    public MenuPopupOrder Order => MenuPopupOrder.Season;

    public Task<bool> Show(CancellationToken token) => bonus.TryCompletePass();
}

public sealed class GoldenApplesPopup(VexelPassDailyBonus bonus, VexelPassManager pass, Scene scene) : IMenuPopup
{
    public MenuPopupOrder Order => MenuPopupOrder.GoldenApples;

    public async Task<bool> Show(CancellationToken token)
    {
        // The season starts in the frame after it is known.
        await scene.Runtime.Scheduler.Until(() => pass.IsInitizlized, token);
        await scene.Runtime.Scheduler.NextFrame(token);
        return await bonus.TryGiveDailyBonus();
    }
}
