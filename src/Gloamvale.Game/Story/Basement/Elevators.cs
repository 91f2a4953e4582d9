using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Story.Basement;

/// <summary>A platform with a kinematic body, placed at its lower stop. A move can be held, but not turned round.</summary>
public sealed class Elevator(float height, string? audioClip = null) : Component
{
    private const float Seconds = 5;

    [Inject] private readonly ElevatorsHolder _elevators = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    private Vector3 _lowerPosition;
    private Tween? _move;

    public bool IsRaised { get; private set; }
    public bool IsMoving => _move is { IsActive: true };

    public void Use()
    {
        if (IsMoving)
            return;
        _audio.PlaySound3DAtTransform(audioClip, Object);
        var body = Object.Require<Body>();
        _move = Runtime.Tweens
            .Number(Object, IsRaised ? height : 0, IsRaised ? 0 : height, Seconds, y => body.MoveTo(_lowerPosition + Vector3.UnitY * y))
            .Eased(Ease.InOutSine).OnComplete(() => IsRaised = !IsRaised);
    }

    public void Pause(bool pause) => _move?.IsPaused = pause;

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

/// <summary>Holds all elevators while the player is caught, as one would carry him away from the neighbour who holds him.</summary>
public sealed class ElevatorsController(PlayerStateHolder state, ElevatorsHolder holder) : IInitializable, IDisposable
{
    private bool _isPaused;

    public void Initialize() => state.OnStateChange += OnStateChange;

    public void Dispose() => state.OnStateChange -= OnStateChange;

    private void OnStateChange()
    {
        if (_isPaused == state.HasState(PlayerState.IsCaught))
            return;
        _isPaused = !_isPaused;
        foreach (var elevator in holder.Elevators)
            elevator.Pause(_isPaused);
    }
}
