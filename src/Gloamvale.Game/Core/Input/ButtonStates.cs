/*
 * Three sets of states, one for each HUD button whose offer changes. InputSystem hands them to its
 * listeners, and zero, the default, means that nothing is offered.
 */
namespace Gloamvale.Game.Core.Input;

/// <summary>What the context button offers.</summary>
public enum SpecialButtonStates
{
    Inactive = 0,
    Interact = 1,
    Locked = 2,
    UseKey = 3,
    UseFaucet = 4,
    ReloadGun = 5,
    ReloadTrap = 6,
    Fire = 7,
    Shop = 8,
    Binocular = 9,
    SecretQuest = 10,
    InteractHomeDoor = 11,
    TakeItem = 12,
    UseWeapon = 13,
}

public enum ThrowButtonStates
{
    Inactive = 0,
    Throw = 1,
    ViewInfo = 2,
}

public enum ChangeGunRegimeButtonStates
{
    Disable = 0,
    Apple = 1,
    Cryoblaster = 2,
}
