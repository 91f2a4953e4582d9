/*
 * Checks the season pass by its daily tasks, its steps with free and golden prizes, its ad-free
 * time, its daily apples and the payout of ended seasons. A SeasonGame holds one running game:
 * Visit enters the scene anew, on a given date if there is one, while setting Now moves the clock
 * under the open scene. Record replaces the season's configuration and has to be set before the
 * visit that should use it. The pass and its tasks are read through the season object again after
 * a visit, so that the checks see the current scene's state.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Tests.Game.Store;
using static Gloamvale.Game.Rewards.SeasonPass.VexelPassRewardStatus;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class VexelPassManagerTests
{
    /// <summary>
    /// Noon keeps the tests away from midnight, and the date lies inside the season that ThreeSteps
    /// describes.
    /// </summary>
    private static readonly DateTime Day = new(2027, 1, 10, 12, 0, 0);

    [Fact]
    public void ARunningGameRenewsItsTasksEveryNight()
    {
        // One minute before midnight; each added day then crosses one midnight while the scene
        // stays open.
        using var season = new SeasonGame().Visit(new DateTime(2027, 1, 10, 23, 59, 0));
        List<string> days = [Tasks()];
        for (var night = 0; night < 3; night++)
        {
            season.Now += TimeSpan.FromDays(1);
            season.Game.Test.Step(2);
            days.Add(Tasks());
        }

        Assert.Equal(4, days.Distinct().Count());
        Assert.All(days, day => Assert.Equal(4, day.Split(' ').Length));

        // Reads the list at the moment of the call, so each entry in days is a snapshot that later
        // renewals don't change.
        string Tasks() => string.Join(' ', season.DailyTasks.TasksData.Select(task => task.Index));
    }

    [Fact]
    public void AClockThatIsSetBackNeitherTakesTheDaysTasksAwayNorHoldsTheNextOnesUp()
    {
        using var season = new SeasonGame().Visit(Day);
        List<string> days = [];
        // The numbers are offsets from Day, not from the visit before: the clock runs 30 days
        // ahead, returns, and then goes on normally.
        foreach (var days0 in (int[])[30, 0, 1, 2])
        {
            season.Visit(Day.AddDays(days0));
            days.Add(string.Join(' ', season.DailyTasks.TasksData.Select(task => task.Index)));
        }

        Assert.Equal(days[0], days[1]);
        // Four visits give three lists: day 30 and day 0 share one, and days 1 and 2 each bring a
        // new one although a later date has been seen.
        Assert.Equal(3, days.Distinct().Count());
        Assert.All(days, day => Assert.Equal(4, day.Split(' ').Length));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PointsOpenTheStepsAndTheLastOneCanBeEarnedAgain(bool isGolden)
    {
        // The steps of this record lie 100 points apart, at 100, 200 and 300.
        using var season = new SeasonGame(ownsGoldenPass: isGolden) { Record = ThreeSteps() }.Visit(Day);
        List<int> reached = [];
        season.Pass.AnchorReached += reached.Add;
        var golden = isGolden ? Unlocked : Locked;

        // One point short of the second step, so only the first opens. Its golden prize opens
        // along with it only for an owner of the golden pass.
        season.Pass.AddPoints(199);
        Assert.Equal([(Unlocked, golden), (Locked, Locked), (Locked, Locked)], Steps());
        // 199 and 1000 would make 1199, but the points stop at the last step's 300. The event
        // comes once for each step, in order, even when one gain passes several.
        season.Pass.AddPoints(1000);
        Assert.Equal((300, "0 1 2"), (season.Pass.EarnedPoints, string.Join(' ', reached)));

        for (var round = 1; round <= 2; round++)
        {
            // Claiming the last step takes its 100 points back and locks it, so that it can be
            // earned again. For an owner this waits until both prizes are claimed; until then the
            // step stands at Claimed and Unlocked.
            season.Pass.ClaimReward(2, golden: false);
            if (isGolden)
            {
                Assert.Equal((Claimed, Unlocked), Steps()[2]);
                season.Pass.ClaimReward(2, golden: true);
            }

            Assert.Equal((200, (Locked, Locked)), (season.Pass.EarnedPoints, Steps()[2]));
            // Each prize is one apple, so two rounds bring 2 apples without the golden pass and 4
            // with it.
            Assert.Equal(round * (isGolden ? 2 : 1), season.Game.Apples());
            season.Pass.AddPoints(100);
        }

        // Entering the scene anew must find the points and the reopened last step as they were
        // left.
        season.Visit();
        Assert.Equal((300, (Unlocked, golden)), (season.Pass.EarnedPoints, Steps()[2]));

        List<(VexelPassRewardStatus, VexelPassRewardStatus)> Steps() =>
            [.. season.Pass.AnchorsData.Select(anchor => (anchor.FreePassRewardsStatus, anchor.GoldenPassRewardsStatus))];
    }

    [Fact]
    public void BuyingTheGoldenPassOpensItsPrizesAndKeepsAdsAway()
    {
        using var season = new SeasonGame { Record = ThreeSteps() }.Visit(Day);
        // Reaches the first step but not the second: buying the pass opens golden prizes only
        // where the points suffice.
        season.Pass.AddPoints(100);
        season.Game.Get<IStoreProvider>().BuyProduct("golden_pass_winter");
        season.Game.Test.Step(2);
        season.Game.Test.Click("Pay");
        season.Game.Test.Run(1);

        Assert.Equal((true, Unlocked, Locked), (
            season.Pass.IsGoldenPassActive, season.Pass.GetAnchorData(0).GoldenPassRewardsStatus,
            season.Pass.GetAnchorData(1).GoldenPassRewardsStatus));
        Assert.True(season.Game.Get<NoAdsProvider>().NoAdsEnabled);

        // The golden pass of a winter season holds in every winter.
        season.Record = null;
        // The season in which the pass was bought ended on 1 March, so ownership has to outlast
        // that season's dates.
        season.Visit(new DateTime(2027, 12, 24));
        Assert.True(season.Pass.IsGoldenPassActive);
    }

    [Fact]
    public void TheGoldenPassKeepsAdsAwayInEverySceneUntilItIsOver()
    {
        using var season = new SeasonGame(ownsGoldenPass: true) { Record = ThreeSteps() }.Visit(Day);
        var ads = season.Game.Get<NoAdsProvider>();
        Assert.True(ads.NoAdsEnabled);
        List<bool> changes = [];
        // Records each change, so a status that dropped and came back during a scene change would
        // show up as false, true.
        ads.OnNoAdsStatusChanged += changes.Add;

        season.Game.LoadWithWindows();
        season.Game.Test.Step(3);
        season.Visit(Day.AddDays(1));
        Assert.Empty(changes);

        // The date is past the season's end, and the loss of the pass must be announced exactly
        // once.
        season.Visit(Day.AddYears(1));
        Assert.Equal([false], changes);
    }

    [Theory]
    [InlineData("prize", false)]
    [InlineData("prize", true)]
    [InlineData("task", false)]
    [InlineData("task", true)]
    public void WhatIsClaimedDuringAnAdIsGivenOnceAndStaysWhenTheSceneEndsMeanwhile(string claimed, bool isLeft)
    {
        // Interstitials are switched on by a remote record, since the test needs an ad between the
        // claim and the payment.
        using var season = new SeasonGame(prepare: runtime => runtime.SetRemoteRecords(
            """{ "AdsConfig": { "correctParseMarker": true, "showInterstitial": true } }"""));
        season.Record = ThreeSteps();
        season.Visit(Day);
        season.Pass.AddPoints(100);
        // With both counters at 2, the next claim is the third, whichever kind the case uses.
        var run = season.Game.Get<VexelPassRun>();
        (run.RewardClaims, run.TaskClaims) = (2, 2);

        // Each third one comes after an ad.
        Claim();
        // A second claim of the same thing while the first still waits for its ad; it must not pay
        // again.
        Claim();
        season.Game.Test.Step(2);
        Assert.Equal((0, 100), (season.Game.Apples(), season.Pass.EarnedPoints));
        if (isLeft)
        {
            // Leaves the scene while the ad is pending and claims once more in the new one, which
            // must not add a second payment.
            season.Visit();
            Claim();
        }

        season.Game.Test.Run(15);
        // The prize is one apple and leaves the points at 100, as the first step isn't the
        // repeatable one. The task adds its 7 points and no apple.
        Assert.Equal(claimed == "prize" ? (1, 100) : (0, 107), (season.Game.Apples(), season.Pass.EarnedPoints));

        void Claim()
        {
            if (claimed == "prize")
                season.Pass.ClaimReward(0, golden: false);
            else
                season.DailyTasks.Claim(season.DailyTasks.TasksData.Single());
        }
    }

    [Fact]
    public void ThePassWaitsForItsFirstDayAndForTheEndOfTheTutorial()
    {
        using var season = new SeasonGame();
        season.Game.Get<GlobalDataHolder>().Data.isTutorialActive = true;
        season.Visit(new DateTime(2026, 11, 30, 23, 0, 0));
        var icon = season.Game.Get<VexelPassFlow>();
        // An hour before the first day the pass is known but hasn't started.
        Assert.True(season.Pass is { HasPass: true, IsStarted: false });

        season.Now = new DateTime(2026, 12, 1, 0, 1, 0);
        season.Game.Test.Step(2);
        // The first day has come, yet the tutorial alone holds back the start, the icon and the
        // tasks.
        Assert.Equal((false, false, 0), (season.Pass.IsStarted, icon.CanShowIcon, season.DailyTasks.TasksData.Count));

        season.Game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        season.Game.Test.Step(2);
        Assert.Equal((true, true, 4), (season.Pass.IsStarted, icon.CanShowIcon, season.DailyTasks.TasksData.Count));
    }

    [Fact]
    public void AGoldenMemberGetsHisApplesOnceADayAlsoWhenTheAlertIsSweptAway()
    {
        using var season = new SeasonGame(ownsGoldenPass: true).Visit(Day);
        var bonus = season.Game.Get<VexelPassDailyBonus>();
        season.Game.Test.Await(season.Pass.UntilKnown(CancellationToken.None));
        // Both calls are made before either is awaited. The first ends with true when its alert
        // closes, the second with false, so 50 apples are paid and not 100.
        var (first, second) = (bonus.TryGiveDailyBonus(), bonus.TryGiveDailyBonus());

        // The alert must open within the call, or the player could open another window first.
        Assert.True(season.Game.Windows().IsOpen(WindowType.AlertPopup));
        season.Game.Windows().CloseWindow(WindowType.AlertPopup);
        Assert.Equal((true, false), (season.Game.Test.Await(first), season.Game.Test.Await(second)));
        Assert.Equal(50, season.Game.Apples());

        // The next day begins in the open scene.
        season.Now += TimeSpan.FromDays(1);
        season.Game.Test.Step(3);
        season.Game.Test.Click("BUTTON_OK");
        season.Game.Test.Step(2);
        Assert.Equal((100, false), (season.Game.Apples(), season.Pass.CanGiveDailyGoldenAppleBonus()));
    }

    [Fact]
    public void AClockThatGoesBackAndForthBringsNoApplesTwiceAndOneThatStoodAheadShutsNobodyOut()
    {
        using var season = new SeasonGame(ownsGoldenPass: true).Visit(Day);
        // Days 0 and 1 pay nothing when they come again, but day 2 pays although day 20 was paid
        // before it. Comparing with the last paid day alone, by "later than" or by "other than",
        // would fail one of these.
        foreach (var (days, apples) in (ReadOnlySpan<(int, int)>)[(0, 50), (1, 100), (0, 100), (1, 100), (20, 150), (2, 200), (3, 250)])
        {
            season.Visit(Day.AddDays(days));
            season.Pass.GiveDailyGoldenAppleBonus();
            // The day stands on both sides only so that a failure names it.
            Assert.Equal((days, apples), (days, season.Game.Apples()));
        }
    }

    [Fact]
    public void WhatAnEndedSeasonOwesIsPaidWithTheNewsAndShownAfterIt()
    {
        using var season = new SeasonGame();
        season.Visit(Day, scene => scene.Container.Bind<PrizeShow>().AndInterfaces());
        season.Save.endedPasses =
        [
            new()
            {
                passStartDate = "01.09.2026",
                eventOverTextKey = "WINTER_2027_PASS_EVENT_OVER_TEXT",
                freeRewards = [new() { id = PayoutId.GoldenApple, count = 30 }, new() { id = PayoutId.GoldenApple, count = 20 }],
            },
        ];

        season.Game.Get<VexelPassDailyBonus>().TryCompletePass();
        season.Game.Test.Run(0.5f);
        // The apples are already there while only the news is open. The panel after it merely
        // shows them, as the unchanged 50 further down proves.
        Assert.Equal((50, "AlertPopup"), (season.Game.Apples(), season.Game.ShownWindows()));
        season.Game.Windows().CloseWindow(WindowType.AlertPopup);
        season.Game.Test.Run(2);
        Assert.Equal((50, "SimpleRewardPanel"), (season.Game.Apples(), season.Game.ShownWindows()));
        // The 30 and the 20 are shown as one sum.
        Assert.Contains("X50", season.Game.Test.Texts());
    }

    /// <summary>
    /// Dates are written day first. The single daily task lets a test pick it with Single, and its
    /// 7 points can't be mistaken for a step's 100.
    /// </summary>
    private static string ThreeSteps() => SeasonGame.Text(new()
    {
        startDate = "01.12.2026",
        endDate = "01.03.2027",
        goldenPassProductId = "golden_pass_winter",
        anchors = SeasonGame.Steps(3, (_, _) => new() { id = PayoutId.GoldenApple, count = 1 }),
        dailyTasks = [new() { type = TaskType.OpenGame, count = 1, points = 7, descriptionKey = "PASS_DAILY_1" }],
    });
}
