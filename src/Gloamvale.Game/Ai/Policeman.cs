/*
 * Chooses what the policeman does next and leaves the doing to state objects. Think first
 * refreshes the sighting, on which CanChase rests, and then moves him from a search or a danger
 * zone into a chase, and from a chase into a catch. The methods that change his state pair a state
 * class with an EnemyState value, which ReturnToPreviousState later reads to find the way back.
 * Two helpers hold a reference to him: the van watch alters how far he detects and whom he
 * ignores, and the radio turns other people's events into orders.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ai;

/// <summary>The policeman's decisions. He chases only a player whom he sees trespassing, or when somebody calls him.</summary>
public sealed class Policeman : Man
{
    private readonly VanWatch _van;
    private readonly PolicemanRadio _radio;
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly HouseSkinSavesHolder _houseSkins = null!;
    [Inject] private readonly IWindowHandler _windows = null!;

    public Policeman()
        : base(NpcType.Policeman) => (_van, _radio) = (new(this), new(this));

    public bool IsTargetInSight { get; private set; }

    public bool IsPlayerInVanDangerZone => _van.IsPlayerNear;

    public PoliceVanSettings VanSettings { get; private set; }

    /// <summary>
    /// The van's distance replaces the usual one and isn't added to it.
    /// </summary>
    public float DistanceToDetect => IsPlayerInVanDangerZone ? VanSettings.vanDistanceToDetect : DistToDetect;

    public override bool IsIgnoringPlayer => base.IsIgnoringPlayer || _van.IsPlayerInside;

    /// <summary>
    /// A little below half his height: at a height of 1.76 the eye is 0.8 above the root.
    /// </summary>
    public override Vector3 Eye => Object.Position + Vector3.UnitY * Height / 2.2f;

    public override bool HasPlainStuns => _houseSkins.IsCardboardChosen;

    public bool IsOnHisBeat => StateType is StateAiType.IdleWaiting or StateAiType.Patrolling;

    /// <summary>
    /// Sight is only as fresh as the last Think, while the zones and the yard are asked at the
    /// moment of the call.
    /// </summary>
    public override bool CanChase() => IsTargetInSight && !IsIgnoringPlayer && !IsPlayerInSafeZone && !Territory.IsPlayerInYard;

    public override void Patrol() => SetState<PolicemanPatrollingState>(EnemyState.Patrol);

    public override void Idle() => SetState<PolicemanIdleWaitingState>(EnemyState.Idle);

    /// <summary>
    /// The assignment inside the argument keeps the centre, so that ReturnToPreviousState can take
    /// up the same search again.
    /// </summary>
    public override void Search(Vector3 center) => SetState<PolicemanSearchState, Vector3>(EnemyState.Searching, SearchCenter = center);

    public override void Chase()
    {
        // The present state may refuse a mere sighting. ForceChase doesn't ask.
        if (YieldsTo(Cause.Sighting))
            ForceChase();
    }

    /// <summary>Interrupts any state, wherever the policeman is.</summary>
    public void ForceChase() => SetState<PolicemanChasePlayerState, PlayerControllerNew>(EnemyState.ChasePlayer, PlayerController);

    /// <summary>The policeman waits until the player leaves the van, and then chases him.</summary>
    public void Ambush() => SetState<PolicemanVanAmbushState>(EnemyState.Idle);

    /// <summary>Somebody has lost the player there.</summary>
    public void FollowUp(Vector3 report) => SetState<PolicemanWalkToDestinationState, Vector3>(EnemyState.MoveToPosition, report);

    public override void CatchPlayer()
    {
        // A second call during a catch must not enter the state anew, and CanChase is asked again
        // because callers may come from outside Think.
        if (StateType != StateAiType.CatchPlayer && CanChase())
            SetState<PolicemanCatchPlayerState>(EnemyState.Catch);
    }

    public override void Recover()
    {
        // He needs no sight of the player for this chase, since ForceChase skips CanChase.
        if (IsIgnoringPlayer)
            Idle();
        else
            ForceChase();
    }

    public override void ReturnToPreviousState()
    {
        // Only these three states are resumed. The others, such as a walk to a report or a catch,
        // end in Idle, and so does an ambush, which was entered as EnemyState.Idle.
        if (PreviousEnemyState == EnemyState.Searching)
            Search(SearchCenter);
        else if (PreviousEnemyState == EnemyState.ChasePlayer)
            ForceChase();
        else if (PreviousEnemyState == EnemyState.Patrol)
            Patrol();
        else
            Idle();
    }

    protected override void Think()
    {
        // Has to come first, or CanChase would judge by the sighting of the step before.
        Sight();
        if (!CanChase())
            return;

        // With sight-based chase, seeing the player is enough to turn a search into a chase. In
        // other states, or without that setting, the player must also be in a dangerous zone.
        var hasFoundHim = AiSettings.enableSightBasedChase && StateType == StateAiType.Search;
        if (hasFoundHim || PlayerStateHolder.HasState(PlayerState.IsDangerousZone))
            Chase();
        if (StateType == StateAiType.ChasePlayer && IsPlayerWithin(DistToCatch))
            CatchPlayer();
    }

    protected override void Jump(LinkCrossing crossing) => SetState<PolicemanJumpState>(EnemyState.Jumping);

    protected override void Grab() => SetState<PolicemanGrabbedState>(EnemyState.Idle);

    protected override void OnSafeZoneEntered()
    {
        // A policeman who is knocked out, held or thrown stays as he is, because Idle would cut
        // that state short.
        if (IsPlayerInSafeZone && !IsKnockedOut && StateType is not (StateAiType.Grabbed or StateAiType.Thrown))
            Idle();
    }

    protected override void EnterStun(StunType type, float? duration) =>
        SetState<PolicemanStunnedState, StunType, float?>(EnemyState.Stunned, type, duration);

    protected override void EnterParalysis(StunType type, float? duration) =>
        SetState<PolicemanParalyzedState, StunType, float?>(EnemyState.Paralyzed, type, duration);

    // Following up a report is no chase, and a search doesn't end one.
    protected override void CheckNewChase(State newState)
    {
        if (newState is not (PolicemanWalkToDestinationState or PolicemanSearchState))
            base.CheckNewChase(newState);
    }

    /// <summary>
    /// His own radio listens to this event too, so an aggressive alert can come back to him as a
    /// call to Chase.
    /// </summary>
    protected override void InvokeAlertEvent(bool aggressive) =>
        this.Publish<IPolicemanAlertEvent, Vector3, bool>(Object.Position, aggressive);

    protected override void InitializeData(in DifficultySettings settings)
    {
        base.InitializeData(settings);
        VanSettings = settings.policeVanSettings;
        // Ignoring is only switched on here. If neither flag is set, what the base call left
        // stands.
        if (_global.Data.isTutorialActive || settings.isPolicemanIgnorsPlayer)
            SetIgnorePlayer(true);
        SetTarget(PlayerController);
    }

    protected override void OnWake()
    {
        EventAggregator!.Subscribe<PoliceVan.IZoneEnterEvent>(_van);
        EventAggregator.Subscribe<PoliceVan.IZoneExitEvent>(_van);
    }

    protected override void OnEnable()
    {
        _radio.SwitchOn(EventAggregator!);
        // Paired with the removal in OnDisable; otherwise each new enabling would add another call
        // for the same window.
        _windows.OpenWindowEvent += OnWindowOpened;
    }

    protected override void OnDisable()
    {
        _radio.SwitchOff(EventAggregator!);
        _windows.OpenWindowEvent -= OnWindowOpened;
        base.OnDisable();
    }

    private void OnWindowOpened(WindowType window)
    {
        // A loading screen sends him back to his round from whatever he was doing.
        if (window == WindowType.LoadingWindow)
            Patrol();
    }

    private void Sight()
    {
        if (IsKnockedOut)
        {
            // Out cold he gains no new sighting. With sight-based chase the old one is dropped as
            // well, and without it the old one is kept.
            IsTargetInSight &= !AiSettings.enableSightBasedChase;
            return;
        }

        // The ray ends as high above the player's root as his own eye is above his. The limit is
        // strict: a player at exactly the detection distance goes unseen.
        IsTargetInSight = DistanceToPlayer < DistanceToDetect && Sees(Eye, PlayerPosition + (Eye - Object.Position));
        if (IsTargetInSight)
            RememberPlayer();
    }
}
