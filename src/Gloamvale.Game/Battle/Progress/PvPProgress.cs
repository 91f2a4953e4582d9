/*
 * Applies the rules of weapons and rewards to the player's saved data, and logs what came of it.
 * The rules themselves are static and change the data by reference; this class adds the clock, the
 * ads, the apples and the settlement. A match takes battles off in EnterBattle and is paid in
 * FinishMatch, while UnlockWithAdAsync brings new battles.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Progress;

/// <summary>The player's weapons for matches, and the apples that these bring him.</summary>
public sealed class PvPProgress(
    PvPSavesHolder saves, IApplesHolder apples, Settlement settlement, TimeHelper time, IAdvertisementHandler ads, Scheduler scheduler,
    PvPLog log)
{
    public ushort AvailableWeaponMask => PvPProgressRules.AvailableMask(saves.Data);

    /// <summary>The weapons that the player takes into a battle.</summary>
    public ushort BattleWeaponMask => PvPLoadoutRules.BattleMask(saves.Data);

    /// <summary>
    /// Always three slots, null where empty. A chosen weapon stays here when its battles run out;
    /// only BattleWeaponMask leaves it out.
    /// </summary>
    public IReadOnlyList<PvPWeaponId?> Loadout => PvPLoadoutRules.Slots(saves.Data);

    public bool IsAvailable(PvPWeaponId weapon) => PvPProgressRules.IsAvailable(saves.Data, weapon);

    public int MatchesLeft(PvPWeaponId weapon) => PvPProgressRules.MatchesLeft(saves.Data, weapon);

    public void SetLoadout(int slot, PvPWeaponId? weapon)
    {
        PvPLoadoutRules.Assign(ref saves.Data, slot, weapon);
        log.Info($"loadout: slot {slot} = {weapon?.ToString() ?? "-"}, battle mask={BattleWeaponMask}");
    }

    /// <summary>Each weapon that is taken along has one battle less.</summary>
    public void EnterBattle(ushort used)
    {
        // A weapon on its last battle is dropped from the unlocks. The saber's bit costs nothing,
        // as Unlock never gives it an entry.
        PvPProgressRules.ConsumeBattle(ref saves.Data, used);
        log.Info($"unlock: battle entered, mask now={AvailableWeaponMask}");
    }

    /// <summary>Pays the match. Call it once for each.</summary>
    public PvPRewardGrant FinishMatch(PvPLocalOutcome outcome, string reason, PvPRemoteConfig config)
    {
        var reward = PvPProgressRules.RewardFor(outcome, reason, config.pvp_reward_win, config.pvp_reward_loss);
        var grant = default(PvPRewardGrant);
        // The first action counts the reward towards the day and fills grant, which the second
        // pays out, so their order matters. With a cap of 50 and 40 had today, a reward of 20 pays
        // 10 and is marked as capped; the next pays 0, and no apples are added.
        settlement.Settle(
            () => grant = PvPProgressRules.Grant(ref saves.Data, time.NowDateTime, reward, config.pvp_reward_daily_cap),
            () =>
            {
                if (grant.Amount > 0)
                    apples.AddGoldenApples(grant.Amount, ResourceItemType.Play, ItemId.PvPMatch);
            });
        log.Info(
            $"reward: outcome={outcome} reason={reason} reward={reward} {grant} "
            + $"today={saves.Data.rewardToday}/{config.pvp_reward_daily_cap} mask={AvailableWeaponMask}");
        return grant;
    }

    /// <summary>True when the player has watched the ad to its end and has the weapon.</summary>
    public async Task<bool> UnlockWithAdAsync(PvPWeaponId weapon, int matches)
    {
        log.Info($"unlock: rewarded ad for {weapon}");
        if (!await ads.WatchRewarded(AdPlacement.pvp_weapon_unlock, RewardedState.PvPWeaponUnlock, scheduler))
        {
            log.Info($"unlock: ad for {weapon} not watched to the end");
            return false;
        }

        // Reached only after the whole ad. The larger number counts: with 5 battles left, an offer
        // of 3 leaves 5.
        PvPProgressRules.Unlock(ref saves.Data, weapon, matches);
        log.Info($"unlock: {weapon} for {MatchesLeft(weapon)} matches");
        return true;
    }
}
