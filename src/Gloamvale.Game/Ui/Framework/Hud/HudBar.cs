using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Framework.Hud;

/// <summary>
/// A window of the HUD: it comes and goes with the HUD and, if it is one of the controls, with those. The later call wins.
/// </summary>
public abstract class HudBar<TView>(TView view, IWindowHandler windows, HudHandler hud) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    protected HudHandler Hud => hud;

    protected virtual bool IsControl => false;

    public override void Open(object? openData)
    {
        SetActive(IsControl ? hud.IsControlsActive : hud.IsHudActive);
        hud.OnHudActiveSet += SetActive;
        if (IsControl)
            hud.OnSetControlsActive += SetActive;
    }

    public override void OnClose()
    {
        hud.OnHudActiveSet -= SetActive;
        hud.OnSetControlsActive -= SetActive;
    }

    protected virtual void SetActive(bool value) => ConcreteView.Transform.Shown = value;
}

/// <summary>Where the bars lie: below every dialog, in the corners of the screen.</summary>
public static class HudLayout
{
    public const float Margin = 28;

    public static readonly WindowCanvasConfig Canvas = new() { OrderRange = -10 };
}
