using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.World.Props;

public enum LiftType
{
    None = 0,
    Top = 1,
    Down = 2,
}

/// <summary>A trigger volume that carries the player up or down while he is in it.</summary>
public sealed class GravityLift(LiftType liftType, Vector3 power) : Component, IFixedUpdate, ITriggerListener
{
    /// <summary>Raises the player at about 2 m/s.</summary>
    public static readonly Vector3 Up = new(0, 100, 0);

    /// <summary>Lets the player sink as gently.</summary>
    public static readonly Vector3 Down = new(0, -1, 0);

    private const float Gravity = 9.81f;
    private const float Drag = 5;

    /// <summary>Whoever floats at its end leaves it and comes back all the time.</summary>
    private const float SilentSeconds = 1;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    private bool _isOn = true;
    private bool _isInside;
    private double _leftAt = double.NegativeInfinity;

    public void ChangePowerState(bool isOn) => _isOn = isOn;

    public void FixedUpdate()
    {
        if (_isInside && _isOn)
            _player.RigidBody.AddImpulse(power * (Clock.FixedStep * Gravity) * (Clock.FixedStep * _player.RigidBody.Mass));
    }

    void ITriggerListener.OnTriggerEntered(Collider other)
    {
        if (other.Object != _player.Object)
            return;

        _isInside = true;
        if (_isOn && power != Vector3.Zero)
            _player.RigidBody.Drag = Drag;
        if (liftType != LiftType.None && Clock.Time > _leftAt + SilentSeconds)
            _audio.PlaySound(liftType == LiftType.Top ? "event:/Level3/LiftUp" : "event:/Level3/LiftDown");
    }

    void ITriggerListener.OnTriggerLeft(Collider other)
    {
        if (other.Object == _player.Object)
            (_isInside, _player.RigidBody.Drag, _leftAt) = (false, 0, Clock.Time);
    }
}
