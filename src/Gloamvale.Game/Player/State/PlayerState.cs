/*
 * Gives each state a bit of its own, so that several hold at once: IsGrounded with CarryItem is
 * 0x2 | 0x8 = 0xA. Stored values depend on these numbers, so a new flag needs an unused bit.
 */
namespace Gloamvale.Game.Player.State;

/// <summary>What the player is doing. Quest graphs store these values.</summary>
[Flags]
public enum PlayerState
{
    None = 0,
    IsSitting = 0x1,
    IsGrounded = 0x2,
    IsJumping = 0x4,
    CarryItem = 0x8,
    CanTakeItem = 0x10,
    IsHidingItem = 0x20,
    IsSwipingItem = 0x40,
    IsDroppingItem = 0x80,
    IsCaught = 0x100,
    IsInHouse = 0x200,
    IsJumpDisabled = 0x400,
    IsControlDisabled = 0x800,
    IsFrozen = 0x1000,
    IsDangerousZone = 0x2000,
    IsPlayerInSafeZone = 0x4000,
    IsThrowing = 0x8000,
    IsInitialized = 0x10000,
    CanTakeOtherItem = 0x20000,
    IsTakingItemFromInventory = 0x40000,
    IsCanNotStartCinematic = 0x80000,
    IsItemInUse = 0x100000,
}
