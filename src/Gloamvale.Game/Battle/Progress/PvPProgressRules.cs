using System.Globalization;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Progress;

/// <param name="Amount">In golden apples.</param>
/// <param name="Capped">The day's limit has cut it.</param>
public readonly record struct PvPRewardGrant(int Amount, bool Capped)
{
    public override string ToString() => $"amount={Amount} capped={Capped}";
}

/// <summary>Which weapons a player may take along, for how many battles yet, and what a match earns him.</summary>
public static class PvPProgressRules
{
    public static string DayKey(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>A player who has left his team gets nothing.</summary>
    public static int RewardFor(PvPLocalOutcome outcome, string reason, int win, int loss) => outcome switch
    {
        PvPLocalOutcome.Win => Math.Max(0, win),
        PvPLocalOutcome.Loss when reason == nameof(MatchEndReason.Forfeit) => 0,
        PvPLocalOutcome.Loss or PvPLocalOutcome.Draw => Math.Max(0, loss),
        _ => 0,
    };

    /// <param name="data">Counts what the day has brought.</param>
    /// <param name="now">The player's own time.</param>
    /// <param name="reward">What the match is worth.</param>
    /// <param name="dailyCap">Below 1 there is none.</param>
    public static PvPRewardGrant Grant(ref PvPSaveData data, DateTime now, int reward, int dailyCap)
    {
        if (data.rewardDay != DayKey(now))
            (data.rewardDay, data.rewardToday) = (DayKey(now), 0);

        var amount = dailyCap < 1 ? reward : Math.Min(reward, Math.Max(0, dailyCap - data.rewardToday));
        data.rewardToday += amount;
        return new(amount, Capped: amount < reward);
    }

    public static bool IsAvailable(in PvPSaveData data, PvPWeaponId weapon) =>
        weapon == PvPWeaponId.Lightsaber || MatchesLeft(data, weapon) > 0;

    public static int MatchesLeft(in PvPSaveData data, PvPWeaponId weapon) =>
        data.unlocks?.Find(unlock => unlock.weapon == (int)weapon).matchesLeft ?? 0;

    public static ushort AvailableMask(in PvPSaveData data)
    {
        var mask = 0;
        foreach (var weapon in PvPWeapons.All)
            mask |= IsAvailable(data, weapon) ? PvPWeapons.Bit(weapon) : 0;
        return (ushort)mask;
    }

    /// <summary>Never takes battles away.</summary>
    public static void Unlock(ref PvPSaveData data, PvPWeaponId weapon, int matches)
    {
        if (weapon == PvPWeaponId.Lightsaber || matches < 1)
            return;

        var unlocks = data.unlocks ??= [];
        var unlock = new PvPWeaponUnlock { weapon = (int)weapon, matchesLeft = Math.Max(matches, MatchesLeft(data, weapon)) };
        var index = unlocks.FindIndex(each => each.weapon == (int)weapon);
        if (index < 0)
            unlocks.Add(unlock);
        else
            unlocks[index] = unlock;
    }

    /// <param name="data">Gives one battle of each weapon.</param>
    /// <param name="used">The mask of those that are taken along.</param>
    public static void ConsumeBattle(ref PvPSaveData data, ushort used)
    {
        if (data.unlocks is not { } unlocks)
            return;

        for (var i = unlocks.Count - 1; i >= 0; i--)
        {
            var (weapon, matchesLeft) = (unlocks[i].weapon, unlocks[i].matchesLeft);
            if ((used & PvPWeapons.Bit((PvPWeaponId)weapon)) == 0)
                continue;

            if (matchesLeft > 1)
                unlocks[i] = new() { weapon = weapon, matchesLeft = matchesLeft - 1 };
            else
                unlocks.RemoveAt(i);
        }
    }
}
