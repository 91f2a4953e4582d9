/*
 * Runs MenuPopups.Show against fake popups in a loaded test game and checks which of them open, in
 * what order and when. Each fake adds its order to a list it shares with the test, and the
 * assertions read that list. Two tests await a whole visit through Visit; the other two hold on to
 * the pending task and open and close windows before it may finish.
 */
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Toast;
using static Gloamvale.Game.Contracts.MenuPopupOrder;

namespace Gloamvale.Tests.Game.Boot;

public sealed class MenuPopupsTests
{
    /// <summary>
    /// Being due is not enough: in the second case Offer is due but stays away after two others,
    /// while in the third it follows Permission.
    /// </summary>
    [Theory]
    [InlineData("Offer Permission GoldenApples Season DailyBonus", "DailyBonus Season GoldenApples")]
    [InlineData("Offer GoldenApples DailyBonus", "DailyBonus GoldenApples")]
    [InlineData("Offer Permission", "Permission Offer")]
    [InlineData("", "")]
    public void FewOpenInAVisitAndAlwaysInTheSameOrder(string due, string shown) => Assert.Equal(shown, Visit(due, isTutorialActive: false));

    [Fact]
    public void NothingOpensBeforeTheTutorialIsDone() => Assert.Equal("", Visit("DailyBonus Offer", isTutorialActive: true));

    [Fact]
    public void TheyWaitForWhateverThePlayerHasOpenedAndOneThatFailsHoldsNothingUp()
    {
        using var game = new TestGame();
        var scene = game.LoadWithWindows();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        game.Windows().OpenWindow(WindowType.SimplePopupText, "mine");
        game.Windows().OpenWindow(WindowType.PopupText, new PopupTextData("above it", Duration: 60_000));
        List<MenuPopupOrder> shown = [];
        var popups = new MenuPopups(
            [new Popup(Offer, true, shown), new Popup(DailyBonus, true, shown, fails: true)], game.Get<GlobalDataHolder>(), game.Windows(), scene);
        // Not awaited here, because the visit cannot end while "mine" is open, and the test itself
        // has to close that window.
        var visit = popups.Show();

        game.Test.Run(3);
        Assert.Empty(shown);
        game.Windows().CloseWindow(WindowType.SimplePopupText);
        game.Test.Run(2);
        game.Windows().CloseWindow(WindowType.ErrorPopup);
        game.Test.Await(visit);
        // DailyBonus is listed although it failed, since the fake records itself before it throws.
        // Offer after it proves that the visit went on.
        Assert.Equal([DailyBonus, Offer], shown);
        Assert.IsType<InvalidOperationException>(game.Test.TakeExceptions().Single());
    }

    [Fact]
    public void WhatWasSlowToPrepareWaitsForWhateverIsOpenByThen()
    {
        using var game = new TestGame();
        var scene = game.LoadWithWindows();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        var (preparation, shown) = (new TaskCompletionSource(), new List<MenuPopupOrder>());
        var visit = new MenuPopups(
            [new Popup(Offer, true, shown) { Preparation = preparation.Task }], game.Get<GlobalDataHolder>(), game.Windows(), scene).Show();
        game.Test.Run(2);
        game.Windows().OpenWindow(WindowType.SimplePopupText, "mine");
        // Preparation ends only after "mine" has opened, so a check for open windows made before
        // preparing would miss it.
        preparation.SetResult();
        game.Test.Run(2);

        // One window may lead to the next.
        game.Windows().CloseWindow(WindowType.SimplePopupText);
        game.Test.Step(5);
        game.Windows().OpenWindow(WindowType.SimplePopupText, "the next");
        game.Test.Run(2);
        Assert.Empty(shown);

        game.Windows().CloseWindow(WindowType.SimplePopupText);
        game.Test.Await(visit);
        Assert.Equal([Offer], shown);
    }

    private static string Visit(string due, bool isTutorialActive)
    {
        using var game = new TestGame();
        var scene = game.LoadWithWindows();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = isTutorialActive;
        List<MenuPopupOrder> shown = [];
        // The popups are handed over in reverse enum order, so the expected order cannot come from
        // the order of the list. Those not due are passed too, and answer false from Show.
        var popups = Enum.GetValues<MenuPopupOrder>().Reverse().Select(order => new Popup(order, due.Contains($"{order}"), shown));
        game.Test.Await(new MenuPopups([.. popups], game.Get<GlobalDataHolder>(), game.Windows(), scene).Show());
        return string.Join(' ', shown);
    }

    private sealed class Popup(MenuPopupOrder order, bool isDue, List<MenuPopupOrder> shown, bool fails = false) : IMenuPopup
    {
        public MenuPopupOrder Order => order;

        public Task Preparation { get; init; } = Task.CompletedTask;

        public Task Prepare(CancellationToken token) => Preparation;

        public Task<bool> Show(CancellationToken token)
        {
            if (isDue)
                shown.Add(order);
            // This throws straight out of the call instead of returning a failed task, so the
            // caller must guard the call itself.
            return fails ? throw new InvalidOperationException("It has no window.") : Task.FromResult(isDue);
        }
    }
}
