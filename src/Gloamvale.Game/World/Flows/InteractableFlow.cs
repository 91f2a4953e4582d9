/*
 * Keeps the current state of a usable object as a plain string and raises events when it is
 * assigned, initialized or interacted with. An optional table of known states decides which button
 * the HUD offers and whether the highlight shows, but it doesn't limit what State accepts. OnStart
 * applies the initial state, sets StartCalled and then raises OnInitialized; until then Initialize
 * does nothing.
 */
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Flows;

public sealed record InteractableFlowState(string Name, SpecialButtonStates SpecialButtonState = SpecialButtonStates.Interact);

public static class InteractableFlowStateNames
{
    public const string Closed = "Closed";
    public const string Opened = "Opened";
    public const string Locked = "Locked";
    public const string Unlocked = "Unlocked";
}

public enum InteractionAxis
{
    Forward = 0,
    Backward = 1,
    Up = 2,
    Down = 3,
    Right = 4,
    Left = 5,
}

/// <summary>Something usable that knows only its named state. A graph on its object, or a listener, does the rest.</summary>
public sealed class InteractableFlow(string initialState = "") : UsableObject
{
    private readonly List<InteractableFlowState> _availableStates = [];
    [Inject] private readonly PlayerStateHolder _player = null!;
    private string _state = "";

    /// <summary>Raised at the start, and again on request: the moment to take the pose of the state.</summary>
    public event Action? OnInitialized;

    /// <summary>Raised by every assignment, also of the same state.</summary>
    public event Action? OnStateChange;

    public InteractionAxis InteractionAxis { get; init; }

    /// <summary>
    /// Lets a late subscriber find out that it has missed the first OnInitialized.
    /// </summary>
    public bool StartCalled { get; private set; }

    /// <summary>Who uses it, when it isn't the player.</summary>
    public SceneObject? InteractionSource { get; set; }

    public string State
    {
        get => _state;
        set
        {
            // Written before the event, so that handlers read the new state.
            _state = value;
            Log.Raise(OnStateChange);
        }
    }

    private bool IsInteractionBusy => _player.HasState(PlayerState.IsTakingItemFromInventory);

    public void Initialize()
    {
        // An early request can be dropped, because OnStart raises the event itself once the state
        // is set.
        if (StartCalled)
            Log.Raise(OnInitialized);
    }

    public override void Interact() => InteractWhenFree().Forget(Log);

    public override void UpdateHud() => Offer(GetSpecialButtonStateByStateName(_state));

    /// <summary>Without a table every state can be used; with one, only those that it lists.</summary>
    public SpecialButtonStates GetSpecialButtonStateByStateName(string name)
    {
        // With rows for Closed and Opened, "Closed" gives that row's button and "Moving" gives
        // Inactive. With no rows, both give Interact.
        foreach (var row in _availableStates)
        {
            if (row.Name == name)
                return row.SpecialButtonState;
        }

        return _availableStates.Count == 0 ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive;
    }

    public Vector3 GetInteractionAxis() => InteractionAxis switch
    {
        InteractionAxis.Backward => -Object.Forward,
        InteractionAxis.Up => Object.Up,
        InteractionAxis.Down => -Object.Up,
        InteractionAxis.Right => Object.Right,
        InteractionAxis.Left => -Object.Right,
        _ => Object.Forward,
    };

    public List<string> GetStateNames() => _availableStates.ConvertAll(row => row.Name);

    public InteractableFlow AddStateIfDoesNotExist(string name, SpecialButtonStates button = SpecialButtonStates.Interact)
    {
        // The name acts as a key: adding it again replaces the button and keeps the row's place.
        // So AddLockableDoorStates can list Locked as Inactive, and a later call can turn it into
        // UseKey without a second row, which the lookup would never reach.
        if (_availableStates.FindIndex(row => row.Name == name) is >= 0 and var index)
            _availableStates[index] = new(name, button);
        else
            _availableStates.Add(new(name, button));
        return this;
    }

    public InteractableFlow AddDoorStates() =>
        AddStateIfDoesNotExist(InteractableFlowStateNames.Closed).AddStateIfDoesNotExist(InteractableFlowStateNames.Opened);

    public InteractableFlow AddLockableDoorStates() =>
        AddDoorStates().AddStateIfDoesNotExist(InteractableFlowStateNames.Locked, SpecialButtonStates.Inactive);

    public InteractableFlow AddLockStates() => AddStateIfDoesNotExist(InteractableFlowStateNames.Locked)
        .AddStateIfDoesNotExist(InteractableFlowStateNames.Unlocked, SpecialButtonStates.Inactive);

    /// <summary>
    /// Uses the same lookup as UpdateHud, so that the highlight and the offered button agree.
    /// </summary>
    protected override bool EnableHighlight => GetSpecialButtonStateByStateName(_state) != SpecialButtonStates.Inactive;

    protected override void OnStart()
    {
        // A state assigned before the start is kept, and initialState only fills the gap.
        if (_state == "")
            State = initialState;
        // Has to precede the event, so that a handler which checks the flag or calls Initialize
        // finds a started flow.
        StartCalled = true;
        Log.Raise(OnInitialized);
    }

    private async Task InteractWhenFree()
    {
        // A press while the player takes an item from the inventory is put off, not dropped: the
        // event follows once he is done.
        await Scheduler.While(() => IsInteractionBusy, Token);
        InvokeInteractEvent();
    }
}
