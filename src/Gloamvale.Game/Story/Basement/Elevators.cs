using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Story.Basement;

/// <summary>A platform with a kinematic body, placed at its lower stop. A move can be held, but not turned round.</summary>
public sealed class Elevator(float height, string? audioClip = null) : Component, IFixedUpdate
{
    private const float Seconds = 5;

    [Inject] private readonly ElevatorsHolder _elevators = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private Vector3 _lowerPosition;
    private float _movedSeconds;
    private bool _isPaused;

    public bool IsRaised { get; private set; }
    public bool IsMoving { get; private set; }

    public void Use()
    {
        if (IsMoving)
            return;
        _audio.PlaySound3DAtTransform(audioClip, Object);
        (IsMoving, _movedSeconds) = (true, 0);
    }

    public void Pause(bool pause) => _isPaused = pause;

    // Not once a frame: the way of a long one in a single step would throw up whoever stands on it.
    public void FixedUpdate()
    {
        if (!IsMoving || _isPaused)
            return;

        _movedSeconds = MathF.Min(_movedSeconds + Clock.FixedStep, Seconds);
        var share = Ease.InOutSine(_movedSeconds / Seconds);
        Object.Require<Body>().MoveTo(_lowerPosition + Vector3.UnitY * (height * (IsRaised ? 1 - share : share)));
        if (_movedSeconds == Seconds)
            (IsMoving, IsRaised) = (false, !IsRaised);
    }

    protected override void OnWake()
    {
        _lowerPosition = Object.Position;
        _elevators.AddElevator(this);
    }
}

public sealed class ButtonElevator(Elevator elevator) : UsableObject
{
    public override void Interact()
    {
        elevator.Use();
        InvokeInteractEvent();
    }
}

public sealed class ElevatorsHolder
{
    private readonly List<Elevator> _elevators = [];

    public IReadOnlyList<Elevator> Elevators => _elevators;

    public void AddElevator(Elevator elevator) => _elevators.Add(elevator);
}

/// <summary>
/// Holds all elevators while the player is caught, as one would carry him away from the neighbour who holds him, and while he is frozen,
/// as one would pass through him.
/// </summary>
public sealed class ElevatorsController(PlayerStateHolder state, ElevatorsHolder holder) : IInitializable, IDisposable
{
    private bool _isPaused;

    public void Initialize() => state.OnStateChange += OnStateChange;

    public void Dispose() => state.OnStateChange -= OnStateChange;

    private void OnStateChange()
    {
        if (_isPaused == state.HasAnyState(PlayerState.IsCaught | PlayerState.IsFrozen))
            return;
        _isPaused = !_isPaused;
        foreach (var elevator in holder.Elevators)
            elevator.Pause(_isPaused);
    }
}
