/*
 * Decides what the neighbour does next and hands it to a state through SetState. Man calls Think
 * in its fixed update; there the sight looks first, and then a chase or a catch may begin. Noises,
 * alarms and hits arrive from outside and can send him walking or stun him. Chase,
 * WalkToDestination and StartWalkToNoise ask YieldsTo first, so the running state has a say,
 * whereas RunTo, Search and Idle don't ask. NoiseLocation and SearchCenter keep the goals to which
 * ReturnToPreviousState sends him back.
 */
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

/// <summary>The neighbour's decisions. His states carry them out.</summary>
public sealed class Neighbor : Man, IAlertEvent
{
    private readonly NeighborSight _sight;
    private readonly NeighborHearing _hearing;
    /// <summary>
    /// True while he publishes an alarm himself. He subscribes to the same event, and would
    /// otherwise run to his own call.
    /// </summary>
    private bool _isRaisingAlarm;

    public Neighbor()
        : base(NpcType.Neighbor) => (_sight, _hearing) = (new(this), new(this));

    /// <summary>The neighbour may jump through windows and from balconies until <see cref="DisableMeshLinks"/>.</summary>
    public event Action? ActivateMeshLinks;

    public event Action? DisableMeshLinks;

    /// <summary>The last noise, alarm or goal of a walk.</summary>
    public Vector3 NoiseLocation { get; set; }

    public bool IsJumping => State == EnemyState.Jumping;

    /// <inheritdoc cref="NeighborSight.Visibility"/>
    public float Visibility => _sight.Visibility;

    /// <summary>
    /// The stage before a chase: he has noticed something of the player, but has no target yet.
    /// </summary>
    public override bool IsDoubtful => Visibility > 0 && !IsChasing && !IsIgnoringPlayer && Target is null && CanSeePlayer();

    public override Vector3 Eye => Object.Position + Vector3.UnitY * Height / 2;

    public override bool HasPlainStuns => CharacterSkin?.CurrSkin.Id == Const.SKIN_NEIGHBOUR_3_PIXELMAN;

    public void OnActivateMeshLinks() => ActivateMeshLinks?.Invoke();

    public void OnDisableMeshLinksEvent() => DisableMeshLinks?.Invoke();

    /// <summary>Switches his senses off and keeps his state, whose routine goes on.</summary>
    public void DisableNeighborAI(bool status) => IsAiDisabled = status;

    /// <summary>No test of sight: whether the player is on ground where he may be pursued.</summary>
    public bool CanSeePlayer() => Territory.IsPlayerTrespassing;

    /// <summary>
    /// A target alone isn't enough. When the player leaves the ground where he trespasses, this
    /// turns false, whatever Target holds.
    /// </summary>
    public override bool CanChase() => Target is not null && !IsIgnoringPlayer && CanSeePlayer();

    public override void Patrol() => SetState<NeighborPatrollingState>(EnemyState.Patrol);

    public override void Idle() => SetState<NeighborIdleWaitingState>(EnemyState.Idle);

    /// <summary>
    /// The centre is stored on the way, so that ReturnToPreviousState can take an interrupted
    /// search up again.
    /// </summary>
    public override void Search(Vector3 center) => SetState<NeighborSearchState, Vector3>(EnemyState.Searching, SearchCenter = center);

    public override void Chase()
    {
        // Think calls this in every step in which CanChase holds, so a state that doesn't yield to
        // a sighting must be left alone here.
        if (!YieldsTo(Cause.Sighting))
            return;

        Suspicion.Reset();
        HuntPlayer();
    }

    public override void CatchPlayer()
    {
        // A catch that is under way isn't begun again.
        if (StateType != StateAiType.CatchPlayer && CanChase())
            SetState<NeighborCatchPlayerState>(EnemyState.Catch);
    }

    public void StopChase()
    {
        // Other states go on undisturbed, so this may be called without knowing what he is doing.
        if (IsChaseState(CurrentState))
            Idle();
    }

    public void WalkToDestination(Vector3 targetPosition)
    {
        if (YieldsTo(Cause.Call))
            RunTo(targetPosition);
    }

    /// <summary>The player whom he has caught goes free, and is forgotten.</summary>
    public void LetGo()
    {
        // Going idle alone wouldn't free the player: with the target kept, the next Think could
        // find CanChase true and chase him again. With the memory kept, TrySearchFromMemory could
        // still lead to him.
        Idle();
        SetTarget(null);
        ForgetPlayer();
    }

    /// <summary>Interrupts any state.</summary>
    public void RunTo(Vector3 place) =>
        SetState<NeighborWalkToDestinationState, Vector3>(EnemyState.MoveToPosition, NoiseLocation = place);

    /// <summary>
    /// Judges the noise level, his condition and the territory, but not the distance, which is left
    /// to NeighborHearing.
    /// </summary>
    public bool CheckCanNeighborChangeNoiseLocation(int noiseLevel) => noiseLevel != 0 && IsLive && !IsAiDisabled && !IsIgnoringPlayer
        && !IsJumping && StateType != StateAiType.CatchPlayer && Territory.MayNeighborHear;

