using System.Globalization;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Menu;

/// <summary>How a weapon of the loadout or of the picker is shown. A place without one invites to choose.</summary>
/// <param name="Ad">It is had for an ad, for so many matches.</param>
/// <param name="Clock">It is the player's for so many matches more.</param>
/// <param name="Check">It is in the place that is being filled.</param>
public readonly record struct PvPLoadoutCell(PvPWeaponId? Weapon, bool Ad, bool Clock, bool Check, string Count)
{
    public static PvPLoadoutCell For(PvPWeaponId? weapon, bool available, int matchesLeft, int unlockMatches, bool check = false)
    {
        var matches = available ? matchesLeft : unlockMatches;
        return weapon switch
        {
            null => new(null, false, false, false, ""),
            PvPWeaponId.Lightsaber => new(weapon, false, false, check, ""),
            _ => new(weapon, !available, available, check, matches.ToString(CultureInfo.InvariantCulture)),
        };
    }
}
