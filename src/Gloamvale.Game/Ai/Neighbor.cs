using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai.Perception;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai;

/// <summary>The neighbour's decisions. What he then does is in his states.</summary>
public sealed class Neighbor : Man, IAlertEvent
{
    private const string Noise = "REBORN_CALLED";
    private const string Alarm = "REBORN_ALARM";
    private const string Found = "REBORN_FOUND";

    /// <summary>Whom he sees after fewer steps was given away by standing there, whatever had made him look.</summary>
    private const float FewSteps = 4;

    private readonly NeighborSight _sight;
    private readonly NeighborHearing _hearing;
    private bool _isRaisingAlarm;

    // What has drawn him away from his round, and from where. Null while he is on it.
    private string? _lure;
    private Vector3 _leftFrom;

    public Neighbor()
        : base(NpcType.Neighbor) => (_sight, _hearing) = (new(this), new(this));

    /// <summary>He is in a hurry and takes windows and drops, until <see cref="DisableMeshLinks"/>.</summary>
    public event Action? ActivateMeshLinks;

    public event Action? DisableMeshLinks;

    /// <summary>The last noise, alarm or goal of a walk.</summary>
    public Vector3 NoiseLocation { get; set; }

    /// <summary>A term: by what he found the player whom he hunts, and what helps against it.</summary>
    public string AdviceToPlayer { get; private set; } = "REBORN_SEEN";

    public bool IsJumping => State == EnemyState.Jumping;

    /// <inheritdoc cref="NeighborSight.Visibility"/>
    public float Visibility => _sight.Visibility;

    public override bool IsDoubtful => Visibility > 0 && !IsChasing && !IsIgnoringPlayer && Target is null && Territory.IsPlayerTrespassing;

    public override bool MindsPlayer => base.MindsPlayer && CanSeePlayer();

    public override Vector3 Eye => Object.Position + Vector3.UnitY * Height / 2;

    public override bool HasPlainStuns => CharacterSkin?.CurrSkin.Id == Const.SKIN_NEIGHBOUR_3_PIXELMAN;

    public void OnActivateMeshLinks() => ActivateMeshLinks?.Invoke();

    public void OnDisableMeshLinksEvent() => DisableMeshLinks?.Invoke();

    /// <summary>His senses rest and his state stays what it is, though its routine runs on.</summary>
    public void DisableNeighborAI(bool status) => IsAiDisabled = status;

    /// <summary>No test of sight: whether the player is on ground where he may be pursued.</summary>
    public bool CanSeePlayer() => Territory.MayNeighborPursue;

    public override bool CanChase() => Target is not null && MindsPlayer;

    public override void Patrol()
    {
        _lure = null;
        SetState<NeighborPatrollingState>(EnemyState.Patrol);
    }

    public override void Idle() => SetState<NeighborIdleWaitingState>(EnemyState.Idle);

    public override void Search(Vector3 center)
    {
        _lure = Found;
        SetState<NeighborSearchState, Vector3>(EnemyState.Searching, SearchCenter = center);
    }

    public override void Chase()
    {
        if (!YieldsTo(Cause.Sighting))
            return;

        AdviceToPlayer = HowTheyMet();
        Suspicion.Reset();
        HuntPlayer();
    }

    public override void CatchPlayer()
    {
        if (StateType == StateAiType.CatchPlayer || !CanChase())
            return;

        if (PlayerStateHolder.HasState(PlayerState.IsControlDisabled))
            AdviceToPlayer = "REBORN_HELD";
        SetState<NeighborCatchPlayerState>(EnemyState.Catch);
    }

    public void StopChase()
    {
        if (IsChaseState(CurrentState))
            Idle();
    }

    public void WalkToDestination(Vector3 targetPosition)
    {
        if (YieldsTo(Cause.Call))
            RunTo(targetPosition);
    }

    /// <summary>An alarm calls him, which he minds only with a clear head.</summary>
    public void Summon(Vector3 place)
    {
        if (Composure.MindsAlarms && YieldsTo(Cause.Call))
            RunTo(place, Alarm);
    }

    /// <summary>The player whom he has caught goes free, and is forgotten.</summary>
    public void LetGo()
    {
        Idle();
        SetTarget(null);
        ForgetPlayer();
    }

    /// <summary>Whatever he was doing.</summary>
    public void RunTo(Vector3 place) => RunTo(place, Noise);

    public bool CheckCanNeighborChangeNoiseLocation(int noiseLevel) =>
        noiseLevel != 0 && IsLive && !IsAiDisabled && !IsIgnoringPlayer && YieldsTo(Cause.Reflex) && Territory.MayNeighborHear;

