using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Core.Input.SpecialButtonStates;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

/// <summary>Joins the action buttons and the input hub: presses go in, and what the buttons offer comes back.</summary>
public sealed class HudControllerBar : HudBar<HudControllerBarView>
{
    private readonly InputSystem _input;
    private readonly SettingsHolder _settings;
    private readonly IPlayerStateReader _player;

    public HudControllerBar(
        HudControllerBarView view,
        IWindowHandler windows,
        HudHandler hud,
        InputSystem input,
        SettingsHolder settings,
        PlayerRaycaster ray,
        IPlayerStateReader player,
        ScreenHintsHandler? hints = null,
        ChaseSoundController? chase = null)
        : base(view, windows, hud)
    {
        (_input, _settings, _player) = (input, settings, player);
        hints?.SetScreenHints(view.ScreenHints);
        view.SitJumpBtn.OnSitPressed += IfFree(input.OnSitInvoke);
        view.SitJumpBtn.OnJumpPressed += IfFree(input.OnJumpInvoke);
        view.ThrowBtn.OnPointerDown += IfFree(input.OnThrowStartInvoke);
        view.ThrowBtn.OnPointerUp += input.OnThrowEndInvoke;
        view.ThrowBtn.OnViewInfo += IfFree(input.OnViewInfoInvoke);
        view.ChangeGunRegimeButton.AddOnClick(ChangeGunRegimeButtonStates.Apple, IfFree(input.ChangeGunRegimeInvoke));
        view.ChangeGunRegimeButton.AddOnClick(ChangeGunRegimeButtonStates.Cryoblaster, IfFree(input.ChangeGunRegimeInvoke));

        var special = view.SpecialActionBtn;
        foreach (var state in new[] { Interact, Locked, UseKey, UseFaucet, TakeItem })
            special.AddOnClick(state, IfFree(UseOrFire));
        special.AddOnClick(UseWeapon, IfFree(input.OnUseWeaponInvoke));
        special.AddOnClick(Fire, IfFree(input.OnFireInvoke));
        special.AddOnClick(ReloadGun, IfFree(input.OnReloadGunInvoke));
        special.AddOnClick(ReloadTrap, IfFree(input.OnReloadTrapInvoke));
        special.AddOnClick(SecretQuest, IfFree(input.OnSecretQuestInvoke));
        special.AddOnClick(InteractHomeDoor, IfFree(input.OnHomeDoorInvoke));
        special.AddOnClick(SpecialButtonStates.Shop, IfFree(() =>
        {
            if (ray.FoundTarget is { } shop)
                input.InvokeShopInteract(shop);
        }));

        // A door behind the hunter must not cost the shot; the other key still opens it.
        void UseOrFire()
        {
            if (input.IsGunReady && chase?.IsChase == true && special.IsTriggerPressed)
                input.OnFireInvoke();
            else
                input.OnInteractInvoke();
        }

        Action IfFree(Action press) => () =>
        {
            if (!player.HasState(PlayerState.IsControlDisabled))
                press();
        };
    }

    protected override bool IsControl => true;

    public override void Open(object? openData)
    {
        base.Open(openData);
        var view = ConcreteView;
        view.SetUiControllAlpha(_settings.ControlsUIOpacity);
        view.SetLeftHanded(_settings.LeftHanded);
        ShowSitting();
        _player.OnStateChange += ShowSitting;
        Hud.OnSitButtonAnimate += view.SitJumpBtn.ShowSitAnimation;
        Hud.OnMakeSpecialButtonOnTopOfAllWindows += LiftSpecialButton;
        _settings.OnControlsOpacityChanged += view.SetUiControllAlpha;
        _settings.OnLeftHandedChanged += view.SetLeftHanded;
        _input.OnSpecialButtonStateChange += view.SpecialActionBtn.SetState;
        _input.OnSpecialButtonTermChange += view.SpecialActionBtn.SetTerm;
        _input.OnThrowButtonStateChange += view.ThrowBtn.SetState;
        _input.ChangeGunRegimeButtonStateChange += view.ChangeGunRegimeButton.SetState;
    }

    public override void OnClose()
    {
        base.OnClose();
        var view = ConcreteView;
        _player.OnStateChange -= ShowSitting;
        Hud.OnSitButtonAnimate -= view.SitJumpBtn.ShowSitAnimation;
        Hud.OnMakeSpecialButtonOnTopOfAllWindows -= LiftSpecialButton;
        _settings.OnControlsOpacityChanged -= view.SetUiControllAlpha;
        _settings.OnLeftHandedChanged -= view.SetLeftHanded;
        _input.OnSpecialButtonStateChange -= view.SpecialActionBtn.SetState;
        _input.OnSpecialButtonTermChange -= view.SpecialActionBtn.SetTerm;
        _input.OnThrowButtonStateChange -= view.ThrowBtn.SetState;
        _input.ChangeGunRegimeButtonStateChange -= view.ChangeGunRegimeButton.SetState;
    }

    private void ShowSitting() => ConcreteView.SitJumpBtn.ShowSitting(_player.HasState(PlayerState.IsSitting));

    private void LiftSpecialButton(bool state) =>
        ConcreteView.SpecialActionBtn.Button.OrderOverride = state ? WindowHandler.GetTopWindow()?.View.Canvas.Order + 1 : null;
}
