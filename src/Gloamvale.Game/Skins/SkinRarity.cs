/*
 * Grades skins; boxes draw only from the first three grades.
 */
namespace Gloamvale.Game.Skins;

public enum SkinRarity
{
    UNCOMMON = 0,
    RARE = 1,
    EPIC = 2,
    DEFAULT = 3,
}
