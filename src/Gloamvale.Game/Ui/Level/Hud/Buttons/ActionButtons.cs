using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Buttons;

public sealed class SpecialActionButtonController() : HudActionButtons<SpecialButtonStates>(
    (SpecialButtonStates.Inactive, HudIcons.Press, "HUD_USE"),
    (SpecialButtonStates.Interact, HudIcons.Press, "HUD_USE"),
    (SpecialButtonStates.Locked, Icons.Lock, "HUD_LOCKED"),
    (SpecialButtonStates.UseKey, HudIcons.Key, "HUD_UNLOCK"),
    (SpecialButtonStates.UseFaucet, HudIcons.Valve, "HUD_TURN"),
    (SpecialButtonStates.ReloadGun, HudIcons.Reload, "HUD_RELOAD"),
    (SpecialButtonStates.ReloadTrap, HudIcons.Reload, "HUD_RECHARGE"),
    (SpecialButtonStates.Fire, HudIcons.Aim, "HUD_FIRE"),
    (SpecialButtonStates.Shop, HudIcons.Basket, "HUD_SHOP"),
    (SpecialButtonStates.Binocular, HudIcons.Binocular, "HUD_LOOK"),
    (SpecialButtonStates.SecretQuest, Icons.Question, "HUD_SECRET"),
    (SpecialButtonStates.InteractHomeDoor, Icons.Home, "HUD_HOME"),
    (SpecialButtonStates.TakeItem, HudIcons.Hand, "HUD_TAKE"),
    (SpecialButtonStates.UseWeapon, HudIcons.Swing, "HUD_SWING"))
{
    public override void SetState(SpecialButtonStates state)
    {
        Button.Keys = PlayerPresses.KeysOf(state);
        base.SetState(state);
    }
}

public sealed class ThrowButtonController() : HudActionButtons<ThrowButtonStates>(
    (ThrowButtonStates.Inactive, HudIcons.Throw, "HUD_THROW"),
    (ThrowButtonStates.Throw, HudIcons.Throw, "HUD_THROW"),
    (ThrowButtonStates.ViewInfo, Icons.Info, "HUD_INFO")), IUpdate
{
    private bool _isCharging;

    public event Action? OnPointerDown;

    public event Action? OnPointerUp;

    public event Action? OnViewInfo;

    /// <summary>Whoever takes something in hand to throw it holds the button down before it is there.</summary>
    public void Update()
    {
        if (IsCurrentStateEqual(ThrowButtonStates.Throw) && !Button.IsPressed)
            Runtime.Interface.PressWithHeldKeys(Button);
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        Button.Released += Release;
        AddOnClick(ThrowButtonStates.Throw, () =>
        {
            _isCharging = true;
            OnPointerDown?.Invoke();
        });
    }

    // A charge is ended whatever the state has become meanwhile, or it would go on for ever.
    private void Release()
    {
        (var wasCharging, _isCharging) = (_isCharging, false);
        if (wasCharging)
            OnPointerUp?.Invoke();
        else if (IsCurrentStateEqual(ThrowButtonStates.ViewInfo))
            OnViewInfo?.Invoke();
    }
}

public sealed class ChangeGunRegimeButtonController() : HudActionButtons<ChangeGunRegimeButtonStates>(
    (ChangeGunRegimeButtonStates.Apple, Icons.WhiteApple, "HUD_GUN_APPLES"),
    (ChangeGunRegimeButtonStates.Cryoblaster, HudIcons.Snow, "HUD_GUN_MODE"));

public enum ChangeRegimeButtonStates
{
    Disable = 0,
    Enable = 1,
}

/// <summary>For a mode that lasts while the button is held.</summary>
public sealed class ChangeGunRegimeButton() : HudActionButtons<ChangeRegimeButtonStates>(
    (ChangeRegimeButtonStates.Enable, HudIcons.Reload, "HUD_GUN_MODE"))
{
    public event Action? OnPointerDown;

    public event Action? OnPointerUp;

    protected override void OnAttach()
    {
        base.OnAttach();
        Button.Pressed += () => OnPointerDown?.Invoke();
        Button.Released += () => OnPointerUp?.Invoke();
    }
}

public sealed class SitButtonController : HudActionButtons<SitButtonController.SitStates>
{
    public SitButtonController() : base((SitStates.SitDown, HudIcons.Crouch, "HUD_CROUCH"), (SitStates.StandUp, HudIcons.Jump, "HUD_STAND"))
    {
        IsInactiveAllowed = false;
        OnButtonPress += () => SetState(State == SitStates.SitDown ? SitStates.StandUp : SitStates.SitDown);
    }

    public enum SitStates
    {
        SitDown = 0,
        StandUp = 1,
    }
}
