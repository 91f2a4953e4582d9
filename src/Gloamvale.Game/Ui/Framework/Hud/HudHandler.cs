namespace Gloamvale.Game.Ui.Framework.Hud;

/// <summary>What all bars of the HUD follow. Every setter raises its event, also when nothing changes.</summary>
public sealed class HudHandler : IHudHandler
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

    public void SetHudActive(bool value)
    {
        IsHudActive = value;
        OnHudActiveSet?.Invoke(value);
    }

    public void SetControlsActive(bool active)
    {
        IsControlsActive = active;
        OnSetControlsActive?.Invoke(active);
    }

    public void AlienTabletActiveSet(bool value)
    {
        IsAlienTabletActive = value;
        OnAlienTabletActiveSet?.Invoke(value);
    }

    public void SitAnimate(bool status) => OnSitButtonAnimate?.Invoke(status);

    public void MakeSpecialButtonOnTopOfAllWindows(bool state) => OnMakeSpecialButtonOnTopOfAllWindows?.Invoke(state);

    public void SetControlsInteractable(bool interactable) => OnSetControlsInteractable?.Invoke(interactable);

    public void ShowBossFightControls(bool show) => OnShowBossFightControls?.Invoke(show);

    public void ShowHudBossCenterBar(bool show) => OnShowHudBossCenterBar?.Invoke(show);
}
