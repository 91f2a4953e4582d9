/*
 * Follows a rewarded ad from the request to its outcome and gathers the handler's events in one
 * string, so that a missing, doubled or wrong event changes the text. The three cases are an ad
 * seen to its end, one that is skipped, and one requested offline.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Web;

namespace Gloamvale.Tests.Game.Core;

public sealed class AdTests
{
    /// <summary>No single key costs the reward: Escape leads to the button that does, and Enter presses it.</summary>
    [Theory]
    [InlineData(false, false, "reward")]
    [InlineData(false, true, "interrupted")]
    [InlineData(true, false, "")]
    public void ARewardComesOnceAndOnlyForAnAdThatRanToItsEnd(bool isOffline, bool skips, string expected)
    {
        using var game = new TestGame();
        var ads = game.Get<IAdvertisementHandler>();
        var told = "";
        ads.OnRewardedVideoRewardReceived += () => told += "reward";
        ads.OnRewardedVideoRewardInterrupted += () => told += "interrupted";
        ads.OnRewardedInterstitialRewardReceived += () => told += "wrong kind";
        game.Get<InternetCheckerController>().PretendOffline = isOffline;

        ads.ShowRewarded(AdPlacement.player_reborn, RewardedState.Reborn);
        // Asked for while the first ad is open, this one must neither pay a second reward nor
        // replace Reborn as the state.
        ads.ShowRewarded(AdPlacement.free_apples, RewardedState.Shop);
        game.Test.Run(1);
        if (skips)
            game.Test.Press(Key.Escape);
        game.Test.Run(0.5f);
        game.Test.Press(Key.Return);
        game.Test.Run(5);

        Assert.Equal((expected, isOffline ? RewardedState.Undefined : RewardedState.Reborn), (told, ads.RewardedState));
        // Whatever the outcome, the game's clock has to run at normal speed afterwards.
        Assert.Equal(1, game.Runtime.Clock.TimeScale);
    }
}
