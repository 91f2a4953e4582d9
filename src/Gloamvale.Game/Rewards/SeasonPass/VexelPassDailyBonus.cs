using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Alert;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Hands out the golden pass's apples of the day, and what seasons that are over still owe.</summary>
public sealed class VexelPassDailyBonus(
    VexelPassManager pass, IWindowHandler windows, Scene scene, IPrizeShow? show = null) : IInitializable, IDisposable
{
    public void Initialize() => pass.DayChanged += OnDayChanged;

    public void Dispose() => pass.DayChanged -= OnDayChanged;

    /// <summary>Pays them and tells of it. False when today's have been had.</summary>
    public async Task<bool> TryGiveDailyBonus()
    {
        if (!pass.CanGiveDailyGoldenAppleBonus())
            return false;

        pass.GiveDailyGoldenAppleBonus();
        var text = scene.Runtime.Texts.Format("EVENT_POP_UP_CURRENCY_TXT", VexelPassManager.DailyGoldenAppleBonus);
        await Tell("EVENT_POP_UP_CURRENCY_TITLE", text, "BUTTON_OK");
        return true;
    }

    /// <summary>Pays the prizes of each season that has ended, tells of it and shows them.</summary>
    public async Task TryCompletePass()
    {
        await scene.Runtime.Scheduler.Until(() => pass.IsInitizlized, scene.Token);
        while (pass.TryGetEndedPass(out var ended))
        {
            var telling = Tell("PASS_EVENT_OVER_TITLE", ended.eventOverTextKey!, "PASS_EVENT_OVER_BUTTON");
            pass.GiveEndedPassRewards();
            var showing = show?.Show([.. ended.freeRewards ?? [], .. ended.goldenRewards ?? []]) ?? Task.CompletedTask;
            await telling;
            await showing;
            await pass.ShowPassOverInterstitial();
        }
    }

    private void OnDayChanged() => TryGiveDailyBonus().Forget(scene.Runtime.Log);

    private async Task Tell(string title, string text, string button)
    {
        var isAccepted = false;
        windows.OpenWindow(WindowType.AlertPopup, new AlertPopupData(title, text, button, () => isAccepted = true));
        await scene.Runtime.Scheduler.While(() => !isAccepted && windows.IsOpenOrAskedFor(WindowType.AlertPopup), scene.Token);
    }
}
