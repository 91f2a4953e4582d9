using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>Where the player fills the places of his loadout.</summary>
public sealed class PvPArmoury(PvPProgress progress, PvPConfigSource configs, PvPLog log)
{
    private int UnlockMatches => configs.Current.pvp_weapon_unlock_matches;

    /// <summary>The first is the saber, which everybody has.</summary>
    public IEnumerable<PvPLoadoutCell> Loadout => progress.Loadout.Prepend(PvPWeaponId.Lightsaber).Select(weapon => CellOf(weapon));

    /// <summary>All that there is for a place, in the order of the table.</summary>
    public IEnumerable<PvPLoadoutCell> ChoiceFor(int place) =>
        PvPWeapons.Unlockable.Select(weapon => CellOf(weapon, check: progress.Loadout[place] == weapon));

    /// <summary>Puts the weapon there, or away if it is there already. One that the player lacks has to be unlocked first.</summary>
    /// <returns>False when the player still lacks it.</returns>
    public async Task<bool> Pick(int place, PvPWeaponId weapon)
    {
        // Asked first: a weapon that has just been unlocked may fill the place by itself.
        var isThere = progress.Loadout[place] == weapon;
        if (!isThere && !progress.IsAvailable(weapon) && !await Unlock(weapon))
            return false;

        progress.SetLoadout(place, isThere ? null : weapon);
        return true;
    }

    private PvPLoadoutCell CellOf(PvPWeaponId? weapon, bool check = false)
    {
        var (isAvailable, matchesLeft) = weapon is { } known ? (progress.IsAvailable(known), progress.MatchesLeft(known)) : default;
        return PvPLoadoutCell.For(weapon, isAvailable, matchesLeft, UnlockMatches, check);
    }

    private async Task<bool> Unlock(PvPWeaponId weapon)
    {
        try
        {
            var isUnlocked = await progress.UnlockWithAdAsync(weapon, UnlockMatches);
            log.Info($"battle screen: unlock {weapon} by ad -> {isUnlocked}");
            return isUnlocked;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            log.Error($"battle screen: unlock {weapon} failed {error.GetType().Name}: {error.Message}");
            return false;
        }
    }
}
