using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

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
        PlayerPresses presses,
        IPlayerStateReader player,
        ScreenHintsHandler? hints = null)
        : base(view, windows, hud)
    {
        (_input, _settings, _player) = (input, settings, player);
        hud.Captions = view.Captions;
        hints?.SetScreenHints(view.ScreenHints);
        view.SitJumpBtn.OnSitPressed += presses.Sit;
        view.SitJumpBtn.OnJumpPressed += presses.Jump;
        view.ThrowBtn.OnPointerDown += presses.StartThrow;
        view.ThrowBtn.OnPointerUp += presses.EndThrow;
        view.ThrowBtn.OnViewInfo += presses.ViewInfo;
        view.ChangeGunRegimeButton.OnButtonPress += presses.ChangeGunMode;
        view.SpecialActionBtn.OnButtonPress += () => presses.Special(view.SpecialActionBtn.State);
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
        _input.OnSpecialButtonCountChange += view.SpecialActionBtn.SetCount;
        _input.OnThrowButtonStateChange += view.ThrowBtn.SetState;
        _input.OnThrowButtonTermChange += view.ThrowBtn.SetTerm;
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
        _input.OnSpecialButtonCountChange -= view.SpecialActionBtn.SetCount;
        _input.OnThrowButtonStateChange -= view.ThrowBtn.SetState;
        _input.OnThrowButtonTermChange -= view.ThrowBtn.SetTerm;
        _input.ChangeGunRegimeButtonStateChange -= view.ChangeGunRegimeButton.SetState;
    }

    private void ShowSitting() => ConcreteView.SitJumpBtn.ShowSitting(_player.HasState(PlayerState.IsSitting));

    private void LiftSpecialButton(bool state) =>
        ConcreteView.SpecialActionBtn.Button.OrderOverride = state ? WindowHandler.GetTopWindow()?.View.Canvas.Order + 1 : null;
}
