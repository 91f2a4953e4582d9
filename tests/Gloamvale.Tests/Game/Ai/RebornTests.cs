/*
 * Checks what becomes of a caught player: he pays golden apples, watches an ad, gives up or lets
 * the offer run out. xUnit makes a new instance for every case, so the Arena in the field is never
 * shared between cases, and Dispose ends it. Some tests are really caught, through GetCaught or by
 * standing near the neighbour, while others open the popup directly through the window manager.
 * Simulated time then passes through the test runtime, and the outcome is read mainly from whether
 * the player is free, the offer is open and the screen blocker is up.
 */
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Ai;

public sealed class RebornTests : IDisposable
{
    /// <summary>
    /// Must equal what the apple button charges: the first test starts with this balance and
    /// expects exactly 0 left, and the countdown test counts on one apple less being too few.
    /// </summary>
    private const int Price = 25;

    private readonly Arena _arena = new();

    private TestRuntime Test => _arena.Test;

    private IApplesHolder Apples => _arena.Game.Get<IApplesHolder>();

    private bool IsOffered => _arena.Game.Windows().IsOpen(WindowType.PopupReborn);

    /// <summary>
    /// A restart is recognised by the screen blocker being open, not by a new scene having loaded.
    /// </summary>
    private bool IsRestarting => _arena.Game.Windows().IsOpen(WindowType.ScreenBlocker);

