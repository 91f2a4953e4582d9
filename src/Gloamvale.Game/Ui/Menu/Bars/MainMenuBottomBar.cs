/*
 * Runs the lower part of the main menu: a column of buttons, and the signs of the television and
 * the wheel, which show when something is ready there. Build ties each button to a BtnType, and
 * OnEvent turns that into the window to open. The wheel's sign follows the events of its timer.
 * The television's follows its data event and also FollowProgrammes, a loop that runs from Open on
 * under the window's token.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;
using static Gloamvale.Game.Ui.Framework.Menu.MenuLayout;

namespace Gloamvale.Game.Ui.Menu.Bars;

/// <summary>The buttons below "Play", and the signs of the television and the wheel with their dots.</summary>
public sealed class MainMenuBottomBar(
    MainMenuBottomBarView view, IWindowHandler windows, NoInternetDisablerFactory disablers, ShopsConfigHolder shops,
    VexelTvDataHolder ladder, WheelOfFortuneModel wheel, TimeHelper time, AnalyticProvider analytics)
    : MenuBar<MainMenuBottomBarView>(view, windows), MainMenuBottomBarView.IBtnClick
{
    /// <summary>
    /// Starts empty, so OnClose has something to go through even without an Open before it.
    /// </summary>
    private NoInternetDisablerUI[] _blockers = [];

    public override void Open(object? openData)
    {
        _blockers =
        [
            .. new[] { ConcreteView.Shop, ConcreteView.Television.Button, ConcreteView.Wheel.Button }
                .Select(button => disablers.Create(button, button, scale: 1.5f)),
        ];
        ladder.VexelTvDataChanged += UpdateTelevision;
        wheel.OnTimerStarted += UpdateWheel;
        wheel.OnTimerStopped += UpdateWheel;
        // The timer's events report only changes, so the first state is read here. The television
        // needs no such call, because FollowProgrammes updates it before its first wait.
        UpdateWheel();
        FollowProgrammes(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        Array.ForEach(_blockers, blocker => blocker.Dispose());
        ladder.VexelTvDataChanged -= UpdateTelevision;
        wheel.OnTimerStarted -= UpdateWheel;
        wheel.OnTimerStopped -= UpdateWheel;
    }

    public void OnEvent(MainMenuBottomBarView.BtnType button)
    {
        switch (button)
        {
            case MainMenuBottomBarView.BtnType.VexelTV:
                // The sign is cleared as soon as the player goes to look, whether or not a reward
                // is taken there. A later update sets it again if something is still ready.
                SetReady(ConcreteView.Television, false);
                break;
            case MainMenuBottomBarView.BtnType.Spins:
                SetReady(ConcreteView.Wheel, false);
                analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Spin);
                break;
        }

        WindowHandler.OpenWindow(button switch
        {
            MainMenuBottomBarView.BtnType.Shop => shops.IsInit ? WindowType.Shop : WindowType.NoInternetInfo,
            MainMenuBottomBarView.BtnType.Skins => WindowType.SkinSelectorTopBar,
            MainMenuBottomBarView.BtnType.VexelTV => WindowType.VexelTV,
            MainMenuBottomBarView.BtnType.Spins => WindowType.WheelOfFortune,
            MainMenuBottomBarView.BtnType.MiniGames => WindowType.MiniGamesPanel,
            _ => WindowType.ExitAppPopup,
        });
    }

    private void UpdateWheel() => SetReady(ConcreteView.Wheel, wheel.IsReadyToSpin);

    private void UpdateTelevision() => SetReady(ConcreteView.Television, !ladder.IsMaxAmountRewards);

    /// <summary>There are new programmes from midnight on and with a new record, also for a player who leaves the menu open.</summary>
    private async Task FollowProgrammes(CancellationToken token)
    {
        // The loop has no end of its own; it stops when the wait is cancelled through the token.
        while (true)
        {
            UpdateTelevision();
            // The day and the number of programmes are noted together, and the wait lasts while
            // both still hold. With the menu opened at 23:50 it ends at midnight, and the next
            // round updates the sign and notes the new day.
            var (today, programmes) = (time.NowDateTime.Date, ladder.Items.Count);
            await Runtime.Scheduler.While(() => time.NowDateTime.Date == today && ladder.Items.Count == programmes, token);
        }
    }
}

[WindowTemplate(WindowType.MainMenuBottomBar, WindowAttribute.IgnoreSort)]
public sealed class MainMenuBottomBarView : ViewUi<MainMenuBottomBar, MainMenuBottomBarView.IBtnClick>
{
    /// <summary>
    /// The names also become the names of the buttons' elements, so renaming a member renames its
    /// button too.
    /// </summary>
    public enum BtnType
    {
        Shop = 5,
        Skins = 6,
        VexelTV = 7,
        Spins = 8,
        MiniGames = 10,
        Exit = 12,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => SideBar;

    public Button Shop { get; private set; } = null!;

    public PlankSign Television { get; private set; } = null!;

    public PlankSign Wheel { get; private set; } = null!;

    protected override void Build(Element root)
    {
        // From the top, so that a button more or less moves nothing above it.
        var column = root.AddColumn(Gap).At(Anchor.BottomLeft, Margin, -Margin - ColumnHeight).Sized(ButtonWidth);
        // Hung by its top left corner, the column grows downwards from its fixed start; the calls
        // below therefore give the order on the screen.
        column.Pivot = Anchor.TopLeft;
        Add(BtnType.MiniGames, "MENU_MINIGAMES", Icons.Star);
        Shop = Add(BtnType.Shop, "MENU_SHOP", Icons.Basket);
        Add(BtnType.Skins, "MENU_COSTUMES", Icons.Hanger);
        Add(BtnType.Exit, "EXIT_QUIT", Icons.Door).StandsBack = true;

        Television = root.AddPlankSign(PlankPlace.Television, nameof(BtnType.VexelTV), "MENU_TELEVISION", Icons.Television);
        Wheel = root.AddPlankSign(PlankPlace.Wheel, nameof(BtnType.Spins), "MENU_WHEEL", HudIcons.Valve);
        // The signs bring their own buttons, so they only need the click that Lead adds, not the
        // button that Add would create in the column.
        Lead(BtnType.VexelTV, Television.Button);
        Lead(BtnType.Spins, Wheel.Button);

        Button Add(BtnType type, string term, Artwork icon) => Lead(type, column.AddButton($"{type}", term, ButtonKind.Secondary, icon));

        // The lambda captures the type of its own call, so a single handler serves all the
        // buttons. Lead returns the button, which lets Add and its callers go on with it.
        Button Lead(BtnType type, Button button) => button.With(each => OnClick(each, () => this.Event1(type)));
    }
}
