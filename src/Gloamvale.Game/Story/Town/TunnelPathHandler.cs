using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>An entry of the tunnel, and the direction of a ride that starts there.</summary>
public sealed record EnterTriggers(TunnelDirection Direction, PlayerZone Trigger);

/// <summary>The stream that carries the player from one end of the tunnel to the other.</summary>
public sealed class TunnelPathHandler(SmoothPath path, float speed, IReadOnlyList<EnterTriggers> pathEnterPoints)
    : Component, IFixedUpdate
{
    private const string Splash = "event:/General/Splash";
    private const float LookAhead = 3;

    /// <summary>The share of the way to the stream's middle, and of the turn along it, that he makes in a step.</summary>
    private const float Drift = 0.15f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _flow;
    private Vector3 _offset;
    private float _distance;
    private bool _isReverse;

    public bool IsInside { get; private set; }

    /// <summary>Shown during a ride.</summary>
    public SceneObject? Spray { get; init; }

    /// <summary>During a ride, that begins again from the new start.</summary>
    public void SetDirection(TunnelDirection direction) => (_isReverse, _distance) = (direction == TunnelDirection.Reversed, 0);

    public void FixedUpdate()
    {
        if (!IsInside)
            return;

        if (_distance >= path.Length)
        {
            EndRide();
            return;
        }

        // A film that has cut in gives him back free.
        if (!_player.RigidBody.IsKinematic)
            _player.StopPlayer();

        (_distance, _offset) = (_distance + speed * Clock.FixedStep, _offset * (1 - Drift));
        var heading = Rotations.Looking((PointAt(_distance + LookAhead) - PointAt(_distance - LookAhead / 2)).Flat());
        _player.RigidBody.MoveTo(PointAt(_distance) + _offset);
        _player.Object.Rotation = Quaternion.Slerp(_player.Object.Rotation, heading, Drift);
        _player.MainCameraContainer.LocalRotation = Quaternion.Slerp(_player.MainCameraContainer.LocalRotation, Quaternion.Identity, Drift);
        if (_flow?.IsPlaying() != true)
            _flow = _audio.PlaySound("event:/GeneralCity/Sewerage/TunnelFlow");
    }

    protected override void OnStart()
    {
        foreach (var (direction, trigger) in pathEnterPoints)
            trigger.Entered += () => BeginRide(direction);
    }

    protected override void OnDisable() => _flow?.Stop();

    private Vector3 PointAt(float distance) => path.At(_isReverse ? 1 - distance / path.Length : distance / path.Length);

    private void BeginRide(TunnelDirection direction)
    {
        if (IsInside)
            return;

        SetDirection(direction);
        (IsInside, _offset) = (true, _player.Object.Position - PointAt(0));
        Spray?.IsActive = true;
        _audio.PlaySound(Splash);
    }

    private void EndRide()
    {
        IsInside = false;
        Spray?.IsActive = false;
        _audio.PlaySound(Splash);
        _player.UnStopPlayer();
        _player.View.RestoreLocalRotation();
        _flow?.Stop();
    }
}

/// <summary>Says why an entry lets nobody in, but not to one who is carried out through it.</summary>
public sealed class TunnelCurrentTip(TunnelPathHandler ride) : PlayerZone
{
    [Inject] private readonly IWindowHandler _windows = null!;

    protected override void OnEntered()
    {
        if (!ride.IsInside)
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get("TUNNEL_AGAINST"));
    }
}
