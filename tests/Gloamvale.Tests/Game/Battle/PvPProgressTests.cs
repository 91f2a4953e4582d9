/*
 * Checks how weapons are unlocked, used up and put into slots, and how rewards are paid for
 * matches. PvPLoadoutRules and PvPProgressRules work directly on save data passed by reference;
 * PvPProgress applies such rules inside a running game, and PvPArmoury turns a pick in the menu
 * into an ad, a placing or a putting away. Masks hold one bit for each weapon, and the bit 256 is
 * set even in an empty save.
 */
using Gloamvale.Game.Battle;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Online.Logging;
using static Gloamvale.Game.Battle.Rules.PvPWeaponId;

namespace Gloamvale.Tests.Game.Battle;

public sealed class PvPProgressTests
{
    private static readonly PvPRemoteConfig Rewards = new() { pvp_reward_win = 50, pvp_reward_loss = 5, pvp_reward_daily_cap = 120 };

    [Fact]
    public void AWeaponLastsForItsBattlesAndKeepsItsSlot()
    {
        var data = new PvPSaveData();
        Assert.Equal((256, 256), (PvPLoadoutRules.BattleMask(data), PvPProgressRules.AvailableMask(data)));

        PvPProgressRules.Unlock(ref data, Shocker, 3);
        // A shorter unlock neither replaces the longer one nor adds to it: the loop below finds
        // exactly three battles.
        PvPProgressRules.Unlock(ref data, Shocker, 1);
        Assert.Equal([Shocker, null, null], PvPLoadoutRules.Slots(data));

        PvPLoadoutRules.Assign(ref data, 1, null);
        // A battle costs only the weapons in its mask, so the shocker keeps its three.
        PvPProgressRules.ConsumeBattle(ref data, PvPWeapons.Bit(Lightsaber));
        for (var battle = 0; battle < 3; battle++)
        {
            Assert.Equal(256 + 8, PvPLoadoutRules.BattleMask(data));
            PvPProgressRules.ConsumeBattle(ref data, PvPLoadoutRules.BattleMask(data));
        }
        Assert.Equal([Shocker, null, null], PvPLoadoutRules.Slots(data));
        // The used-up weapon still has its slot but no longer goes into battle.
        Assert.Equal(256, PvPLoadoutRules.BattleMask(data));
    }

    [Fact]
    public void WeaponsChangeSlotsAndAnUnknownOneLeavesItsSlotEmpty()
    {
        // The save itself is irregular, with an unknown number and one entry more than there are
        // slots.
        var data = new PvPSaveData { loadout = [(int)EggGun, 99, (int)Lightsaber, 0] };
        PvPLoadoutRules.Assign(ref data, 1, AppleGun);
        // The egg gun moves out of slot 0 and is not doubled. Below, slot 3 does not exist and the
        // lightsaber takes no slot, so both calls place nothing.
        PvPLoadoutRules.Assign(ref data, 2, EggGun);
        PvPLoadoutRules.Assign(ref data, 3, Shocker);
        PvPLoadoutRules.Assign(ref data, 0, Lightsaber);
        Assert.Equal([null, AppleGun, EggGun], PvPLoadoutRules.Slots(data));
    }

    /// <summary>
    /// A draw pays as much as a loss, even if the host left, but whoever gives up gets nothing.
    /// </summary>
    [Theory]
    [InlineData(PvPLocalOutcome.Win, "opponent_left", 50)]
    [InlineData(PvPLocalOutcome.Draw, "host_left", 5)]
    [InlineData(PvPLocalOutcome.Loss, "Captures", 5)]
    [InlineData(PvPLocalOutcome.Loss, "Forfeit", 0)]
    [InlineData(PvPLocalOutcome.None, "", 0)]
    public void TheRewardOfAMatchDependsOnHowItEnded(PvPLocalOutcome outcome, string reason, int reward) =>
        Assert.Equal(reward, PvPProgressRules.RewardFor(outcome, reason, 50, 5));

