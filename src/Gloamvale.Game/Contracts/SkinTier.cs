/*
 * Numbers three skin tiers from 1, so an unset value reads as none.
 */
namespace Gloamvale.Game.Contracts;

public enum SkinTier
{
    none = 0,
    skin_tier1 = 1,
    skin_tier2 = 2,
    skin_tier3 = 3,
}
