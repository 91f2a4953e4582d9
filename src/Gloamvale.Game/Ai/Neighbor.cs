using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai;

/// <summary>The neighbour's senses and decisions. What he then does is in his states.</summary>
public sealed class Neighbor() : Man(NpcType.Neighbor), IAlertEvent
{
    private const float FootstepPath = 5;
    private const float AlarmPath = 100;
    private const float NoWay = 1.5f;

    // Just below the crown of a standing player: who crouches behind something low is not seen over it.
    private const float PlayerHead = 1.45f;

    private readonly NavPath _noisePath = new();
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly ItemsReferencesMediator _itemViews = null!;
    private bool _isRaisingAlarm;
    private double _shrugsUntil;
    private double _groggyUntil;

    /// <summary>He is in a hurry and takes windows and drops, until <see cref="DisableMeshLinks"/>.</summary>
    public event Action? ActivateMeshLinks;

    public event Action? DisableMeshLinks;

    /// <summary>The last noise, alarm or goal of a walk.</summary>
    public Vector3 NoiseLocation { get; set; }

    public bool IsJumping => State == EnemyState.Jumping;

    /// <summary>How much of the player he saw in the last physics step, from 0 to 1.</summary>
    public float Visibility { get; private set; }

    /// <summary>He has glimpsed the player where he shouldn't be, and isn't sure yet.</summary>
    public bool IsDoubtful => Visibility > 0 && !IsChasing && !IsIgnoringPlayer && Target is null && Territory.IsPlayerTrespassing;

    public override Vector3 Eye => Object.Position + Vector3.UnitY * Height / 2;

    public override bool HasPlainStuns => CharacterSkin?.CurrSkin.Id == Const.SKIN_NEIGHBOUR_3_PIXELMAN;

    // Machines that see the player call every other second, and would make a stun worth nothing.
    private bool IsGroggy => Clock.Time < _groggyUntil;

    // Or a player could walk round him at arm's length before he is sure.
    private float Alertness => MathF.Max(1, FairPlay.sureDistance / DistanceToPlayer);

    private bool HeedsCalls => MayChase && StateType != StateAiType.WalkToDestination;

    public void OnActivateMeshLinks() => ActivateMeshLinks?.Invoke();

    public void OnDisableMeshLinksEvent() => DisableMeshLinks?.Invoke();

    /// <summary>His senses rest and his state stays what it is, though its routine runs on.</summary>
    public void DisableNeighborAI(bool status) => IsAiDisabled = status;

    /// <summary>No test of sight: whether the player is on ground where he may be pursued.</summary>
    public bool CanSeePlayer() => Territory.MayNeighborPursue;

    public override bool CanChase() => Target is not null && !IsIgnoringPlayer && CanSeePlayer();

    public override void Patrol() => SetState<NeighborPatrollingState>(EnemyState.Patrol);

    public override void Idle() => SetState<NeighborIdleWaitingState>(EnemyState.Idle);

    public override void Search(Vector3 center) => SetState<NeighborSearchState, Vector3>(EnemyState.Searching, SearchCenter = center);

    public override void Chase()
    {
        if (!MayChase)
            return;

        Suspicion.Reset();
        SetState<NeighborChasePlayerState, PlayerControllerNew>(EnemyState.ChasePlayer, PlayerController);
    }

    public override void CatchPlayer()
    {
        if (StateType != StateAiType.CatchPlayer && CanChase())
            SetState<NeighborCatchPlayerState>(EnemyState.Catch);
    }

    public void StopChase()
    {
        if (IsChaseState(CurrentState))
            Idle();
    }

    public void WalkToDestination(Vector3 targetPosition)
    {
        if (HeedsCalls)
            RunTo(targetPosition);
    }

    /// <summary>An alarm calls him, which he minds only with a clear head.</summary>
    public void Summon(Vector3 place)
    {
        if (!IsGroggy)
            WalkToDestination(place);
    }

    /// <summary>The player whom he has caught goes free, and is forgotten.</summary>
    public void LetGo()
    {
        Idle();
        SetTarget(null);
        ForgetPlayer();
    }

    /// <summary>Whatever he was doing.</summary>
    public void RunTo(Vector3 place) => SetState<NeighborWalkToDestinationState, Vector3>(EnemyState.MoveToPosition, NoiseLocation = place);

    public bool CheckCanNeighborChangeNoiseLocation(int noiseLevel) =>
        noiseLevel != 0 && IsLive && !IsAiDisabled && !IsIgnoringPlayer && !IsJumping && !IsKnockedOut
        && StateType != StateAiType.CatchPlayer && Territory.MayNeighborHear;

