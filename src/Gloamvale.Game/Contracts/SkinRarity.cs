/*
 * Grades skins by number; an unset value reads as UNCOMMON, not DEFAULT.
 */
namespace Gloamvale.Game.Contracts;

public enum SkinRarity
{
    UNCOMMON = 0,
    RARE = 1,
    EPIC = 2,
    DEFAULT = 3,
}
