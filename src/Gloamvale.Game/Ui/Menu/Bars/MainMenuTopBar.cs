/*
 * Runs the top bar with the purse, the settings and the rating button. Open counts the purse,
 * listens for gained apples and shows the rating button only if there is a store link; OnClose
 * ends the listening and disposes the blocker. Clicks reach OnEvent as a BtnType, are reported to
 * analytics and open a window. Gained apples go from OnApplesAdd to FlyIn, which waits for the bar
 * to be in sight before it updates the purse.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Bars;

/// <summary>The golden apples, the settings, and the way to rate the game where it has a store page.</summary>
public sealed class MainMenuTopBar(
    MainMenuTopBarView view,
    IWindowHandler windows,
    IApplesHolder apples,
    UiCoinsUpdater coins,
    AnalyticProvider analytics,
    NoInternetDisablerFactory disablers,
    UrlHelper links) : MenuBar<MainMenuTopBarView>(view, windows), MainMenuTopBarView.IBtnClick
{
    /// <summary>
    /// Waited in unscaled time, so a paused or slowed game doesn't stretch it.
    /// </summary>
    private const float PauseBeforeCoins = 0.5f;

    /// <summary>
    /// Null before the first Open, and after an Open that found no store link.
    /// </summary>
    private NoInternetDisablerUI? _rateBlocker;

    public override void Open(object? openData)
    {
        ConcreteView.Purse.Count();
        apples.OnApplesAdd += OnApplesAdd;
        ConcreteView.RateUs.Shown = links.Has(SocialNetworks.Store);
        // Made anew by each Open that shows the button, and disposed in OnClose, so the two must
        // stay paired.
        _rateBlocker = ConcreteView.RateUs.Shown ? disablers.Create(ConcreteView.RateUs, ConcreteView.RateUs, scale: 1.5f) : null;
    }

    public override void OnClose()
    {
        apples.OnApplesAdd -= OnApplesAdd;
        _rateBlocker?.Dispose();
    }

    public void OnEvent(MainMenuTopBarView.BtnType button)
    {
        switch (button)
        {
            case MainMenuTopBarView.BtnType.Shop:
                WindowHandler.OpenWindow(WindowType.Shop);
                analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.ApplesBalance);
                break;
            case MainMenuTopBarView.BtnType.Settings:
                analytics.GetEvent<IHudIconDesignAe>().Publish(IconId.Settings, SubEventId.MainMenu);
                WindowHandler.OpenWindow(WindowType.SettingsPopup);
                break;
            // RateUs is the one declared value that gets here, since the other two have their own
            // cases.
            default:
                analytics.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(Type, ButtonId.Sosial, [nameof(SocialNetworks.Store)]);
                WindowHandler.OpenWindow(WindowType.RateUs);
                break;
        }
    }

    /// <summary>
    /// The event can't wait for the animation, so the task runs on its own and Forget gets the log.
    /// Token lets the waits inside be cancelled.
    /// </summary>
    private void OnApplesAdd(int amount) => FlyIn(Token).Forget(Runtime.Log);

    private async Task FlyIn(CancellationToken token)
    {
        // Taken before the waiting, so that the question further down covers the whole time since
        // the gain and not just the time in sight.
        var gainedAt = Runtime.Clock.RealTime;

        // A shop is uncovered for a moment while it grants what was bought, and has a counter of its own.
        do
        {
            // Being in sight has to outlast the pause. If the bar appears and is covered again
            // before the pause ends, the loop condition sends it back to wait for the next time.
            await Runtime.Scheduler.Until(() => IsInSight, token);
            await Runtime.Scheduler.Delay(PauseBeforeCoins, TimeKind.Unscaled, token);
        }
        while (!IsInSight);

        // If coins have already flown elsewhere since the gain, the purse only counts; another
        // flight would show the same apples twice.
        if (coins.HasFlownElsewhere(gainedAt, ConcreteView.Purse.Apple))
            ConcreteView.Purse.Count();
        else
            ConcreteView.Purse.FlyIn(coins, ConcreteView.Transform);
    }
}

[WindowTemplate(WindowType.MainMenuTopBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuTopBarView : ViewUi<MainMenuTopBar, MainMenuTopBarView.IBtnClick>
{
    public enum BtnType
    {
        Shop = 0,
        Settings = 1,
        RateUs = 2,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => MenuLayout.SideBar;

    public Purse Purse { get; private set; } = null!;

    public Button RateUs { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(24).At(Anchor.TopRight, -48, 44);
        RateUs = row.AddIconButton("RateUs", Icons.Star);
        OnClick(RateUs, () => this.Event1(BtnType.RateUs));

        var purse = row.AddPlateButton("Apples");
        Purse = purse.AddPurse(awaitsGains: true);
        OnClick(purse, () => this.Event1(BtnType.Shop));
        OnClick(row.AddButton("Settings", "MENU_SETTINGS", ButtonKind.Secondary, Icons.Gear), () => this.Event1(BtnType.Settings));
    }
}
