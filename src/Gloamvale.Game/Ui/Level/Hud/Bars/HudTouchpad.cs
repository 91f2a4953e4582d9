using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Hud.Bars;

public sealed class HudTouchpad(HudTouchpadView view, IWindowHandler windows, HudHandler hud) : HudBar<HudTouchpadView>(view, windows, hud)
{
    protected override bool IsControl => true;

    public override void Open(object? openData)
    {
        base.Open(openData);
        SetActive(true);
    }
}

/// <summary>Shows nothing: mouse and stick turn the view while it is active. A click is a press on the special button.</summary>
[WindowTemplate(WindowType.TouchPad, WindowAttribute.IgnoreSort)]
public sealed class HudTouchpadView : ViewUi<HudTouchpad>
{
    [Inject]
    private readonly DesktopControls _controls = null!;

    public override WindowCanvasConfig CanvasConfig => HudLayout.Canvas;

    protected override void Build(Element root)
    {
    }

    protected override void OnEnable() => _controls.ControlMoveAxis = ControlMovementDirection.Both;

    protected override void OnDisable() => _controls.ControlMoveAxis = ControlMovementDirection.None;
}
