using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>The head rises and sinks by the range once in each cycle.</summary>
public readonly record struct HeadBob(float Range, float CycleLength);

/// <summary>The head bob. It owns the camera's local position.</summary>
public sealed class PlayerMovementCamera(PlayerMovementSettings settings, IPlayerStateReader state, Clock clock)
{
    /// <summary>Faster than the bob itself ever moves: it only softens starts and stops.</summary>
    private const float MostSpeed = 0.5f;

    private SceneObject _camera = null!;
    private Vector3 _originalCameraPosition;
    private float _cycle;

    public void Start(Camera camera)
    {
        _camera = camera.Object;
        _originalCameraPosition = _camera.LocalPosition;
    }

    public void Update(float speed, float stickTilt)
    {
        var isBobbing = stickTilt > 0 && state.HasState(PlayerState.IsGrounded);
        _cycle = isBobbing ? (_cycle + (speed + stickTilt) * clock.Delta / settings.HeadBob.CycleLength) % 1 : 0;
        var position = _originalCameraPosition - Vector3.UnitY * (MathF.Sin(_cycle * MathF.Tau) * settings.HeadBob.Range);
        _camera.LocalPosition = Maths.MoveTowards(_camera.LocalPosition, position, MostSpeed * clock.Delta);
    }
}