    /// <summary>He comes if the way to a noise is short enough for its <see cref="NoiseLevel"/>.</summary>
    public void StartWalkToNoise(Vector3 noiseLocation, int noiseLevel)
    {
        if (!CheckCanNeighborChangeNoiseLocation(noiseLevel) || !_hearing.Hears(noiseLocation, noiseLevel))
            return;

        if (AiSettings.enableSuspicion)
            Suspicion.Add(AiSettings.noiseSuspicionGain * noiseLevel / NoiseLevel.Alarm);

        // Round a corner he still hears the player run.
        if (StateType == StateAiType.ChasePlayer && _hearing.LeadsThere)
            Memory.Remember(noiseLocation, PlayerVelocity, Clock.Time);

        var mindsIt = noiseLevel < NoiseLevel.Alarm || Composure.MindsAlarms;
        if (!YieldsTo(Cause.Call) || !mindsIt)
            return;

        NoiseLocation = noiseLocation;
        if (!_hearing.LeadsAnywhere && !Composure.TakesALook())
            return;

        // A camera that has called him goes on wailing.
        RunTo(noiseLocation, noiseLevel < NoiseLevel.Alarm ? "REBORN_HEARD" : _lure == Alarm ? Alarm : Noise);
    }

    public float CalcPathLength(Vector3 targetPosition) => _hearing.LengthOfWayTo(targetPosition);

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
        Composure.ComeTo();
        if (!TrySearchFromMemory())
            Idle();
    }

    public override void ReturnToPreviousState()
    {
        if (PreviousEnemyState == EnemyState.Patrol)
            Patrol();
        else if (PreviousEnemyState == EnemyState.ChasePlayer)
            HuntPlayer();
        else if (PreviousEnemyState == EnemyState.MoveToPosition)
            RunTo(NoiseLocation, _lure);
        else if (PreviousEnemyState == EnemyState.Searching)
            Search(SearchCenter);
        else
            Idle();
    }

    public override void HandleBulletHit(BulletAttribute attributes)
    {
        if (ReadyForStun && attributes.HasAttribute(BulletAttribute.DropKey))
            Object.Get<SilverCardPocket>()?.Drop(PlayerPosition);
        base.HandleBulletHit(attributes);
    }

    void IEvent<IAlertEvent, Vector3, bool>.OnEvent(Vector3 position, bool isAggressive)
    {
        if (isAggressive && !_isRaisingAlarm)
            Summon(position);
    }

    protected override void Think()
    {
        if (StateType == StateAiType.None || IsKnockedOut)
            _sight.Rest();
        else
            _sight.Look();
        if (IsJumping)
            return;

        // He stops dead and stares, which is the warning of a player who can't hear him wonder.
        var isStaring = LastAnimationState == AnimState.Alert;
        if (IsDoubtful && !isStaring && YieldsTo(Cause.Glimpse) && !IsOnSwimmingArea())
            Idle();

        if (CanChase())
            Chase();
        if (StateType == StateAiType.ChasePlayer && IsPlayerWithin(DistToCatch))
            CatchPlayer();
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

    protected override void Grab() => SetState<NeighborGrabbedState>(EnemyState.Idle);

    protected override void OnSafeZoneEntered()
    {
        if (!Territory.IsPlayerInYard)
            StopChase();
    }

    // Only thrown things start his guard against a second hit.
    protected override void TakeBullet(StunType type) => SetParalyzed(type, 0, useParalyzeTime: false);

    protected override void EnterStun(StunType type, float? duration)
    {
        SuspectPlayer();
        SetState<NeighborStunnedState, StunType, float?>(EnemyState.Stunned, type, duration);
    }

    protected override void EnterParalysis(StunType type, float? duration)
    {
        SuspectPlayer();
        SetState<NeighborParalyzedState, StunType, float?>(EnemyState.Paralyzed, type, duration);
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

    private void RunTo(Vector3 place, string? lure)
    {
        if (_lure is null)
            _leftFrom = Object.Position;
        _lure = lure;
        SetState<NeighborWalkToDestinationState, Vector3>(EnemyState.MoveToPosition, NoiseLocation = place);
    }

    private string HowTheyMet()
    {
        var isNear = DistanceToPlayer < 2 * DistToCatch;
        var isWalkingIntoHim = isNear && Vector3.Dot(PlayerVelocity, (Object.Position - PlayerPosition).Normalized()) > 1;
        var wasLedHere = _lure == Found || Vector3.Distance(_leftFrom, Object.Position) > FewSteps;
        return isWalkingIntoHim ? "REBORN_MET"
            : _lure is not null && wasLedHere ? _lure
            : isNear || PlayerStateHolder.HasState(PlayerState.IsSitting) ? "REBORN_PASSED"
            : "REBORN_SEEN";
    }

    private void HuntPlayer() => SetState<NeighborChasePlayerState, PlayerControllerNew>(EnemyState.ChasePlayer, PlayerController);

    // What befalls him at home while the player is elsewhere in the town is no reason to hunt.
    private void SuspectPlayer()
    {
        if (AiSettings.enableSearch && CanSeePlayer())
            RememberPlayer();
    }
}
