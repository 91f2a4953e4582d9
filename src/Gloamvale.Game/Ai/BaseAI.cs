using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai;

/// <summary>An enemy who walks the navigation mesh, driven by one <see cref="States.State"/> at a time.</summary>
public abstract partial class BaseAI : BaseBehaviour, IUpdate, IPublisher, ISearchingEnemy, IEnemy
{
    [Inject] private readonly IStateAiFactory _stateAiFactory = null!;

    protected BaseAI() => CurrentState = new NoneState(this);

    /// <summary>After each change that has lasted: one that was overtaken in its first step is not told.</summary>
    public event Action<BaseAI, State>? OnStateChanged;

    [Inject]
    public EventAggregator? EventAggregator { get; set; }

    [Inject]
    public PlayerControllerNew PlayerController { get; set; } = null!;

    [Inject]
    public PlayerStateHolder PlayerStateHolder { get; set; } = null!;

    [Inject]
    public DifficultyDataHolder DifficultyDataHolder { get; set; } = null!;

    public State CurrentState { get; private set; }

    public EnemyState State { get; private set; }

    public EnemyState PreviousEnemyState { get; private set; }

    public string AnalyticId => GetType().Name;

    /// <summary>None until the enemy is dressed.</summary>
    public ICharacterSkin? CharacterSkin { get; protected set; }

    public EnemyAiSettings AiSettings { get; set; }

    public EnemyMemory Memory { get; private set; } = new(0);

    public SuspicionMeter Suspicion { get; private set; } = new(0, 0);

    public EnemyAiDebugInfo DebugInfo { get; } = new();

    public virtual bool IsIgnoringPlayer { get; protected set; }

    /// <summary>The enemy has glimpsed the player on forbidden ground, and isn't sure yet.</summary>
    public virtual bool IsDoubtful => false;

    /// <summary>To each side, in degrees.</summary>
    public float ViewAngle { get; set; }

    public float DistToDetect { get; set; }

    public LayerMask DetectionLayer { get; set; } = Sightlines.Opaque;

    /// <summary>Where the enemy's sight begins.</summary>
    public abstract Vector3 Eye { get; }

    /// <summary>The player during a chase.</summary>
    public PlayerControllerNew? Target { get; private set; }

    /// <summary>Whether his last alert announced a chase.</summary>
    public bool IsChasing { get; private set; }

    public Vector3 PlayerPosition => PlayerController.Object.Position;

    public Vector3 PlayerVelocity => PlayerController.RigidBody.Velocity;

    public float DistanceToPlayer => DistanceTo(PlayerPosition);

    public bool IsPlayerInSafeZone => PlayerController.IsOutOfBounds;

    protected StateAiType StateType => CurrentState.StateType;

    /// <summary>While it is set, every change of state is dropped.</summary>
    protected bool IsAiDisabled { get; set; }

    public static bool IsChaseState(State state) =>
        state.StateType is StateAiType.ChasePlayer or StateAiType.WalkToDestination or StateAiType.Search;

    public void SetState<TState>(EnemyState flagState) where TState : State => Request<TState>(flagState, null, null);

    public void SetState<TState, TValue>(EnemyState flagState, TValue value) where TState : State =>
        Request<TState>(flagState, value, null);

    public void SetState<TState, TValue1, TValue2>(EnemyState flagState, TValue1 value1, TValue2 value2) where TState : State =>
        Request<TState>(flagState, value1, value2);

    public abstract void Patrol();

    public abstract void Idle();

    public virtual void SetActiveAi(bool isActive) => Object.IsActive = isActive;

    public void SetTarget(PlayerControllerNew? target) => Target = target;

    public void SetDetectDistance(float distance) => DistToDetect = distance;

    public void SetIgnorePlayer(bool ignore) => IsIgnoringPlayer = ignore;

    public float DistanceTo(Vector3 point) => Vector3.Distance(Object.Position, point);

    public void RememberPlayer() => Memory.Remember(PlayerPosition, PlayerVelocity, Clock.Time);

    public void ForgetPlayer()
    {
        Memory.Forget();
        Suspicion.Reset();
    }

    /// <summary>Where the enemy last knew the player to be, unless that is too long ago.</summary>
    public Vector3? LastKnownPosition() => Memory.TryGetLastKnown(Clock.Time, out var position, out _) ? position : null;

    public virtual void Update() => KeepGait();

    protected override void OnStart() => InitializeData(DifficultyDataHolder.GetCurrentDifficultySettings);

    protected override void OnDisable()
    {
        ForgetPlayer();

        // An enemy who is switched off announces the end of his state, so that the music changes and a
        // caught player is freed. That isn't needed when the scene ends.
        if (!IsDestroyed && !Object.IsDestroyed && StateType != StateAiType.None)
            Change<NoneState>(EnemyState.None, null, null);
    }

    protected virtual void InitializeData(in DifficultySettings settings)
    {
        (DistToDetect, ViewAngle) = (settings.distanceToDetect, settings.viewAngle);
        (StunnedTime, ShockedTime) = (settings.stunnedDuration, settings.shockedDuration);
        (FreezingTime, ExplodedTime) = (settings.freezeDuration, settings.explosionDuration);
        RunSpeed *= settings.speedMultiplicator;
        _slowing.SpeedDebuffStep = settings.speedDebuff / 100f;
        AiSettings = settings.enemyAiSettings.Sanitized();
        Memory = new EnemyMemory(AiSettings.memoryDuration);
        Suspicion = new SuspicionMeter(AiSettings.suspicionGainPerSecond, AiSettings.suspicionDecayPerSecond);
    }

    protected virtual void Request<TState>(EnemyState flagState, object? value1, object? value2) where TState : State
    {
        if (!IsAiDisabled)
            Change<TState>(flagState, value1, value2);
    }

    protected virtual void CheckNewChase(State newState)
    {
        if (State == EnemyState.Jumping || IsChaseState(newState) == IsChasing)
            return;

        IsChasing = !IsChasing;
        InvokeAlertEvent(IsChasing);
    }

    protected virtual void InvokeAlertEvent(bool aggressive) => this.Publish<IAlertEvent, Vector3, bool>(Object.Position, aggressive);

    private void Change<TState>(EnemyState flagState, object? value1, object? value2) where TState : State
    {
        PreviousEnemyState = State;
        CurrentState.Dispose();
        var state = _stateAiFactory.Create<TState>(this, value1, value2);
        (CurrentState, State) = (state, flagState);
        Routines.StopAll();
        Routines.Start(state.Start());
        if (CurrentState != state)
            return;

        CheckNewChase(state);
        OnRebornAvailabilityChange?.Invoke();
        OnStateChanged?.Invoke(this, CurrentState);
    }
}
