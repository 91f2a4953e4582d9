/*
 * Keeps the apple count of the main menu current and opens the window that a pressed button names.
 * Open subscribes to the apple holder and OnClose unsubscribes, so the two must run in pairs. A
 * reduction is shown at once through ShowBalance, while an addition goes through FlyIn, which
 * waits for a clear view before it hands the count to the coins updater.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Rewards;

namespace Gloamvale.Game.Ui.Menu;

/// <summary>Carries the window that a button of the bar leads to.</summary>
public interface IMenuBtnClick : IEvent<IMenuBtnClick, WindowType>;

/// <summary>Stands in for all bars of the main menu: the title, the apples, and the buttons that lead somewhere.</summary>
public sealed class MainMenuCenterBar(MainMenuCenterBarView view, IWindowHandler windows, IApplesHolder apples, UiCoinsUpdater coins)
    : Controller<MainMenuCenterBarView>(view, windows), IMenuBtnClick
{
    private const float PauseBeforeCoins = 0.5f;

    private bool IsInSight =>
        !WindowHandler.HasModalWindows() && !WindowHandler.IsOpen(WindowType.Preloader) && !WindowHandler.IsOpen(WindowType.LoadingWindow);

    public override void Open(object? openData)
    {
        ShowBalance();
        apples.OnApplesAdd += OnApplesAdd;
        apples.OnApplesReduce += ShowBalance;
    }

    public override void OnClose()
    {
        apples.OnApplesAdd -= OnApplesAdd;
        apples.OnApplesReduce -= ShowBalance;
    }

    public override void Block() => ConcreteView.SetButtonsShown(false);

    public override void Unblock() => ConcreteView.SetButtonsShown(true);

    public void OnEvent(WindowType window)
    {
        // With a modal window open the press is dropped, not kept for later.
        if (!WindowHandler.HasModalWindows())
            WindowHandler.OpenWindow(window);
    }

    /// <summary>
    /// The count is read afresh from the holder; the parameter only fits the method to the event.
    /// </summary>
    private void ShowBalance(int change = 0) => ConcreteView.SetApples(apples.GetGoldenApplesCount());

    private void OnApplesAdd(int amount) => FlyIn(amount, Token).Forget(Runtime.Log);

    private async Task FlyIn(int amount, CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => IsInSight, token);
        await Runtime.Scheduler.Delay(PauseBeforeCoins, TimeKind.Unscaled, token);
        // Read after the waits, so the end value is the present balance: with 130 apples and 30
        // added, the updater gets 100 and 130.
        var balance = apples.GetGoldenApplesCount();
        coins.Start(balance - amount, balance, ConcreteView.SetApples, ConcreteView.AppleIcon, root: ConcreteView.Transform);
    }
}