    [Fact]
    public void TheExactPriceFreesThePlayerAndLeavesTheNeighbourDazed()
    {
        GetCaught(apples: Price);
        var eye = _arena.Walker.Player.MainCamera.Object;
        Assert.InRange(Rotations.Between(eye.Forward, _arena.Neighbor.RootSpewEffect.Position - eye.Position), 0, 10);

        Test.Click("RebornForApples");
        Test.Run(1);

        Assert.Equal((true, false, 0, StunType.Catch), (_arena.IsFree, IsOffered, Apples.GetGoldenApplesCount(), _arena.Neighbor.StunType));
    }

    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Space)]
    public void WhoeverHammersAKeyWhenTheOfferComesPaysNothing(Key hammered)
    {
        GetCaught(apples: Price);
        Test.Step();
        var apples = Test.Runtime.Interface.Canvases.First(canvas =>
            canvas.Object.Name == "PopupReborn").Object.Find("RebornForApples")!.Get<Element>()!;
        // The raw pointer and key are fed instead of calling Click, starting one frame after the
        // offer opens. Eight rounds of 0.05 seconds cover at least its first 0.4 seconds, in which
        // no press may buy anything.
        for (var press = 0; press < 8; press++)
        {
            Test.Runtime.Input.FeedPointer(apples.ScreenRect.Center);
            Test.Press(hammered);
            Test.Run(0.05f);
        }

        Assert.Equal((true, Price), (IsOffered, Apples.GetGoldenApplesCount()));
    }

    [Fact]
    public void TheCountdownWaitsForOneWhoIsShortOfApplesAndThenRestartsTheLevel()
    {
        GetCaught(apples: Price - 1);

        // With 24 apples the click leads to the popup about missing apples. The offer outlasts 15
        // seconds beneath it, yet closes within 11 once that popup is gone, so the countdown must
        // have stood still meanwhile.
        Test.Click("RebornForApples");
        Test.Run(15);
        Assert.True(IsOffered && !_arena.IsFree);
        _arena.Game.Windows().CloseWindow(WindowType.PopupNotEnoughApples);
        Test.Until(() => !IsOffered, seconds: 11);
        Test.Step(2);

        Assert.Equal((true, false, Price - 1), (IsRestarting, _arena.IsFree, Apples.GetGoldenApplesCount()));
    }

    [Fact]
    public void TheOfferWaitsWhileHeIsAskedWhetherToLeave()
    {
        GetCaught(apples: Price);
        Test.Run(1);

        Test.Press(Key.Escape);
        // The countdown test shows the offer running out within 11 seconds when nothing covers it,
        // so 15 seconds would end it if the question on top didn't hold it.
        Test.Run(15);
        Assert.True(IsOffered && !_arena.IsFree);
        Test.Click("Stay");
        Test.Run(1);

        Assert.Equal(WindowType.PopupReborn, _arena.Game.Windows().GetTopWindow()?.Type);
    }

    [Theory]
    [InlineData(StunType.Exploded, true)]
    [InlineData(StunType.Shocked, true)]
    [InlineData(StunType.Freeze, true)]
    [InlineData(StunType.Freeze, false)]
    [InlineData(StunType.None, true)]
    public void WhateverStopsTheCatcherFreesThePlayerAndWithdrawsTheOffer(StunType stun, bool isOffered)
    {
        _arena.Place(0, 2);
        // When no offer is expected, the stun falls as soon as the neighbour is in Catch, before
        // the popup has been waited for. It then must not turn up later either.
        Test.Until(() => isOffered ? IsOffered : _arena.Neighbor.State == EnemyState.Catch);

        // None stands for a catcher whose AI is switched off instead of being stunned.
        if (stun == StunType.None)
            _arena.Neighbor.SetActiveAi(false);
        else
            _arena.Neighbor.Stun(stun, 30, silent: true, useParalyzeTime: true);
        Test.Run(15);

        Assert.Equal((true, false, false), (_arena.IsFree, IsOffered, IsRestarting));
    }

    [Fact]
    public void GivingUpAfterAnotherEnemysCatchEndsAsThatEnemyWantsThoughTheNeighbourIsStunned()
    {
        var givenUp = 0;
        _arena.Neighbor.Stun(StunType.Hit, 0, silent: true);
        _arena.Game.Windows().OpenWindow(WindowType.PopupReborn,
            new RebornOpenData(OnTimeOutReplaceBase: () => givenUp++, Source: _arena.Policeman));

        Test.Click("GiveUp");
        // Twelve seconds go by after the click, so that a countdown still running would call the
        // callback again and make the count 2.
        Test.Run(12);

        Assert.Equal((1, false, false), (givenUp, IsOffered, IsRestarting));
    }

    [Fact]
    public void OfflineTheSecondOfferHasNoAdAndItsTimeRunningOutIsGivingUp()
    {
        // Outside the game's scope the test runner would take the probe's waits for its own, and wait for them for ever.
        using (_arena.Game.Runtime.Enter())
            _arena.Game.Get<InternetCheckerController>().PretendOffline = true;
        Test.Until(() => !_arena.Game.Get<InternetCheckerController>().HasInternet);
        _arena.Game.Windows().OpenWindow(WindowType.PopupRebornV2);
        Test.Run(2);

        Assert.NotNull(_arena.Game.Runtime.Interface.ClickPoint("RebornForApples"));
        Assert.Null(_arena.Game.Runtime.Interface.ClickPoint("RebornForAds"));
        // Nobody clicks here, so the blocker can only come from the time running out.
        Test.Until(() => IsRestarting, seconds: 10);
    }

    [Theory]
    [InlineData(WindowType.PopupReborn)]
    [InlineData(WindowType.PopupRebornV2)]
    public void AnAdFreesThePlayerAndOnlyTheSecondOfferStartsItUnasked(WindowType offer)
    {
        _arena.Game.Windows().OpenWindow(offer);
        // Opening the popup takes the player's freedom a little later. Without this wait, the last
        // wait for IsFree could pass before anything had happened.
        Test.Until(() => !_arena.IsFree);

        if (offer == WindowType.PopupReborn)
            Test.Click("RebornForAds");
        Test.Until(() => _arena.Game.Get<IAdvertisementHandler>().RewardedState == RewardedState.Reborn, seconds: 15);
        Test.Until(() => _arena.IsFree);

        Assert.False(_arena.Game.Windows().IsOpen(offer) || IsRestarting);
    }

    public void Dispose() => _arena.Dispose();

    private void GetCaught(int apples)
    {
        // The whole balance is taken away first, so that the player ends up with exactly the given
        // number whatever the game started him with.
        Apples.ReduceGoldenApples(Apples.GetGoldenApplesCount(), ResourceItemType.Play, ItemId.StopNeighbour);
        Apples.AddGoldenApples(apples, ResourceItemType.Play, ItemId.StopNeighbour);
        _arena.Place(0, 3);
        Test.Until(() => IsOffered);
    }
}
