using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.State;
using static Gloamvale.Game.Core.Input.SpecialButtonStates;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Decides what the player's presses do. The HUD shows it, and passes the presses on.</summary>
public sealed class PlayerPresses(InputSystem input, PlayerInteractSystem hands, IPlayerStateReader player)
{
    private static readonly Key[] UseKeys = [Key.E, Key.MouseLeft, Key.PadWest, Key.PadRightTrigger];

    // These don't use things: a press that just misses a thing must neither fire nor click an empty gun.
    private static readonly Key[] WeaponKeys = [Key.MouseLeft, Key.PadRightTrigger];
    private static readonly Key[] ReloadKeys = [Key.R, .. WeaponKeys];

    private bool IsFree => !player.HasState(PlayerState.IsControlDisabled);

    /// <summary>What presses the special button while it offers that.</summary>
    public static Key[] KeysOf(SpecialButtonStates offer) => offer switch
    {
        ReloadGun or ReloadTrap => ReloadKeys,
        Fire or UseWeapon => WeaponKeys,
        _ => UseKeys,
    };

    public void Special(SpecialButtonStates offer)
    {
        if (IsFree)
            ActionOf(offer)?.Invoke();
    }

    public void Sit()
    {
        if (IsFree)
            input.OnSitInvoke();
    }

    public void Jump()
    {
        if (IsFree)
            input.OnJumpInvoke();
    }

    public void StartThrow()
    {
        if (IsFree)
            input.OnThrowStartInvoke();
    }

    /// <summary>Heard even without control, as the charge would otherwise go on for ever.</summary>
    public void EndThrow() => input.OnThrowEndInvoke();

    public void ViewInfo()
    {
        if (IsFree)
            input.OnViewInfoInvoke();
    }

    public void ChangeGunMode()
    {
        if (IsFree)
            input.ChangeGunRegimeInvoke();
    }

    private Action? ActionOf(SpecialButtonStates offer) => offer switch
    {
        Interact or Locked or UseKey or UseFaucet or TakeItem => input.OnInteractInvoke,
        UseWeapon => input.OnUseWeaponInvoke,
        Fire => input.OnFireInvoke,
        ReloadGun => input.OnReloadGunInvoke,
        ReloadTrap => input.OnReloadTrapInvoke,
        SecretQuest => input.OnSecretQuestInvoke,
        InteractHomeDoor => input.OnHomeDoorInvoke,
        SpecialButtonStates.Shop when hands.PlayerRaycaster.FoundTarget is { } shop => () => input.InvokeShopInteract(shop),
        _ => null,
    };
}
