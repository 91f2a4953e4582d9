/*
 * Tests when advertisements appear, how the game waits for them and how a player gets rid of them.
 * Start puts the given settings into the AdsConfig record and opens the shop game, or leaves the
 * record out when they are null. A local advertisement shows up as a window, so the tests ask for
 * one, let frames pass and read the names of the open windows.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Store;

public sealed class ForcedAdTests : IDisposable
{
    /// <summary>
    /// Has no braces, so that a row can append further settings. One row repeats
    /// appReturnAdsEnabled, and there the later value, false, counts.
    /// </summary>
    private const string AllOn = """
        "showInterstitial": true, "showBanner": true, "showAppOpenAd": true, "showAppReturnAd": true, "appReturnAdsEnabled": true
        """;

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(null, "", "")]
    [InlineData(AllOn, "", "banner interstitial open return")]
    [InlineData(AllOn, "premium", "")]
    [InlineData(AllOn, "locked", "")]
    [InlineData(AllOn + """, "adFreeSessions": 3""", "", "")]
    [InlineData(AllOn + """, "adsBehaviour": 1""", "", "")]
    [InlineData(AllOn + """, "appReturnAdsEnabled": false, "interstitialInterval": 60""", "", "banner open")]
    [InlineData(AllOn + """, "blackListPlacements": ["main_menu", "scene_load"]""", "", "banner return")]
    public void ForcedAdsFollowTheRecordAndRewardedOnesAreAlwaysThere(string? config, string player, string expected)
    {
        using var game = Start(config);
        var ads = game.Get<IAdvertisementHandler>();
        List<string> shown = [];
        if (player == "premium")
            game.Give(PayoutId.PremiumDay, 1);
        if (player == "locked")
            game.Get<NoAdsProvider>().Enable(this);
        game.Test.Step(2);

        Try("banner", () => ads.ShowBanner(AdPlacement.exitPopup, AdPosition.Bottom));
        // The banner has to go first, or its window would be taken for the next advertisement.
        ads.HideBanner();
        Try("interstitial", () => ads.ShowInterstitial(AdPlacement.main_menu));
        Try("open", () => ads.TryShowAppOpenAd(instant: false));
        // Expected in no row: the opening advertisement comes once, and a second request shows
        // nothing.
        Try("open again", () => ads.TryShowAppOpenAd(instant: false));
        // Focus is lost outside Try, so what Try sees is the effect of coming back.
        game.Runtime.SetFocus(false);
        Try("return", () => game.Runtime.SetFocus(true));
        Try("rewarded", () => ads.ShowRewarded(AdPlacement.main_menu, RewardedState.Shop));

        // The rewarded advertisement ends the list in every row. With nothing else expected, Trim
        // removes the leading space.
        Assert.Equal($"{expected} rewarded".Trim(), string.Join(' ', shown));

        // Notes the name if any window is open shortly after the request, then runs on so that the
        // advertisement is over before the next request.
        void Try(string name, Action request)
        {
            request();
            game.Test.Step(3);
            if (game.ShownWindows() != "")
                shown.Add(name);
            game.Test.Run(6);
        }
    }

    [Fact]
    public void InterstitialsComeOneAtATimeSurviveACancellationAndLeadToTheirOwnRemoval()
    {
        using var game = Start(AllOn + """, "disableAdsPopupPeriod": 2""");
        var ads = game.Get<IAdvertisementHandler>();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        using var cancelled = new CancellationTokenSource();
        // Cancelled before a frame has passed. It must neither count as shown nor hold up later
        // requests, so the first round below still ends with a count of 1.
        _ = ads.ShowInterstitialAsync(AdPlacement.main_menu, cancelled.Token);
        cancelled.Cancel();
        game.Test.Step(2);

        for (var round = 1; round <= 2; round++)
        {
            var first = ads.ShowInterstitialAsync(AdPlacement.new_scene);
            // Asked for while the first is under way, this one is dropped: the count rises by one
            // a round, not by two.
            ads.ShowInterstitial(AdPlacement.game_over);
            var time = game.Runtime.Clock.UnscaledTime;
            game.Test.Await(first);
            Assert.InRange(game.Runtime.Clock.UnscaledTime - time, 0, 0.1);
            // With a period of 2 the offer to remove advertisements follows the second
            // interstitial and not the first.
            Assert.Equal((round, round == 2 ? "DisableAdsPopup" : ""), (ads.InterstitialShowedCount, game.ShownWindows()));
        }

        game.Test.Click("Buy");
        game.Test.Click("Pay");
        game.Test.Step(3);
        // After the purchase the same request must open no window and leave the game unpaused.
        ads.ShowInterstitial(AdPlacement.new_scene);
        game.Test.Step(3);
        Assert.Equal(("", false), (game.ShownWindows(), game.Get<TimeManager>().IsPaused));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheWaitForAnAdIsCoveredAndBounded(bool arrives)
    {
        using var game = Start(null);
        var mediation = game.Get<LocalAdMediation>();
        mediation.HasAds = false;

        var watched = game.Get<IAdvertisementHandler>().WatchRewarded(AdPlacement.free_apples, RewardedState.Shop, game.Runtime.Scheduler);
        game.Test.Run(2);
        // While no advertisement is there, a loading window covers the game.
        Assert.Equal("LoadingAds", game.ShownWindows());
        if (arrives)
            mediation.HasAds = true;

        // If none ever arrives, the wait still ends by itself and yields false; the analytics
        // entry below is then missing too.
        Assert.Equal(arrives, game.Test.Await(watched));
        game.Test.Step(2);
        Assert.Equal(("", false), (game.ShownWindows(), game.Get<TimeManager>().IsPaused));
        Assert.Equal(arrives, game.Test.Logged(LogKind.Info).Contains("[Analytics] AdCountSession: SubEventId=Any, Value=1"));
    }

    [Theory]
    [InlineData("gloamvale_noads", true)]
    [InlineData("misspelt", false)]
    public void TheChoiceOfAdsIsOfferedOnceAndOnlyForAProductThatExists(string product, bool isOffered)
    {
        using var game = Start($""" "enableSelectAdMode": true, "selectAdModeProductId": "{product}" """);
        var choice = game.Runtime.Scenes.Active.Container.Create<SelectAdModeProvider>();
        Assert.Equal(isOffered, game.Test.Await(choice.CanShowAtLaunchApp()));
        if (!isOffered)
            return;

        var popup = choice.ShowPopup();
        game.Test.Click("Buy");
        // The payment is broken off and the offer declined, so nothing is bought. Having been
        // shown is enough to keep the choice from being offered again.
        game.Test.Click("CancelPayment");
        game.Test.Click("Decline");
        game.Test.Await(popup);
        Assert.False(game.Test.Await(choice.CanShowAtLaunchApp()));
    }

    /// <summary>
    /// The settings are placed behind the parse marker, so they must be a list of JSON members
    /// without braces.
    /// </summary>
    private TestGame Start(string? config) =>
        ShopTesting.Start(_folder, config is null ? "" : $$""" "AdsConfig": { "correctParseMarker": true, {{config}} } """);
}