    /// <summary>
    /// The neighbour comes if the way to a noise is short enough for its <see cref="NoiseLevel"/>. Every noise raises his suspicion.
    /// </summary>
    public void StartWalkToNoise(Vector3 noiseLocation, int noiseLevel)
    {
        if (!CheckCanNeighborChangeNoiseLocation(noiseLevel))
            return;

        // Suspicion grows in proportion to the level: a noise at NoiseLevel.Alarm counts with the
        // full noiseSuspicionGain, one at half that level with half of it.
        if (AiSettings.enableSuspicion)
            Suspicion.Add(AiSettings.noiseSuspicionGain * noiseLevel / NoiseLevel.Alarm);
        // Kept even if he doesn't come. If a walk was interrupted, ReturnToPreviousState then
        // leads him to this newer place and not to the old goal.
        NoiseLocation = noiseLocation;
        if (YieldsTo(Cause.Call) && _hearing.Hears(noiseLocation, noiseLevel))
            RunTo(noiseLocation);
    }

    public float CalcPathLength(Vector3 targetPosition) => _hearing.LengthOfWayTo(targetPosition);

    public bool TrySearchFromMemory()
    {
        // A false result leaves his state as it was, and the caller has to choose another, as
        // Recover does with Idle.
        if (!AiSettings.enableSearch || IsIgnoringPlayer || IsPlayerInSafeZone || LastKnownPosition() is not { } place)
            return false;

        Search(place);
        return true;
    }

    public override void Recover()
    {
        if (!TrySearchFromMemory())
            Idle();
    }

    public override void ReturnToPreviousState()
    {
        // The chase is resumed by HuntPlayer and not by Chase, which would first ask the present
        // state whether it yields, and would reset his suspicion. States without a branch here end
        // in Idle.
        if (PreviousEnemyState == EnemyState.Patrol)
            Patrol();
        else if (PreviousEnemyState == EnemyState.ChasePlayer)
            HuntPlayer();
        else if (PreviousEnemyState == EnemyState.MoveToPosition)
            RunTo(NoiseLocation);
        else if (PreviousEnemyState == EnemyState.Searching)
            Search(SearchCenter);
        else
            Idle();
    }

    public override void HandleBulletHit(BulletAttribute attributes)
    {
        // Only the loss of the card depends on ReadyForStun here; the hit itself goes on to the
        // base in any case.
        if (ReadyForStun && attributes.HasAttribute(BulletAttribute.DropKey))
            Object.Get<SilverCardPocket>()?.Drop(PlayerPosition);
        base.HandleBulletHit(attributes);
    }

    /// <summary>Bullets, traps and bats point to the player while he trespasses. A thrown thing doesn't come by here.</summary>
    public override void SetStateByParalyzedType(StunType stunType, float? duration)
    {
        // Gives TrySearchFromMemory a place to start from when he recovers.
        if (AiSettings.enableSearch && CanSeePlayer())
            RememberPlayer();
        base.SetStateByParalyzedType(stunType, duration);
    }

    void IEvent<IAlertEvent, Vector3, bool>.OnEvent(Vector3 position, bool isAggressive)
    {
        if (isAggressive && !_isRaisingAlarm)
            WalkToDestination(position);
    }

    protected override void Think()
    {
        // Without a state, or knocked out, he doesn't look, but the checks below still run.
        if (StateType == StateAiType.None || IsKnockedOut)
            _sight.Rest();
        else
            _sight.Look();
        // His sight goes on during a jump, but no chase or catch may break it off before he has
        // landed.
        if (IsJumping)
            return;

        if (CanChase())
            Chase();
        // A catch only grows out of a chase, and needs the player within reach with nothing solid
        // between them.
        if (StateType == StateAiType.ChasePlayer && IsPlayerWithin(DistToCatch))
            CatchPlayer();
    }

    protected override void Jump(LinkCrossing crossing)
    {
        // Links outside the swimming area are plain jumps. For a pool link, the ground he is on
        // tells the direction: in the water he climbs out, elsewhere he jumps in. All three use
        // the Jumping flag, on which IsJumping relies.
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
        // While the player is in the yard, the zone doesn't end the chase.
        if (!Territory.IsPlayerInYard)
            StopChase();
    }

    // Bullets leave him open to the next hit: only thrown things start the guard.
    protected override void TakeBullet(StunType type) => SetParalyzed(type, 0, useParalyzeTime: false);

    protected override void EnterStun(StunType type, float? duration) =>
        SetState<NeighborStunnedState, StunType, float?>(EnemyState.Stunned, type, duration);

    protected override void EnterParalysis(StunType type, float? duration) =>
        SetState<NeighborParalyzedState, StunType, float?>(EnemyState.Paralyzed, type, duration);

    protected override void InvokeAlertEvent(bool aggressive)
    {
        // Covers his own alarm only if the subscribers are called before the base method returns.
        _isRaisingAlarm = true;
        base.InvokeAlertEvent(aggressive);
        _isRaisingAlarm = false;
    }

    protected override void InitializeData(in DifficultySettings settings)
    {
        base.InitializeData(settings);
        // The difficulty can switch ignoring on, but a false setting doesn't switch it off again.
        IsIgnoringPlayer |= settings.isNeighborIgnorsPlayer;
        // The zero vector counts as not yet set, and the player's position takes its place as the
        // first goal.
        if (NoiseLocation == Vector3.Zero)
            NoiseLocation = PlayerPosition;
    }

    protected override void OnEnable()
    {
        // Both subscriptions are undone in OnDisable, and have to stay in pairs with it.
        EventAggregator!.Subscribe<IAlertEvent>(this);
        PlayerController.OnMakingNoise += StartWalkToNoise;
    }

    protected override void OnDisable()
    {
        EventAggregator!.UnSubscribe<IAlertEvent>(this);
        PlayerController.OnMakingNoise -= StartWalkToNoise;
        base.OnDisable();
    }

    private void HuntPlayer() => SetState<NeighborChasePlayerState, PlayerControllerNew>(EnemyState.ChasePlayer, PlayerController);
}
