/*
 * A button that switches a turret on and off, paired with a save component that stores and
 * restores the state. A press and a restore both go through Switch, which moves the cap and
 * updates lamps and turret once the tween completes. Only a press also clicks and writes the save.
 */
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Hazards;

/// <summary>A turret's switch. It flips at the press; turret, lamps and save follow when its cap has moved.</summary>
public sealed class TurrelBtn(Turret turret, TurretSaveComponent save, Drawable lamps, Drawable monitor) : UsableObject
{
    private const float Seconds = 0.5f;
    private const float Travel = 0.1f;
    private static readonly Color Cyan = new(0, 1, 1);

    [Inject] private readonly Lazy<SaveComponentModel> _saves = null!;

    /// <summary>
    /// Taken when the button attaches, so the cap has to be placed in its on position. Off lies 0.1
    /// lower: from 1.0 it goes down to 0.9.
    /// </summary>
    private float _enabledHeight;

    public bool IsTurretActive { get; private set; } = true;

    public override void Interact()
    {
        Switch(!IsTurretActive, () =>
        {
            AudioSystem.PlaySound(WorldSounds.Button);
            save.SaveTurretState(IsTurretActive);
            _saves.Value.SaveLock(save);
        });
        InvokeInteractEvent();
    }

    public void TurnOnTurretButton() => Switch(true);

    public void TurnOffTurretButton() => Switch(false);

    protected override void OnAttach()
    {
        (_enabledHeight, save.Button) = (Object.LocalPosition.Y, this);
        Show();
    }

    private void Switch(bool isOn, Action? done = null)
    {
        IsTurretActive = isOn;
        // An earlier movement has to be stopped, or its completion could still set the turret to
        // the state that was just left.
        Runtime.Tweens.StopFor(Object);
        Object.MoveLocalTo(Object.LocalPosition with { Y = isOn ? _enabledHeight : _enabledHeight - Travel }, Seconds).OnComplete(() =>
        {
            Show();
            turret.SetState(isOn);
            done?.Invoke();
        });
    }

    private void Show() => (lamps.Tint, monitor.Tint) = IsTurretActive ? (Cyan, Cyan) : (SignalLamp.Yellow, Color.Black);
}

/// <summary>Locked while the turret works.</summary>
public sealed class TurretSaveComponent(int index, Turret turret) : SaveComponentBase(index)
{
    /// <summary>
    /// Null until the button attaches; SetState reaches the turret even so.
    /// </summary>
    internal TurrelBtn? Button { get; set; }

    public override void SetState(bool isLock)
    {
        base.SetState(isLock);
        turret.SetState(isLock);
        if (isLock)
            Button?.TurnOnTurretButton();
        else
            Button?.TurnOffTurretButton();
    }

    /// <summary>
    /// Calls the base directly, because the override would go back to the button and start the
    /// switch again.
    /// </summary>
    public void SaveTurretState(bool isLock) => base.SetState(isLock);
}