    [Fact]
    public void ADayPaysUpToItsLimitAndARestartForgetsNothing()
    {
        using var folder = new TempFolder();
        using (var game = new TestGame(folder.Path, startServices: false))
        {
            var (start, progress) = (game.Get<IApplesHolder>().GetGoldenApplesCount(), game.Get<PvPProgress>());
            // Two wins make 100 of the 120 allowed, so the third pays 20 and the fourth 0; the
            // flag tells that the limit cut the reward.
            Assert.Equal([new(50, false), new(50, false), new(20, true), new(0, true)], Enumerable.Range(0, 4).Select(_ => Win(game)));
            Assert.Equal(start + 120, game.Get<IApplesHolder>().GetGoldenApplesCount());
            // The day's limit is used up, but the flag stays false because a forfeit had nothing
            // to cut.
            Assert.Equal(new(0, false), progress.FinishMatch(PvPLocalOutcome.Loss, "Forfeit", Rewards));
            // One more frame runs before the game closes; the next game must then find the day's
            // total in the same folder.
            game.Test.Step();
        }

        using var next = new TestGame(folder.Path, startServices: false);
        Assert.Equal(new(0, true), Win(next));

        static PvPRewardGrant Win(TestGame game) => game.Get<PvPProgress>().FinishMatch(PvPLocalOutcome.Win, "Captures", Rewards);
    }

    [Fact]
    public void TheDaysLimitOfRewardsBeginsAnewAtMidnight()
    {
        var (data, evening) = (new PvPSaveData(), new DateTime(2026, 12, 31, 23, 59, 59, DateTimeKind.Utc));
        Assert.Equal(new(120, true), PvPProgressRules.Grant(ref data, evening, 200, 120));
        // One second later is a new day in UTC, so the 120 already paid no longer count.
        Assert.Equal(new(50, false), PvPProgressRules.Grant(ref data, evening.AddSeconds(1), 50, 120));
        // A limit of 0 means no limit.
        Assert.Equal(new(500, false), PvPProgressRules.Grant(ref data, evening.AddSeconds(1), 500, 0));
    }

    [Fact]
    public void AnAdBringsAWeaponOnlyWhenItIsWatched()
    {
        using var game = new TestGame();
        var progress = game.Get<PvPProgress>();
        // Left running on purpose: the second request arrives while this ad is being shown and is
        // refused.
        var watched = progress.UnlockWithAdAsync(CryoBlaster, 5);
        Assert.False(game.Test.Await(progress.UnlockWithAdAsync(EggGun, 5)));
        Assert.True(game.Test.Await(watched));
        Assert.Equal((5, 0), (progress.MatchesLeft(CryoBlaster), progress.MatchesLeft(EggGun)));
    }

    [Fact]
    public void TheFirstWeaponThatAnAdBringsStaysWhereItWasPut()
    {
        using var game = new TestGame();
        var progress = game.Get<PvPProgress>();
        var armoury = new PvPArmoury(progress, game.Get<PvPConfigSource>(), game.Get<PvPLog>());

        // Unlocking puts a new weapon into a free slot by itself. The pick must not take that for
        // a second choice of the same weapon and remove it again.
        Assert.True(game.Test.Await(armoury.Pick(0, CryoBlaster)));
        Assert.Equal(CryoBlaster, progress.Loadout[0]);
        Assert.True(game.Test.Await(armoury.Pick(0, CryoBlaster)));
        Assert.Null(progress.Loadout[0]);
    }

    [Fact]
    public void AWeaponWhoseBattlesHaveRunOutIsPutAwayAsAnyOther()
    {
        using var game = new TestGame();
        var progress = game.Get<PvPProgress>();
        var armoury = new PvPArmoury(progress, game.Get<PvPConfigSource>(), game.Get<PvPLog>());
        game.Test.Await(armoury.Pick(1, CryoBlaster));
        // Ends only because the weapon sits in a slot and is therefore in the mask that each
        // battle uses up.
        while (progress.IsAvailable(CryoBlaster))
            progress.EnterBattle(progress.BattleWeaponMask);

        // An ad here would make the weapon available again, which the next line rules out.
        Assert.True(game.Test.Await(armoury.Pick(1, CryoBlaster)));
        Assert.Equal((null, false), (progress.Loadout[1], progress.IsAvailable(CryoBlaster)));
    }
}
