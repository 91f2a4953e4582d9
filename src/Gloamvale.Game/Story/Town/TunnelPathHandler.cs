using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>An entry of the tunnel, and the direction of a ride that starts there.</summary>
public sealed record EnterTriggers(TunnelDirection Direction, PlayerZone Trigger);

/// <summary>The stream that carries the player from one end of the tunnel to the other, facing the way it flows.</summary>
public sealed class TunnelPathHandler(SmoothPath path, float speed, IReadOnlyList<EnterTriggers> pathEnterPoints)
    : Component, IFixedUpdate
{
    private const string Splash = "event:/General/Splash";

    /// <summary>The path's direction is read between two points so far behind and ahead.</summary>
    private const float Nearby = 0.1f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _flow;
    private Quaternion _heading;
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

        // A film may have freed the player in between.
        if (!_player.RigidBody.IsKinematic)
            _player.StopPlayer();

        _distance += speed * Clock.FixedStep;
        _heading = Rotations.Looking(PointAt(_distance + Nearby) - PointAt(_distance - Nearby));
        _player.RigidBody.MoveTo(PointAt(_distance), _heading);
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
        IsInside = true;
        _player.MainCameraContainer.LocalRotation = Quaternion.Identity;
        Spray?.IsActive = true;
        _audio.PlaySound(Splash);
    }

    private void EndRide()
    {
        IsInside = false;
        Spray?.IsActive = false;
        _audio.PlaySound(Splash);
        _player.UnStopPlayer();
        _player.View.SetRotation(_heading);
        _flow?.Stop();
    }
}
