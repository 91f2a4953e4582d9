using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

public sealed class HudCenterBar(
    HudCenterBarView view,
    IWindowHandler windows,
    HudHandler hud,
    InputSystem input,
    SettingsHolder settings,
    PlayerRaycaster ray,
    PlayerAction action,
    PlayerStateHolder state) : HudBar<HudCenterBarView>(view, windows, hud)
{
    private const PlayerState HandsBusy =
        PlayerState.IsDroppingItem | PlayerState.IsHidingItem | PlayerState.IsSwipingItem | PlayerState.IsTakingItemFromInventory;

    protected override bool IsControl => true;

    public override void Open(object? openData)
    {
        base.Open(openData);
        ConcreteView.SetUiPointerAlpha(settings.PointerUIOpacity);
        input.OnThrowStart += ThrowStart;
        input.OnThrowEnd += ThrowStop;
        action.OnThrowHold += ConcreteView.SetForceCircle;
        ray.OnTarget += SetInteractable;
        ray.OffTarget += SetNonInteractable;
        ray.Enabled += ActivateTargetCircle;
        ray.Disabled += DeactivateTargetCircle;
        ray.FarSightChanged += ShowFar;
        settings.OnPointerOpacityChanged += ConcreteView.SetUiPointerAlpha;
    }

    public override void OnClose()
    {
        base.OnClose();
        input.OnThrowStart -= ThrowStart;
        input.OnThrowEnd -= ThrowStop;
        action.OnThrowHold -= ConcreteView.SetForceCircle;
        ray.OnTarget -= SetInteractable;
        ray.OffTarget -= SetNonInteractable;
        ray.Enabled -= ActivateTargetCircle;
        ray.Disabled -= DeactivateTargetCircle;
        ray.FarSightChanged -= ShowFar;
        settings.OnPointerOpacityChanged -= ConcreteView.SetUiPointerAlpha;
    }

    private void ThrowStart()
    {
        if (!state.HasAnyState(HandsBusy))
            DeactivateTargetCircle();
    }

    private void ThrowStop()
    {
        ConcreteView.SetForceCircle(0);
        ActivateTargetCircle();
    }

    private void SetInteractable() => ConcreteView.SetTargetInteractable(true);

    private void SetNonInteractable() => ConcreteView.SetTargetInteractable(false);

    private void ShowFar() => ConcreteView.SetTargetFar(ray.SeesSomethingFar);

    private void ActivateTargetCircle() => ConcreteView.TargetCircleSetActive(true);

    private void DeactivateTargetCircle() => ConcreteView.TargetCircleSetActive(false);
}

/// <summary>
/// A dot that gets a ring on what can be used, and a faint one on what is a little too far off. Round it a circle fills while a throw is
/// charged.
/// </summary>
[WindowTemplate(WindowType.HudCenterBar, WindowAttribute.IgnoreSort)]
public sealed class HudCenterBarView : ViewUi<HudCenterBar>, IUpdate
{
    private const float AdviceSeconds = 1.2f;

    private Image _forceCircle = null!;
    private Element _targetCircle = null!;
    private Element _activeTarget = null!;
    private Element _farTarget = null!;
    private Label _advice = null!;
    private double _adviceEnds;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public float GetForceCircle => _forceCircle.Fill;

    public void SetForceCircle(float amount) => _forceCircle.Fill = Maths.Clamp01(amount);

    public void SetTargetInteractable(bool status) => _activeTarget.Shown = status;

    public void SetTargetFar(bool status) => _farTarget.Shown = status;

    public void Update()
    {
        // Nothing offers itself to the key, so no button hears it.
        var input = Runtime.Input;
        if (_farTarget.Shown && input.IsPointerCaught && (input.WasPressed(Key.E) || input.WasPressed(Key.PadWest)))
            _adviceEnds = Clock.Time + AdviceSeconds;
        _advice.Shown = Clock.Time < _adviceEnds;
    }

    public void TargetCircleSetActive(bool value) => _targetCircle.Shown = value;

    public void SetUiPointerAlpha(float value) => Transform.Opacity = value;

    protected override void Build(Element root)
    {
        _forceCircle = root.AddIcon(HudIcons.Ring, 84, SkinColors.Amber).Named("Force");
        (_forceCircle.Fill, _forceCircle.FillDirection) = (0, FillDirection.Clockwise);
        _targetCircle = root.Add("Pointer");
        _targetCircle.AddIcon(SkinArt.Dot, 9, SkinColors.Cream);
        _activeTarget = _targetCircle.AddIcon(HudIcons.Ring, 44, SkinColors.Cream).Named("OnTarget").Hidden();
        _farTarget = _targetCircle.AddIcon(HudIcons.Ring, 26, SkinColors.Cream).Named("Far").Hidden();
        _farTarget.Opacity = 0.45f;
        _advice = _targetCircle.AddHudText("HUD_CLOSER").At(Anchor.Center, 0, 46).With(label => label.FontSize = 28).Hidden();
    }
}
