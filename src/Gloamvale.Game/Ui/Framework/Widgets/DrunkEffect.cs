namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Makes the picture of the camera on its object swim, fading in and out.</summary>
public sealed class DrunkEffect : Component, IUpdate
{
    private float _changePerSecond;

    public float TimeToDrunkIn { get; init; } = 5;

    public float TimeToDrunkOut { get; init; } = 3;

    public float MaxDrunkMultiplayer { get; init; } = 1;

    public float Strength { get; private set; }

    /// <summary>Nothing is seen without it. The end of a fade-out clears it, and only its owner sets it again.</summary>
    public bool IsDrunk { get; set; } = true;

    public void SetDrunkMultiplayer(float value) => Strength = Math.Clamp(value, 0, MaxDrunkMultiplayer);

    public void StartDrunkIn() => _changePerSecond = MaxDrunkMultiplayer / TimeToDrunkIn;

    public void StartDrunkOut()
    {
        _changePerSecond = -MaxDrunkMultiplayer / TimeToDrunkOut;
        Advance(0);
    }

    public void Update() => Advance(Clock.Delta);

    protected override void OnDisable() => Object.Get<Camera>()?.Wobble = 0;

    private void Advance(float seconds)
    {
        if (seconds > 0)
            SetDrunkMultiplayer(Strength + _changePerSecond * seconds);
        if (_changePerSecond < 0 && Strength == 0)
            (IsDrunk, _changePerSecond) = (false, 0);
        Object.Require<Camera>().Wobble = IsDrunk ? Strength : 0;
    }
}
