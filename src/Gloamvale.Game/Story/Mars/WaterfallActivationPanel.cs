/*
 * Lets levers switch a waterfall between off, low and high pressure. A pulled lever raises its
 * event, and the panel answers in HandleActivatedFountainLever, which passes the lever's type to
 * ActivateLever unless the jet is frozen. ActivateLever sets every lever, adjusts the water and
 * reports the new status. Freezing is reported on top of this, without changing the remembered
 * pressure.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

public enum WaterfallStatus
{
    DisabledPressure = 0,
    LowPressure = 1,
    HighPressure = 2,
    FrozenPressure = 3,
}

/// <summary>
/// The numbers do not match those of WaterfallStatus: HighPressure is 0 here and 2 there. A lever
/// type must go through the switch in ActivateLever and never be cast to a status.
/// </summary>
public enum FountainLeverType
{
    HighPressure = 0,
    LowPressure = 1,
    DisablePressure = 2,
}

public sealed class FountainLever(FountainLeverType leverType) : UsableObject
{
    private Lid? _handle;

    /// <summary>It was pulled while it was up.</summary>
    public event Action<FountainLever>? OnLeverActivate;

    public FountainLeverType LeverType => leverType;

    /// <summary>
    /// True for the lever that is down, and so for the pressure already chosen. It is false until
    /// SetState has created the handle.
    /// </summary>
    public bool IsLeverEnable => _handle is { IsOpen: true };

    public override void Interact()
    {
        // Pulling the lever that is already down changes nothing and only gives the locked sound.
        if (IsLeverEnable)
        {
            PlayHere(WorldSounds.SlidingLocked);
            return;
        }
        OnLeverActivate?.Invoke(this);
        InvokeInteractEvent();
    }

    public void SetState(bool isDown) => (_handle ??= new Lid(Object, 60)).Turn(isDown);
}

/// <summary>The waterfall and its levers. It holds one cell up while it runs, and flushes another out of its pipe.</summary>
/// <param name="bodyFountain">Has the floating cell among its children.</param>
/// <param name="pipe">Has the other.</param>
public sealed class WaterfallActivationPanel(
    FontainPressure jet, WaterFlowRendererController flow, IReadOnlyList<FountainLever> levers, SceneObject bodyFountain, SceneObject pipe)
    : Component
{
    private const float LowColliderRadius = 1.25f;
    private const float HighColliderRadius = 2.6f;
    private const float LowEffectRadius = 1.4f;
    private const float HighEffectRadius = 2.8f;

    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    /// <summary>
    /// The pressure last chosen by a lever. It never holds FrozenPressure, so the status from
    /// before the frost can be reported again after a thaw.
    /// </summary>
    private WaterfallStatus _currentWaterfallStatus;

    public event Action<WaterfallStatus>? OnWaterfallStatusChanged;

    public required ParticleEmitter Splashes { get; init; }

    /// <summary>Answers every lever at once, and so points at what it has spat out.</summary>
    public required ParticleEmitter Overflow { get; init; }

    public SceneObject BodyFountain => bodyFountain;

    protected override void OnStart()
    {
        foreach (var lever in levers)
            lever.OnLeverActivate += HandleActivatedFountainLever;
        jet.FrozenChanged += () => OnWaterfallStatusChanged?.Invoke(
            jet.IsFrozen ? WaterfallStatus.FrozenPressure : _currentWaterfallStatus);
        // Starts the level on low pressure without the lever's sound or the overflow, which belong
        // to a real pull. It comes after the subscriptions and also raises the status event.
        ActivateLever(FountainLeverType.LowPressure);
    }

    private void HandleActivatedFountainLever(FountainLever lever)
    {
        if (jet.IsFrozen)
        {
            _input.SpecialButtonState = SpecialButtonStates.Inactive;
            _audio.PlaySound3DAtTransform(WorldSounds.SlidingLocked, Object);
            return;
        }
        _audio.PlaySound3DAtTransform("event:/Level3/Lever", Object);
        _audio.PlaySound3DAtTransform("event:/General/Splash", Overflow.Object);
        Overflow.Play();
        ActivateLever(lever.LeverType);
    }

    private void ActivateLever(FountainLeverType type)
    {
        // Every lever is set on each change, which puts the chosen type down and all others up.
        foreach (var lever in levers)
            lever.SetState(lever.LeverType == type);

        _currentWaterfallStatus = type switch
        {
            FountainLeverType.LowPressure => SetLowWaterPressure(),
            FountainLeverType.HighPressure => SetHighWaterPressure(),
            _ => DisableWaterPressure(),
        };
        // Raised last, when levers, jet and cells already match the new status.
        OnWaterfallStatusChanged?.Invoke(_currentWaterfallStatus);
    }

    private WaterfallStatus SetLowWaterPressure()
    {
        jet.Flow(LowColliderRadius);
        flow.SetLowFlow();
        Splash(LowEffectRadius);
        return WaterfallStatus.LowPressure;
    }

    private WaterfallStatus SetHighWaterPressure()
    {
        jet.Flow(HighColliderRadius);
        flow.SetHighFlow();
        Splash(HighEffectRadius);
        FlushEnergyCellOnFountain();
        return WaterfallStatus.HighPressure;
    }

    private WaterfallStatus DisableWaterPressure()
    {
        jet.Stop();
        flow.SetOffFlow();
        FlushEnergyCellOnFountain();
        // Without water the floating cell can be taken as well. There may be none left among the
        // children, hence the null check.
        bodyFountain.GetInChildren<EnergyCellView>()?.SetAvailabilityToTakeItem(true);
        return WaterfallStatus.DisabledPressure;
    }

    /// <summary>
    /// Turns a radius into the full width of the area: 1.4 gives 2.8 along X and Z. The height
    /// stays as it was.
    /// </summary>
    private void Splash(float radius) => Splashes.Area = Splashes.Area with { X = 2 * radius, Z = 2 * radius };

    private void FlushEnergyCellOnFountain()
    {
        // High pressure and no pressure both come here, and nothing happens once the pipe has no
        // cell among its children.
        if (pipe.GetInChildren<EnergyCellView>() is not { } cell)
            return;

        cell.SetAvailabilityToTakeItem(true);
        cell.Rigidbody.AddImpulse(Vector3.UnitX * Runtime.Random.Next(10, 20));
    }
}