    /// <summary>He comes if the way to a noise is short enough for its <see cref="NoiseLevel"/>.</summary>
    public void StartWalkToNoise(Vector3 noiseLocation, int noiseLevel)
    {
        if (!CheckCanNeighborChangeNoiseLocation(noiseLevel))
            return;

        var carries = noiseLevel switch
        {
            NoiseLevel.Footstep => FootstepPath,
            NoiseLevel.Landing => DistToDetect,
            NoiseLevel.Alarm => AlarmPath,
            _ => 0,
        };
        if (DistanceTo(noiseLocation) > carries || CalcPathLength(noiseLocation) is var way && (way <= 0 || way > carries))
            return;

        if (AiSettings.enableSuspicion)
            Suspicion.Add(AiSettings.noiseSuspicionGain * noiseLevel / NoiseLevel.Alarm);

        // Round a corner he still hears the player run, but not behind a door that stays shut to him.
        if (StateType == StateAiType.ChasePlayer && way - _noisePath.Length < NoWay)
            Memory.Remember(noiseLocation, PlayerVelocity, Clock.Time);
        if (!HeedsCalls || (IsGroggy && noiseLevel == NoiseLevel.Alarm))
            return;

        // A noise that he can get no nearer to makes him look once. If it goes on, it must not root him to the spot.
        NoiseLocation = noiseLocation;
        if (_noisePath.Length < NoWay)
        {
            if (Clock.Time < _shrugsUntil)
                return;
            _shrugsUntil = Clock.Time + FairPlay.shrugDuration;
        }

        RunTo(noiseLocation);
    }

    /// <summary>0 where there is no way.</summary>
    public float CalcPathLength(Vector3 targetPosition)
    {
        if (!NavAgent.IsOnMesh || FloorNear(targetPosition) is not { } floor)
            return 0;

        // A path that stops at a locked door must not make the noise behind it seem near.
        return Runtime.Navigation.FindPath(Object.Position, floor, _noisePath) == PathStatus.None
            ? 0
            : _noisePath.Length + Vector3.Distance(_noisePath.Corners[^1].Position, floor);
    }

    public bool TrySearchFromMemory()
    {
        if (!AiSettings.enableSearch || IsIgnoringPlayer || IsPlayerInSafeZone || LastKnownPosition() is not { } place)
            return false;

        Search(place);
        return true;
    }

    public override float GetStunSeconds(StunType type, float? asked) =>
        type == StunType.Catch ? Math.Max(StunnedTime, FairPlay.secondChanceDuration) : base.GetStunSeconds(type, asked);

    public override void Recover()
    {
        _groggyUntil = Clock.Time + FairPlay.alarmDeafnessDuration;
        if (!TrySearchFromMemory())
            Idle();
    }

    public override void ReturnToPreviousState()
    {
        if (PreviousEnemyState == EnemyState.Patrol)
            Patrol();
        else if (PreviousEnemyState == EnemyState.ChasePlayer)
            SetState<NeighborChasePlayerState, PlayerControllerNew>(EnemyState.ChasePlayer, PlayerController);
        else if (PreviousEnemyState == EnemyState.MoveToPosition)
            RunTo(NoiseLocation);
        else if (PreviousEnemyState == EnemyState.Searching)
            Search(SearchCenter);
        else
            Idle();
    }

    public override void HandleBulletHit(BulletAttribute attributes)
    {
        if (ReadyForStun && attributes.HasAttribute(BulletAttribute.DropKey) && _items.GetItem(ItemType.CardSilver) is null)
            DropCard().Forget(Log);
        base.HandleBulletHit(attributes);
    }

    void IEvent<IAlertEvent, Vector3, bool>.OnEvent(Vector3 position, bool isAggressive)
    {
        if (isAggressive && !_isRaisingAlarm)
            Summon(position);
    }

    protected override void Think()
    {
        Sight();
        if (IsJumping)
            return;

        // He stops dead and stares, which is the warning of a player who can't hear him wonder.
        var isAtEase = StateType is StateAiType.Patrolling or StateAiType.IdleWaiting;
        if (IsDoubtful && isAtEase && LastAnimationState != AnimState.Alert && !IsOnSwimmingArea())
            Idle();

        if (CanChase())
            Chase();
        if (StateType == StateAiType.ChasePlayer && IsPlayerInReach())
            CatchPlayer();
    }

