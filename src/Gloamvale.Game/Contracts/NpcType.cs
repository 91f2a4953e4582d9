/*
 * Tells the characters apart by fixed numbers, with None as the default.
 */
namespace Gloamvale.Game.Contracts;

public enum NpcType
{
    None = 0,
    Peter = 1,
    Neighbor = 2,
    MrCao = 3,
    Agatha = 4,
    Policeman = 5,
    Brancy = 6,
}
