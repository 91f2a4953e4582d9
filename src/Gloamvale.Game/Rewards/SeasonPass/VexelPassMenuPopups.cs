/*
 * Puts the season pass among the menu's popups, once for an ended season and once for the daily
 * bonus. Both wait in Prepare until the pass is known, and Show hands on the bonus object's
 * answer.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Rewards.SeasonPass;

public sealed class EndedSeasonPopup(VexelPassDailyBonus bonus, VexelPassManager pass) : IMenuPopup
{
    public MenuPopupOrder Order => MenuPopupOrder.Season;

    public Task Prepare(CancellationToken token) => pass.UntilKnown(token);

    public Task<bool> Show(CancellationToken token) => bonus.TryCompletePass();
}

public sealed class GoldenApplesPopup(VexelPassDailyBonus bonus, VexelPassManager pass) : IMenuPopup
{
    public MenuPopupOrder Order => MenuPopupOrder.GoldenApples;

    public Task Prepare(CancellationToken token) => pass.UntilKnown(token);

    public Task<bool> Show(CancellationToken token) => bonus.TryGiveDailyBonus();
}
