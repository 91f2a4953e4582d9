/*
 * Maps the items and weapons of a match to the story's item types, from which callers get a model;
 * an item without an entry gives None.
 */
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Battle.Pickups;

/// <summary>The things of a match are those of the story.</summary>
public static class PvPItemLooks
{
    /// <summary>
    /// Goes by way of the weapon's item. No team is known here, so base A stands in, and a saber
    /// comes out red whoever owns it.
    /// </summary>
    public static ItemType KindOf(PvPWeaponId weapon) => KindOf(PvPInventoryRules.ItemOf(weapon), PvPBase.A);

    /// <summary>The saber's blade has its owner's colour.</summary>
    public static ItemType KindOf(PvPItemId item, PvPBase team) => item switch
    {
        PvPItemId.AppleGun => ItemType.AppleGun,
        PvPItemId.CryoBlaster => ItemType.Blaster,
        PvPItemId.ChakraGun => ItemType.ChakraGun,
        PvPItemId.Apple => ItemType.Apple,
        PvPItemId.Battery => ItemType.Battery,
        PvPItemId.Shocker => ItemType.Shocker,
        PvPItemId.EggGun => ItemType.EggGun,
        PvPItemId.FlowerGun => ItemType.FlowerGun,
        PvPItemId.BubbleGun => ItemType.BubbleGun,
        PvPItemId.StickyGun => ItemType.Gun,
        PvPItemId.StickyDart => ItemType.StickyBullet,
        PvPItemId.Lightsaber => team == PvPBase.B ? ItemType.LightSaberBlue : ItemType.LightSaberRed,
        _ => ItemType.None,
    };
}
