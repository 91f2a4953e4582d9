/*
 * Keeps the calendar sign in the menu up to date and opens the daily bonus popup when it is
 * clicked. Open starts a countdown that asks the provider for the remaining seconds once a frame
 * and touches the view only when the number has changed. The loop has no exit of its own and runs
 * until its token is cancelled.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.DailyBonus;

/// <summary>The menu's way to the calendar. It counts down to the next gift.</summary>
public sealed class MainMenuDailyBonusBar(
    MainMenuDailyBonusBarView view, IWindowHandler windows, DailyBonusProvider dailyBonus, NoInternetDisablerFactory disablers,
    IAudioSystem audio)
    : MenuBar<MainMenuDailyBonusBarView>(view, windows), MainMenuDailyBonusBarView.IBtnClick
{
    private NoInternetDisablerUI? _blocker;

    public override void Open(object? openData)
    {
        // Kept in a field because OnClose has to dispose of it.
        _blocker = disablers.Create(ConcreteView.Sign.Button, ConcreteView.Sign.Button, scale: 1.5f);
        CountDown(Token).Forget(Runtime.Log);
    }

    public override void OnClose() => _blocker?.Dispose();

    public void OnEvent()
    {
        audio.PlaySound("event:/DailyBonus/DailyBonusOpen");
        WindowHandler.OpenWindow(WindowType.DailyBonusPopup);
    }

    private async Task CountDown(CancellationToken token)
    {
        // The seconds are not read until the provider reports that it is initialised.
        await Runtime.Scheduler.Until(() => dailyBonus.IsInit, token);
        // Differs from zero and from any positive count, so the first value is written even when a
        // gift is ready.
        var shown = -1;
        while (true)
        {
            var left = dailyBonus.SecondsToNextDay;
            if (left != shown)
            {
                ConcreteView.UpdateLeftTime(shown = left);
                SetReady(ConcreteView.Sign, left == 0);
            }
            await Runtime.Scheduler.NextFrame(token);
        }
    }
}

[WindowTemplate(WindowType.MainMenuDailyBonusBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuDailyBonusBarView : ViewUi<MainMenuDailyBonusBar, MainMenuDailyBonusBarView.IBtnClick>
{
    public interface IBtnClick : IEvent<IBtnClick>;

    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    public PlankSign Sign { get; private set; } = null!;

    /// <summary>
    /// At zero the note is removed; 5025 seconds read 01:23:45.
    /// </summary>
    public void UpdateLeftTime(int seconds) => Sign.Note = seconds == 0 ? null : $"{TimeSpan.FromSeconds(seconds):hh\\:mm\\:ss}";

    protected override void Build(Element root)
    {
        Sign = root.AddPlankSign(PlankPlace.Calendar, "Calendar", "DAILY_BONUS_SIGN", Icons.Calendar);
        OnClick(Sign.Button, this.Event1);
    }
}
