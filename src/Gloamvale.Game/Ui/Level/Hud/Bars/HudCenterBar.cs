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

    private void ActivateTargetCircle() => ConcreteView.TargetCircleSetActive(true);

    private void DeactivateTargetCircle() => ConcreteView.TargetCircleSetActive(false);
}

/// <summary>A dot that gets a ring on what can be used. Round it a circle fills while a throw is charged.</summary>
[WindowTemplate(WindowType.HudCenterBar, WindowAttribute.IgnoreSort)]
public sealed class HudCenterBarView : ViewUi<HudCenterBar>
{
    private Image _forceCircle = null!;
    private Element _targetCircle = null!;
    private Element _activeTarget = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    public float GetForceCircle => _forceCircle.Fill;

    public void SetForceCircle(float amount) => _forceCircle.Fill = Maths.Clamp01(amount);

    public void SetTargetInteractable(bool status) => _activeTarget.Shown = status;

    public void TargetCircleSetActive(bool value) => _targetCircle.Shown = value;

    public void SetUiPointerAlpha(float value) => Transform.Opacity = value;

    protected override void Build(Element root)
    {
        _forceCircle = root.AddIcon(HudIcons.Ring, 84, SkinColors.Amber).Named("Force");
        (_forceCircle.Fill, _forceCircle.FillDirection) = (0, FillDirection.Clockwise);
        _targetCircle = root.Add("Pointer");
        _targetCircle.AddIcon(SkinArt.Dot, 9, SkinColors.Cream);
        _activeTarget = _targetCircle.AddIcon(HudIcons.Ring, 44, SkinColors.Cream).Named("OnTarget").Hidden();
    }
}
