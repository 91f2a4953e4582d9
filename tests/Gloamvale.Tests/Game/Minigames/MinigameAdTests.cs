/*
 * Switches ads on in the records and checks that they come at the right moments around two
 * mini-games. The bugs show a banner during the round and an ad after it is left. The cameras have
 * an ad before the round and another after the win. After each game the level must be back and the
 * banner gone.
 */
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>Ads around mini-games, which the built-in records have switched off.</summary>
public sealed class MinigameAdTests
{
    [Fact]
    public void AdsFrameTheBugsAndTheCamerasAndNoneStaysBehind()
    {
        using var game = MinigameTesting.LevelWithRecords(runtime =>
        {
            runtime.ChangeRecord("AdsConfig", ads =>
            {
                ads["showInterstitial"] = true;
                ads["showBanner"] = true;
                // Set to 0 together with adFreeSessions, so that neither holds an ad back during
                // this short test.
                ads["interstitialInterval"] = 0;
                ads["adFreeSessions"] = 0;
            });
            runtime.ChangeRecord("MinigamesConfig", record =>
                (record["bugs"]!["adBannerEnabled"], record["bugs"]!["adInterstitialLoseEnabled"]) = (true, true));
        });
        var ads = game.Get<IAdvertisementHandler>();

        game.Play("begin Bugs\nwait 3");
        Assert.True(ads.IsShowBanner);
        game.Play("press L");
        SitOutTheAd();
        AssertAllIsOver();

        game.Play("begin PoliceCameras");
        SitOutTheAd();
        game.Play("win\nwait 3");
        Assert.True(ads.IsShowBanner);
        SitOutTheAd();
        game.Play("until window MinigamePoliceCamerasReward\nwait 4\npress Escape\nwait 0.5");
        AssertAllIsOver();

        void SitOutTheAd()
        {
            // Waiting for the beginning comes first. Otherwise the wait for the end would be over
            // at once if the ad hadn't opened yet.
            game.Test.Until(() => ads.IsShowInterstitial);
            game.Test.Until(() => !ads.IsShowInterstitial);
            game.Test.Run(0.5f);
        }

        void AssertAllIsOver()
        {
            game.AssertTheLevelIsBack();
            Assert.False(ads.IsShowBanner);
        }
    }
}
