namespace Gloamvale.Game.Ui.Framework.Hud;

/// <summary>What all bars of the HUD follow. Every setter raises its event, also when nothing changes.</summary>
public sealed class HudHandler(Log log) : IHudHandler
{
    public event Action<bool>? OnSitButtonAnimate;
    public event Action<bool>? OnMakeSpecialButtonOnTopOfAllWindows;
    public event Action<bool>? OnSetControlsInteractable;
    public event Action<bool>? OnShowBossFightControls;
    public event Action<bool>? OnShowHudBossCenterBar;
    public event Action<bool>? OnHudActiveSet;
    public event Action<bool>? OnSetControlsActive;
    public event Action<bool>? OnAlienTabletActiveSet;

    public bool IsHudActive { get; private set; } = true;

    public bool IsControlsActive { get; private set; } = true;

    public bool IsAlienTabletActive { get; private set; } = true;

    /// <summary>What is said and taught at the lower edge of the screen. It grows upwards, and toasts stand above it.</summary>
    public Element? Captions { get; set; }

    public void SetHudActive(bool value)
    {
        IsHudActive = value;
        log.Raise(OnHudActiveSet, value);
    }

    public void SetControlsActive(bool active)
    {
        IsControlsActive = active;
        log.Raise(OnSetControlsActive, active);
    }

    public void AlienTabletActiveSet(bool value)
    {
        IsAlienTabletActive = value;
        log.Raise(OnAlienTabletActiveSet, value);
    }

    public void SitAnimate(bool status) => log.Raise(OnSitButtonAnimate, status);

    public void MakeSpecialButtonOnTopOfAllWindows(bool state) => log.Raise(OnMakeSpecialButtonOnTopOfAllWindows, state);

    public void SetControlsInteractable(bool interactable) => log.Raise(OnSetControlsInteractable, interactable);

    public void ShowBossFightControls(bool show) => log.Raise(OnShowBossFightControls, show);

    public void ShowHudBossCenterBar(bool show) => log.Raise(OnShowHudBossCenterBar, show);
}