    protected override void Grab() => SetState<NeighborGrabbedState>(EnemyState.Idle);

    protected override void OnSafeZoneEntered()
    {
        if (!Territory.IsPlayerInYard)
            StopChase();
    }

    // Only thrown things start his guard against a second hit.
    protected override void TakeBullet(StunType type) => SetParalyzed(type, 0, useParalyzeTime: false);

    protected override void TakeThrownItem()
    {
        SuspectPlayer();
        SetState<NeighborStunnedState, StunType>(EnemyState.Stunned, StunType.Hit);
        this.Publish<INeighborStunnedEvent>();
    }

    protected override void EnterStun(StunType type, float? duration)
    {
        SuspectPlayer();
        SetState<NeighborStunnedState, StunType, float?>(EnemyState.Stunned, type, duration);
    }

    protected override void EnterParalysis(StunType type, float? duration)
    {
        SuspectPlayer();
        SetState<NeighborParalyzedState, StunType, float?>(EnemyState.Paralyzed, type, duration);
        if (type == StunType.Shocked)
            this.Publish<INeighborStunnedEvent>();
    }

    protected override void InvokeAlertEvent(bool aggressive)
    {
        _isRaisingAlarm = true;
        base.InvokeAlertEvent(aggressive);
        _isRaisingAlarm = false;
    }

    protected override void InitializeData(in DifficultySettings settings)
    {
        base.InitializeData(settings);
        IsIgnoringPlayer |= settings.isNeighborIgnorsPlayer;
        if (NoiseLocation == Vector3.Zero)
            NoiseLocation = PlayerPosition;
    }

    protected override void OnEnable()
    {
        EventAggregator!.Subscribe<IAlertEvent>(this);
        PlayerController.OnMakingNoise += StartWalkToNoise;
    }

    protected override void OnDisable()
    {
        EventAggregator!.UnSubscribe<IAlertEvent>(this);
        PlayerController.OnMakingNoise -= StartWalkToNoise;
        base.OnDisable();
    }

    private void Sight()
    {
        Visibility = 0;
        if (StateType == StateAiType.None || IsKnockedOut)
            return;

        if (DistanceToPlayer < DistToDetect && !IsSulking)
            Visibility = Look();
        if (Visibility > 0)
            RememberPlayer();
        if (AiSettings.enableSuspicion)
            Suspicion.Update(Visibility * Alertness, Clock.FixedStep);
        if (Visibility > 0 && (Suspicion.IsTriggered || !AiSettings.enableSuspicion) && CanSeePlayer())
            SetTarget(PlayerController);
    }

    private float Look()
    {
        if (Sees(Eye, PlayerPosition + Vector3.UnitY * Height / 2))
            return 1;

        return AiSettings.enableSuspicion
            && Sees(Object.Position + Vector3.UnitY * Height * 0.9f, PlayerPosition + Vector3.UnitY * PlayerHead)
            ? AiSettings.suspicionPartialVisibilityFactor
            : 0;
    }

    protected override void Jump(LinkCrossing crossing)
    {
        if (crossing.Link.Area != Const.SWIM_NAVIGATION_AREA_NAME)
            SetState<NeighborJumpState>(EnemyState.Jumping);
        else if (IsOnSwimmingArea())
            SetState<NeighborJumpFromSwimmingPoolState>(EnemyState.Jumping);
        else
            SetState<NeighborJumpIntoSwimmingPoolState>(EnemyState.Jumping);
    }

    // What befalls him at home while the player is elsewhere in the town is no reason to hunt.
    private void SuspectPlayer()
    {
        if (AiSettings.enableSearch && CanSeePlayer())
            RememberPlayer();
    }

    private async Task DropCard()
    {
        var card = await _itemViews.FindReferenceAsync(_inventory.CreateItem(ItemType.CardSilver));

        // It starts on the side from which the shot came: that is the one place where no wall can be.
        var (way, scatter) = ((PlayerPosition - Object.Position).Flat().Normalized(), Runtime.Random.InsideUnitCircle());
        card.Object.SetPose(Object.Position + Vector3.UnitY * 1.2f + way * 0.6f,
            Rotations.FromAngles(Runtime.Random.InsideUnitSphere() * 180));
        card.Object.IsActive = true;
        var body = card.Object.Require<WorldItem>().CreateRigidBody();
        (body.IsKinematic, body.HasGravity) = (false, true);
        body.AddImpulse((way + new Vector3(scatter.X, 3, scatter.Y)) * body.Mass);
    }
}
