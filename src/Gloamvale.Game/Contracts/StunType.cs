/*
 * Tells the kinds of stun apart by fixed numbers; an unset value reads as None.
 */
namespace Gloamvale.Game.Contracts;

public enum StunType
{
    None = 0,
    Freeze = 1,
    Shocked = 2,
    Hit = 3,
    SlowDown = 4,
    Exploded = 5,
    BrokenNeck = 6,
    UnicornHit = 7,
    ChickenHit = 8,
    DuckHit = 9,
    Minecraft = 10,
    Catch = 11,
}
