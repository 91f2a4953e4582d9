/*
 * Checks the effects that go with a payout: coins flying to a counter, an amount that rises and
 * fades, and the visibility test at the edge of the screen. The first three tests bind only the
 * manager they need into a bare scene with windows and drive it by stepping the test's time, while
 * the last needs no game at all.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Boot;

public sealed class RewardEffectTests
{
    [Fact]
    public void ASecondFlightReplacesTheFirstAndEndsOnTheRealBalanceAlsoInThePause()
    {
        using var game = new TestGame();
        var scene = game.LoadWithWindows(build: scene => scene.Container.Bind<UiCoinsUpdater>());
        var counter = game.Test.AddCanvas().AddIcon(Icons.Apple).At(Anchor.TopRight);
        // The pause comes before both flights, so they have to run while the game's time stands
        // still.
        game.Get<TimeManager>().PauseGame(this);
        List<int> first = [], second = [];

        game.Get<UiCoinsUpdater>().Start(0, 10, first.Add, counter);
        game.Test.Run(0.3f);
        game.Get<UiCoinsUpdater>().Start(100, 200, second.Add, counter);
        // Inactive coins are counted too, so leftovers of the first flight would show up here
        // beside those of the second.
        Assert.Equal(15, scene.GetAll<Coin2dProjectile>(includeInactive: true).Count);
        game.Test.Until(() => second.Count > 0);
        Assert.Contains(scene.GetAll<Coin2dProjectile>(), coin => Vector2.Distance(coin.Position, counter.ScreenRect.Center) < 1);

        game.Test.Run(2);
        // The first flight had only 0.3 seconds, too short to report anything, and after being
        // replaced it must stay silent.
        Assert.Empty(first);
        // The count starts at the given 100 and climbs close to 200, but the last call brings the
        // real balance, which is 0 in this game.
        Assert.Equal((100, 0), (second[0], second[^1]));
        Assert.InRange(second[^2], 190, 200);
        Assert.Empty(scene.GetAll<Coin2dProjectile>());
    }

    [Fact]
    public void ACounterWhoseApplesAreCalledOffInTheAirShowsTheBalance()
    {
        using var game = new TestGame();
        game.LoadWithWindows(build: scene => scene.Container.Bind<UiCoinsUpdater>());
        var canvas = game.Test.AddCanvas();
        var shown = -1;

        game.Get<UiCoinsUpdater>().Start(50, 230, apples => shown = apples, canvas.AddIcon(Icons.Apple));
        // This second start calls off the first flight. No time passes before the assertion, so
        // the first callback has to receive the balance at once; -1 would mean that it was not
        // called.
        game.Get<UiCoinsUpdater>().Start(50, 230, null, canvas.AddIcon(Icons.Apple));

        Assert.Equal(game.Get<IApplesHolder>().GetGoldenApplesCount(), shown);
    }

    [Fact]
    public void AnAmountRisesFadesAndIsUsedAgain()
    {
        using var game = new TestGame();
        game.LoadWithWindows(build: scene => scene.Container.Bind<AddedEffectManager>());
        var canvas = game.Test.AddCanvas();
        var view = game.Test.Await(game.Get<AddedEffectManager>().ShowEffect(25, Icons.Apple, canvas));
        game.Test.Run(1.1f);
        Assert.Equal(-100, view.Object.LocalPosition.Y, 5f);
        game.Test.Run(1.1f);

        // After 2.2 seconds the first amount is over, and the same view must come back, showing
        // "+3" with no trace of "+25".
        Assert.Same(view, game.Test.Await(game.Get<AddedEffectManager>().ShowEffect(3, Icons.Gem, canvas)));
        game.Test.Step();
        Assert.Equal(["+3"], game.Test.Texts());
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(10, false)]
    public void WhatIsJustPastTheRightEdgeStillCountsAsVisible(float beyond, bool isVisible)
    {
        using var test = new TestRuntime();
        // An offset of 100 equals the width of the box and puts it just outside, so beyond is the
        // gap to the edge: 5 still counts as visible, 10 does not.
        var box = test.AddCanvas().Add("Box").At(Anchor.TopRight, 100 + beyond, 0).Sized(100, 100);
        test.Step();
        Assert.Equal(isVisible, box.IsVisible());
    }
}
