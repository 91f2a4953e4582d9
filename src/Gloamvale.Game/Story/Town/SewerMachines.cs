using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>The shaft's draught stops when the player comes to go down, and blows again once he has stepped out below.</summary>
public sealed class ManholeElevatorHandler(
    IReadOnlyList<PlayerZone> downTriggers, IReadOnlyList<PlayerZone> upTriggers, GravityLift lift, GravityLift sideLift) : Component
{
    /// <summary>Shown while it blows.</summary>
    public SceneObject? Draught { get; init; }

    public bool IsBlowing { get; private set; } = true;

    protected override void OnStart()
    {
        foreach (var trigger in upTriggers)
            trigger.Entered += () => Power(true);
        foreach (var trigger in downTriggers)
            trigger.Entered += () => Power(false);
    }

    private void Power(bool isOn)
    {
        IsBlowing = isOn;
        lift.ChangePowerState(isOn);
        sideLift.ChangePowerState(isOn);
        Draught?.IsActive = isOn;
    }
}

/// <summary>The player crouches for a low passage, and stands up again behind it.</summary>
public sealed class SitTrigger : PlayerZone
{
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly InputSystem _input = null!;

    protected override void OnEntered() => Sit(true);

    protected override void OnLeft() => Sit(false);

    private void Sit(bool isSitting)
    {
        if (_state.HasState(PlayerState.IsSitting) != isSitting)
            _input.OnSitInvoke();
    }
}

/// <summary>Keeps whatever the player holds, for the rest of the scene.</summary>
public sealed class TunnelSinkInteractable(SceneObject targetTransform) : UsableObject
{
    [Inject] private readonly PlayerInteractSystem _hands = null!;

    public bool IsFilled { get; private set; }

    public override void UpdateHud() => Offer(_hands.ItemInHands is null ? SpecialButtonStates.Inactive : SpecialButtonStates.Interact);

    public override void Interact()
    {
        if (_hands.ItemInHands is not { } held)
            return;

        _hands.ThrowItemNoAnim();
        held.SetParent(targetTransform);
        held.SetPose(targetTransform.Position, Quaternion.Identity);
        held.SetKinematic(true);
        held.SetCollidersEnabled(false);
        IsFilled = true;
    }
}

public sealed class WaterDropAudioPlayer(ParticleEmitter particle, IReadOnlyList<string> bubbleClips) : Component, IUpdate
{
    private const float Delay = 0.5f;

    [Inject] private readonly IAudioSystem _audio = null!;
    private double _currentTime;

    private RepeatedSounds Sounds => field ??= new(_audio, particle.Object);

    public string GetRandomBubbleSound() => bubbleClips[Runtime.Random.Next(bubbleClips.Count)];

    public void Update()
    {
        if (particle.Count == 0 || Clock.Time - _currentTime < Delay)
            return;

        _currentTime = Clock.Time;
        Sounds.Play(GetRandomBubbleSound());
    }
}
